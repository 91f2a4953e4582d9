using Gloamvale.Game.Core.Input;

namespace Gloamvale.Game.World.Locks;

/// <summary>A bolt that slides open when it is pressed from its own side.</summary>
/// <param name="openedPosition">In its parent's space.</param>
public sealed class LockLatch(Vector3 openedPosition) : LockBase
{
    public override void UpdateHud() => Offer(SpecialButtonStates.Interact);

    public override void Open()
    {
        base.Open();
        Object.MoveLocalTo(openedPosition, 1).OnComplete(() =>
        {
            Object.Get<Collider>()?.Enabled = false;
            OpeningComplete();
        });
    }

    protected override void SetUnlocked()
    {
        base.SetUnlocked();
        Object.LocalPosition = openedPosition;
        Object.Get<Collider>()?.Enabled = false;
    }
}
