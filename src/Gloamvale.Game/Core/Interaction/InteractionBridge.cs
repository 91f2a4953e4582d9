namespace Gloamvale.Game.Core.Interaction;

/// <summary>Lets a second object, a handle or a larger trigger, stand in for the one that does the work.</summary>
public sealed class InteractionBridge(SceneObject target) : Component, IInteractable, IHighlightableObject
{
    public event Action? OnInteracted;

    public bool PassesHighlight { get; init; } = true;

    public bool IsHighlightEnabled => Highlightable is { IsHighlightEnabled: true };

    private IHighlightableObject? Highlightable => PassesHighlight ? target.Get<IHighlightableObject>() : null;

    public void Interact()
    {
        if (target.Get<IInteractable>() is not { } interactable)
            return;

        interactable.Interact();
        OnInteracted?.Invoke();
    }

    public void UpdateHud() => target.Get<IInteractable>()?.UpdateHud();

    public void HighLightObject(Color color)
    {
        if (IsHighlightEnabled)
            Highlightable!.HighLightObject(color);
    }

    // Not tied to IsHighlightEnabled: when that is switched off, the highlight has to go.
    public void DisableHighLightObject() => Highlightable?.DisableHighLightObject();
}
