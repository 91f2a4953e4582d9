namespace Gloamvale.Game.Contracts;

/// <summary>Whether there is a season to show, for those who place its button.</summary>
public interface IVexelPassIcon
{
    event Action<bool>? CanShowIconStatusChanged;

    bool CanShowIcon { get; }
}
