using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Game.Battle.Players;

/// <summary>A thing in the right hand of a figure, whichever costume that wears.</summary>
public sealed class HeldItem(SceneObject figure)
{
    private const string HandName = "BipRHand";

    private SceneObject? _hand;
    private HeldItemPose? _pose;
    private SceneObject? _item;

    /// <summary>The figure has put on another costume, or none.</summary>
    public void Wear(SceneObject? model)
    {
        _pose?.Release();
        _hand = model?.Find(HandName);
        _pose = _hand is null ? null : HeldItemPose.For(figure, _hand);
    }

    /// <summary>Makes the thing below the owner, in place of the last one.</summary>
    public SceneObject? Take(SceneObject owner, ItemType kind)
    {
        _item?.Destroy();
        _item = null;
        if (kind == ItemType.None)
            return null;

        _item = owner.AddChild("Held");
        owner.Runtime.Content.Require<Model>(ItemTemplates.ModelOf(kind)).InstantiateShadowless(_item);
        return _item;
    }

    /// <summary>Brings hand and thing together, in every frame after the figure has moved.</summary>
    public void Hold(float pitch = 0, bool poses = true)
    {
        _item?.IsActive = _hand is not null;
        if (_item is null || _hand is null)
            return;

        if (poses)
            _pose?.Apply();
        _item.SetPose(_pose?.Grip ?? _hand.Position, figure.Rotation * Rotations.FromAngles(pitch, 0));
    }
}
