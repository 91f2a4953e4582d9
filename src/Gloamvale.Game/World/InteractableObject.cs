namespace Gloamvale.Game.World;

/// <summary>Something to press. A subscriber decides what it offers and does; without one it offers to be used.</summary>
public class InteractableObject : UsableObject
{
    public event Action? OnUpdatedHud;

    public override void Interact() => InvokeInteractEvent();

    public override void UpdateHud()
    {
        base.UpdateHud();
        Log.Raise(OnUpdatedHud);
    }
}
