using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Util;

namespace Gloamvale.Game.Inventory.Views;

/// <summary>Makes a small thing that is looked for twinkle while it can be taken.</summary>
/// <param name="place">On its object.</param>
public sealed class Glint(Vector3 place, Func<bool> isOffered) : Component, IUpdate
{
    private const float Size = 0.75f;
    private const float SeenFrom = 16;
    private const float FullFrom = 5;
    private const float Faintest = 0.25f;
    private const float FadeSeconds = 0.15f;

    // Lying flat, the thing itself is lower than the folds of what it lies on.
    private const float AboveTheThing = 0.1f;

    private static readonly LayerMask Hiding = Sightlines.Opaque & ~LayerMask.Of(Layers.Player);

    private SpriteRenderer _shine = null!;
    private float _strength;

    public void Update()
    {
        _strength = Maths.MoveTowards(_strength, isOffered() ? StrengthInSight() : 0, Clock.Delta / FadeSeconds);
        _shine.Enabled = _strength > 0;
        _shine.Tint = Color.Hex(0xFFE9A8, 0.8f * _strength);
        _shine.Size = new Vector2(Size * (1 + 0.3f * MathF.Sin((float)Clock.Time * 4)));
    }

    // Tested against depth, the light would end in a hard line where the floor cuts through it. So a look decides what hides it.
    protected override void OnAttach()
    {
        var light = Spots.Shine();
        light.IgnoresDepth = true;
        _shine = Object.AddChild("Glint", place).Add(new SpriteRenderer(light) { Reach = SeenFrom });
    }

    /// <summary>Faint close by, where it would hide the thing itself.</summary>
    private float StrengthInSight()
    {
        if (Runtime.Drawing.MainCamera is not { } camera)
            return 0;

        var (eye, target) = (camera.Object.Position, _shine.Object.Position + Vector3.UnitY * AboveTheThing);
        if (!Runtime.Drawing.IsInView(target, Size, SeenFrom))
            return _strength;

        var distance = Vector3.Distance(eye, target);
        var isHidden = Runtime.Physics.Raycast(new Ray(eye, (target - eye).Normalized()), distance - AboveTheThing, Hiding, out _);
        return isHidden ? 0 : float.Lerp(Faintest, 1, Maths.Fraction(1, FullFrom, distance));
    }
}
