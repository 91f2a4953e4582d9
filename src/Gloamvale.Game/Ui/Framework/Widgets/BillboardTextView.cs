/*
 * Shows a floating label while the player is inside a trigger sphere around it. OnAttach builds
 * the sphere and a hidden label child; the trigger callbacks switch that child on and off, and
 * entering also takes the main camera as the target. LateUpdate then turns and scales the label by
 * that target, and does nothing while the label is off.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Framework.Widgets;

/// <summary>A label in the world that faces the player, and grows as he comes near.</summary>
[Template]
public sealed class BillboardTextView : View, ITriggerListener, ILateUpdate
{
    public const string Key = nameof(BillboardTextView);

    private const float SmallestScale = 0.1f;

    private WorldText _text = null!;
    private SceneObject? _target;

    public SphereCollider ActivationZone { get; private set; } = null!;

    /// <summary>The part of the zone's radius within which the label has its full size.</summary>
    public float FullyShowed { get; set; } = 0.9f;

    public void SetText(string text) => _text.Text = text;

    public void SetTerm(string term) => _text.Term = term;

    public void SetTarget(SceneObject target) => _target = target;

    public void SetPosition(Vector3 localPosition) =>
        (Object.LocalPosition, Object.LocalScale, Object.Rotation) = (localPosition, Vector3.One, Quaternion.Identity);

    void ITriggerListener.OnTriggerEntered(Collider other)
    {
        // Without a main camera the label stays hidden until the player enters again. A target
        // given through SetTarget is replaced here.
        if (other.Object.IsPlayer() && Runtime.Drawing.MainCamera is { } camera)
            (_target, _text.Object.IsActive) = (camera.Object, true);
    }

    void ITriggerListener.OnTriggerLeft(Collider other) => _text.Object.IsActive &= !other.Object.IsPlayer();

    void ILateUpdate.LateUpdate()
    {
        if (!_text.Object.IsActive || _target.IsMissing())
            return;

        var radius = ActivationZone.Radius;
        var (distance, band) = (Vector3.Distance(Object.Position, _target.Position), radius * (1 - FullyShowed));
        // This takes the direction in which the target looks, not the direction from the label to
        // it.
        _text.Object.Rotation = Rotations.Looking(_target.Forward);
        // With radius 6 and FullyShowed 0.9 the band is 0.6: a distance of 5.7 gives scale 0.5,
        // 5.4 or less gives 1, and 6 or more gives 0.1. A FullyShowed of 1 leaves no band, so the
        // division is skipped.
        _text.Object.LocalScale = new Vector3(band > 0 ? Math.Clamp((radius - distance) / band, SmallestScale, 1) : 1);
    }

    protected override void OnAttach()
    {
        ActivationZone = Object.Add(new SphereCollider { Radius = 6, IsTrigger = true });
        var label = Object.AddChild("Label");
        (label.Layer, label.IsActive) = (Layers.BillboardText, false);
        _text = label.Add(new WorldText { Style = SkinText.Outlined, Tint = SkinColors.Cream });
    }
}
