namespace Gloamvale.Game.Contracts;

/// <summary>Whether the desktop may remind the player of the game.</summary>
public interface IReminderSwitch
{
    /// <summary>False on a desktop that shows no notices.</summary>
    bool HasService { get; }

    bool HasPermission { get; set; }
}
