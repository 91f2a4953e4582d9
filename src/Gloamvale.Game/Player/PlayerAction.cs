namespace Gloamvale.Game.Player;

/// <summary>What the player does, for quests, tasks and the HUD to follow. Raised by the code that notices it.</summary>
public sealed class PlayerAction : IDisposable
{
    public Action? Jump { get; set; }

    /// <summary>With the lock.</summary>
    public Action<Component>? OnLockOpened { get; set; }

    public Action? WalkedThroughDoor { get; set; }

    public Action? DoorClick { get; set; }

    public Action? TakeRegularItem { get; set; }

    public Action? Take { get; set; }

    /// <summary>With the item.</summary>
    public Action<Component>? TakeBackpackItem { get; set; }

    public Action? PushPullHint { get; set; }

    /// <summary>With the charge of the throw.</summary>
    public Action<float>? OnThrowHold { get; set; }

    public Action? OnInventoryUpdate { get; set; }

    public void Dispose()
    {
        DoorClick = TakeRegularItem = Take = PushPullHint = null;
        TakeBackpackItem = null;
        OnThrowHold = null;
    }
}
