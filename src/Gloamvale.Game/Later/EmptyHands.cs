using Gloamvale.Game.Player.Controls;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Later;

/// <summary>Stands in for the hands: they are ready to take something, and never hold anything.</summary>
public sealed class PlayerInteractSystem(PlayerStateHolder state)
{
    public void Start()
    {
        EnableCanTakeItems();
        state.SetState(PlayerState.CanTakeOtherItem, true);
    }

    public void EnableCanTakeItems() => state.SetState(PlayerState.CanTakeItem, true);

    public bool TryInteractWithItem() => false;

    public bool ThrowItem(float power) => false;

    public void ThrowEvent()
    {
    }

    public void CancelEffects()
    {
    }
}

/// <summary>Stands in for the charging of a throw.</summary>
public sealed class PlayerThrowHelper
{
    public void StartPress(ThrowButtonStates button)
    {
    }

    public void EndPress(ThrowButtonStates button)
    {
    }

    public void CancelEffects()
    {
    }
}

/// <summary>Stands in for the ray that finds what the player looks at.</summary>
public sealed class PlayerRaycaster
{
    public void Start()
    {
    }
}

/// <summary>Stands in for a thing that can be picked up and thrown.</summary>
public sealed class WorldItem : Component;
