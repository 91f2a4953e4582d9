using Gloamvale.Game.Ai;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Util;

namespace Gloamvale.Game.Levels.Level1.MainRoad;

internal static class PlayersView
{
    private const float DepthOfThings = 0.6f;

    private static readonly LayerMask Opaque = Sightlines.Opaque & ~LayerMask.Of(Layers.Player);

    /// <summary>Whether the player sees the face of a man who stands there, also through a pane.</summary>
    /// <param name="anywhere">Or would, if he turned to him.</param>
    public static bool ShowsMan(this Camera camera, Vector3 feet, bool anywhere = false)
    {
        var face = feet + Vector3.UnitY * Man.Height * 0.9f;
        return (anywhere || camera.Sees(Bounds.Around(face, new Vector3(0.2f)))) && camera.IsClearTo(face);
    }

    public static bool ShowsThing(this Camera camera, SceneObject thing) =>
        camera.Sees(Bounds.Around(thing.Position, new Vector3(0.2f))) && camera.IsClearTo(thing.Position, DepthOfThings);

    private static bool IsClearTo(this Camera camera, Vector3 point, float before = 0)
    {
        var eye = camera.Object.Position;
        return !camera.Runtime.Physics.Raycast(new Ray(eye, (point - eye).Normalized()), Vector3.Distance(eye, point) - before, Opaque, out _);
    }
}
