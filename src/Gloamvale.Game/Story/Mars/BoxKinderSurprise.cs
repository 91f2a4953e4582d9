/*
 * Turns the lid to the opposite of its present state at each use, through a Lid that is made at
 * the first one, so an untouched pod counts as closed.
 */
using Gloamvale.Game.World;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Story.Mars;

/// <summary>A pod whose lid, this object, opens and shuts.</summary>
public sealed class BoxKinderSurprise : UsableObject
{
    private Lid? _lid;

    public bool IsOpened => _lid is { IsOpen: true };

    public override void UpdateHud() => OfferOpenOrClose(IsOpened);

    public override void Interact()
    {
        PlayHere("event:/Level3/KinderSurpriseInteract");
        (_lid ??= new Lid(Object, -105)).Turn(!IsOpened);
        InvokeInteractEvent();
    }
}
