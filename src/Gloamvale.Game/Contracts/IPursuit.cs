namespace Gloamvale.Game.Contracts;

/// <summary>Whether anybody is after the player.</summary>
public interface IPursuit
{
    bool IsChase { get; }
}
