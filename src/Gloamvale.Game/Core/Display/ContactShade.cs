/*
 * Lays a flat sprite on the floor below the object at each late update, and hides it when the ray
 * down finds no floor or the place is out of view. The floor's distance sets how dark the sprite
 * is. OnAttach creates it, so that has to run before LateUpdate.
 */
using Gloamvale.Engine.Drawing.Effects;

namespace Gloamvale.Game.Core.Display;

/// <summary>The dark spot on the floor under a person. Lamps cast no shadows, so without it people would seem to float.</summary>
public sealed class ContactShade(float width) : Component, ILateUpdate
{
    private const float Knee = 0.5f;
    private const float GoneAt = 1.5f;
    private const float AboveRugs = 0.045f;
    private const float Darkness = 0.62f;
    private const float SeenFrom = 20;
    private const float Surroundings = 3;
    private static readonly LayerMask Floors = Layers.ToMask(Layers.Default);

    private SpriteRenderer _spot = null!;

    public void LateUpdate()
    {
        var down = new Ray(Object.Position + Vector3.UnitY * Knee, -Vector3.UnitY);
        if (!Runtime.Drawing.IsInView(Object.Position, Surroundings, SeenFrom + GoneAt + width)
            || !Runtime.Physics.Raycast(down, Knee + GoneAt, Floors, out var floor))
        {
            _spot.Enabled = false;
            return;
        }

        _spot.Enabled = true;
        _spot.Object.SetPose(floor.Point + floor.Normal * AboveRugs, Rotations.Looking(-floor.Normal));
        // Distance counts from Knee above the feet: 0.5 gives the full 0.62, 1.25 gives 0.31 and 2
        // gives 0. Min caps a floor that lies higher than the feet.
        _spot.Tint = Color.Hex(0x0E0A22, Darkness * Math.Min(1, 1 - (floor.Distance - Knee) / GoneAt));
    }

    protected override void OnAttach() => _spot = Object.AddChild("ContactShade")
        .Add(new SpriteRenderer(Spots.Dot()) { Size = new Vector2(width), FacesViewer = false, Reach = SeenFrom, Enabled = false });
}
