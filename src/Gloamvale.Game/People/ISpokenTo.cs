namespace Gloamvale.Game.People;

/// <summary>Somebody whom quests have the player talk to.</summary>
public interface ISpokenTo
{
    /// <summary>The talks that wait for the player. Each use begins only the first.</summary>
    List<Action> Talks { get; }
}
