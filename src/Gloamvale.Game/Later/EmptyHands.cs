using Gloamvale.Game.Player.Controls;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Player.Hands;

/// <summary>Stands in for the hands: they are ready to take something, and never hold anything.</summary>
public sealed class PlayerInteractSystem(PlayerStateHolder state)
{
    public SceneObject? ItemInHands => null;

    public bool InventoryItemInHands => false;

    public void Start() => state.SetState(PlayerState.CanTakeItem | PlayerState.CanTakeOtherItem, true);

    public void EnableCanTakeItems() => state.SetState(PlayerState.CanTakeItem, true);

    public bool IsValidTarget(SceneObject target) => false;

    public bool NeedResetTarget(SceneObject target) => false;

    public bool TryInteractWithItem() => false;

    public bool ThrowItem(float power) => false;

    public void ThrowItemAsync(Action? done) => done?.Invoke();

    public void HideInventoryItem(Action? done) => done?.Invoke();

    public void SetPlayerController(PlayerControllerNew player) { }

    public void Enable() { }

    public void Disable() { }

    public void SeeTarget() { }

    public void LostTarget() { }

    public void HideItemInHands() { }

    public void ThrowItemNoAnim() { }

    public void ThrowEvent() { }

    public void CancelEffects() { }
}

/// <summary>Stands in for the inventory's note of what is in the hands.</summary>
public sealed class PlayerInteractItem
{
    public void ClearInHandsAttribute() { }
}

/// <summary>Stands in for the charging of a throw.</summary>
public sealed class PlayerThrowHelper
{
    public void StartPress(ThrowButtonStates button) { }

    public void EndPress(ThrowButtonStates button) { }

    public void CancelEffects() { }
}

/// <summary>Stands in for the ray that finds what the player looks at. It never finds anything.</summary>
public sealed class PlayerRaycaster
{
    public Action? OnTarget { get; set; }

    public Action? OnMyHomeDoor { get; set; }

    public Action? OffTarget { get; set; }

    public void Start(Func<SceneObject, bool> isValidTarget, Func<SceneObject, bool> needsReset) { }
}
