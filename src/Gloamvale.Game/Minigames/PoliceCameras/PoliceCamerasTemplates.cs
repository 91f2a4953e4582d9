/*
 * Holds the names of the camera game's templates and sounds, and registers the templates in the
 * content catalogue. Each template is a callback that puts components on the root it receives, and
 * others then borrow the result by name, as the neighbour's spawner does. The neighbour and the
 * glyph have builders of their own, where the parts that a view takes in its constructor are made
 * along with it.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Minigames.PoliceCameras;

internal static class PoliceCamerasSounds
{
    public const string GlyphAppear = "event:/MiniGames/PoliceCameras/PoliceCamerasGlyphAppear";
    public const string GlyphDisappear = "event:/MiniGames/PoliceCameras/PoliceCamerasGlyphDisappear";
    public const string Switch = "event:/MiniGames/PoliceCameras/PoliceCamerasSwitch";
    public const string Hit = "event:/MiniGames/PoliceCameras/PoliceCamerasHit";
    public const string Win = "event:/MiniGames/PoliceCameras/PoliceCamerasWin";
    public const string Lose = "event:/MiniGames/PoliceCameras/PoliceCamerasLose";
    public const string Lightning = "event:/General/LightningExplosionBlue";
}

public sealed class PoliceCamerasTemplates : ITemplateSet
{
    public const string CameraView = "PoliceCameraView";
    public const string Neighbor = "PoliceCamerasNeighbor";
    public const string Glyph = "PoliceCamerasGlyph";
    public const string Bolt = "PoliceCamerasShockEffect";
    public const string Burst = "LightningExplosionBlue";
    public const string Planet = "PoliceCamerasPlanet";
    public const string GlyphTrace = "PoliceCamerasGlyphTrace";

    public static readonly PartsModel Parts = new("Models/Minigames/PoliceCameras");

    public void AddTo(ContentCatalog content)
    {
        // The lens is a child of the view's object, so it can have a pose of its own under the
        // root.
        content.AddTemplate(CameraView, root => root.Add(new PoliceCameraView(root.AddChild("Lens").AddRoundCamera(fieldOfView: 62))));
        content.AddTemplate(Neighbor, BuildNeighbor);
        content.AddTemplate(Glyph, BuildGlyph);
        // A bare View is enough here, since the bolt has no behaviour beyond its bulb and sparks.
        content.AddTemplate(Bolt, root =>
        {
            root.Add<View>();
            root.AddBulb(default, 0.09f, Color.Hex(0xCFEAFF));
            root.AddParticles(WorldEffects.Sparks with { Rate = 160, MostParticles = 64 }, default);
        });
        content.AddSpray(Burst, (Sprays.Bits with { Burst = 30, Size = (0.06f, 0.16f) }, 0xDDF3FF), (Sprays.Cloud, 0x6FB4FF));
        // The trace is a glyph's sprite at half its size, with no PoliceCamerasGlyphView and no
        // collider, so it can't be scanned or collected like a glyph.
        content.AddTemplate(GlyphTrace, root => root.Add<View>().Object.AddGlyphSprite(1).Size /= 2);
        content.AddTemplate(Planet, root =>
        {
            root.Add<View>();
            // The rotation and the scale of 0.6 are put on the added part, not on the root, which
            // keeps the pose that its spawner gives it.
            Parts.AddTo(root, "Planet").Add(new AutoRotate(20)).Object.LocalScale = new Vector3(0.6f);
        });
    }

    private static void BuildNeighbor(SceneObject root)
    {
        root.Layer = Layers.Enemy;
        // The centre lies at half the height, 2.1 / 2 = 1.05, so the capsule's lower end touches
        // the root's origin, at his feet.
        root.Add(new CapsuleCollider { Radius = 0.45f, Height = 2.1f, Center = Vector3.UnitY * 1.05f });
        root.Add(new Body { IsKinematic = true });
        // The agent is made first because the view takes it in its constructor. Its speed of 0
        // keeps him standing until a walk sets one.
        var neighbor = root.Add(new PoliceCamerasNeighbor(root.Add(new NavAgent { Speed = 0, Acceleration = 12, TurnSpeed = 540 })));
        // The graph is built around the view and so follows it. The view's Mind requires this
        // component, already when OnPop switches it off.
        root.Add(new GraphOwner(NeighborMind.Of(neighbor)) { Enabled = false });
    }

    private static void BuildGlyph(SceneObject root)
    {
        root.Layer = Layers.RaycastOnly;
        root.Add(new SphereCollider { Radius = 0.4f });
        var sparkles = WorldEffects.Thoughts with
        {
            Rate = 22,
            Speed = (0.1f, 0.3f),
            Size = (0.08f, 0.18f),
            Pull = default,
            Area = new Vector3(0.4f),
            StartColor = Color.Hex(0xFFE9A8),
        };
        var burst = Sprays.Bits.Colored(0xFFC890) with { Burst = 28, Pull = default, Drag = 3 };
        // The order matters, as both emitters have the same type: first the hint, then the burst,
        // which must not play until Collect starts it.
        root.Add(new PoliceCamerasGlyphView(
            root.AddGlyphSprite(), root.AddParticles(sparkles, default), root.AddParticles(burst, default, plays: false)));
    }
}
