/*
 * Builds the ferry first, because the LianData bound at the end takes it along with the three
 * vines. Each vine joins a drawn stem to a cut zone that carries the interaction. A capsule
 * between the two gives the stem a body, bridged to that same zone.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Props;

namespace Gloamvale.Game.Levels.Level3.SetUps;

/// <summary>The three vines, and the ferry that two of them moor.</summary>
internal sealed class Level3Vines : ILevelSetUp
{
    private const float BelowCut = 0.6f;

    public void SetUp(LevelBuilder level)
    {
        var (pad, stops) = (level.Node("Vis_Ferry"), level.Nodes("Pt_FerryStop").ConvertAll(stop => stop.Position));
        pad.Add(new BoxCollider { Center = Vector3.UnitY * 0.5f, Size = new Vector3(2.6f, 1, 2.6f), IsTrigger = true });
        var ferry = pad.Add(new Ferry(pad.Add(new LavitatePlatform(pad.AddChild("Inner"), stops) { Speed = 1.6f }), stops));

        // As a child of the first vine's stem, the cell moves with it.
        level.Node("Pt_Cell_06").SetParent(level.Node("Vis_Vine1"));
        level.Container.BindInstance(
            new LianData(VineOf(level, 1), VineOf(level, 2), VineOf(level, 3), level.Node("Pt_VineHint"), level.IconOf(ItemType.Nippers),
                ferry));
    }

    private static Vine VineOf(LevelBuilder level, int number)
    {
        var (stem, cut) = (level.Node($"Vis_Vine{number}"), level.Node($"Zone_Vine{number}"));
        cut.Layer = Layers.RaycastOnly;
        return new Vine(stem, cut.Add(new InteractableObject { Renderers = [stem.Require<Drawable>()] }), AddBody(stem, cut));
    }

    private static SceneObject AddBody(SceneObject stem, SceneObject cut)
    {
        var way = cut.Position - stem.Position;
        // The midpoint is in world space, but AddChild takes a place local to the parent, so the
        // zone must have one.
        var body = cut.Parent!.AddChild($"{stem.Name}Body", cut.Parent.ToLocal(stem.Position + way / 2));
        body.Rotation = Rotations.FromTo(Vector3.UnitY, way);
        // Adds 0.6 for each end: a stem 4 units from its cut gets a height of 5.2.
        body.Add(new CapsuleCollider { Radius = 0.14f, Height = way.Length() + 2 * BelowCut });
        body.Add(new InteractionBridge(cut));
        return body;
    }
}
