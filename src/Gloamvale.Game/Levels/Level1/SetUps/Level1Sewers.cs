/*
 * Builds the duck puzzle around the washstands and the levers of the tunnel. AddDucks lines up the
 * guard ducks at their wall, gives their handler to the washstands' handler, and gives that one to
 * the crown sign, so the three are made in this order. AddLevers joins each lever handle with a
 * flow on its own point and gathers the levers in one handler. Level1Waterways resolves that
 * handler while it sets up, so this set-up has to run before it.
 */
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Sewers;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>The ducks' puzzle and the tunnel's levers. Both handlers are bound, for the story.</summary>
internal sealed class Level1Sewers : ILevelSetUp
{
    public void SetUp(LevelBuilder level)
    {
        AddDucks(level);
        AddLevers(level);
    }

    private static void AddDucks(LevelBuilder level)
    {
        var wall = level.Node("Zone_GuardDuckBlocker");
        // The zone becomes a solid wall here, and its collider goes to the ducks' handler below.
        wall.Require<Collider>().IsTrigger = false;
        // The ducks stand in a row 1.05 apart: numbers 0, 1 and 2 land at -1.05, 0 and +1.05 from
        // the wall's middle, so the row is centred for three. The query adds a component as it
        // runs, and must be enumerated just once, as the list below does.
        var guards = level.Nodes("Vis_GuardDuck_").Select((duck, number) =>
            duck.Add(new SecurityDuck(duck.Position with { X = wall.Position.X - 0.75f, Z = wall.Position.Z + (number - 1) * 1.05f })));
        // The trigger hangs under the wall's parent because its place is reckoned from the wall's
        // local position.
        var post = wall.Parent!.AddTrigger("GuardDucks", wall.LocalPosition - Vector3.UnitX * 2, new Vector3(2, 2, 3));
        var security = post.Add(new SecurityDucksHandler(post.Add(new InteractableFlow()), [.. guards], wall.Require<Collider>()));
        post.Add(new CrossSceneSceneObject());

        var seats = level.Nodes("Pt_Washstand_").ConvertAll(seat =>
        {
            seat.AddFitting("DuckSeat", Vector3.UnitY * -0.13f);
            return seat.AimedAt(new Vector3(0.9f, 0.6f, 0.9f)).Add<WashstandPlacement>();
        });
        var washstands = post.Add(new WashstandHandler(seats, security));
        level.Container.BindInstance(washstands);
        level.With("Vis_CrownSign", sign =>
            sign.Add(new CrownSign(washstands, sign.Require<MeshRenderer>(), sign.Add(new InteractableFlow()))));
    }

    private static void AddLevers(LevelBuilder level)
    {
        var levers = level.Nodes("Vis_TunnelLever_").ConvertAll(handle => AddLever(level, handle, LeverType.SmallLever));
        var reverse = AddLever(level, level.Node("Vis_TunnelReverseLeverHandle"), LeverType.BigLever);
        var tunnel = level.Node("Vis_Tunnel").Require<MeshRenderer>();
        // FindIndex gives -1 when no material is shaded as water; the handler then gets null for
        // its water.
        var water = Array.FindIndex(tunnel.Materials, material => material.Shading == Shading.Water);
        var handler = new TunnelLeversHandler(levers, reverse) { Water = water < 0 ? null : tunnel.OwnMaterial(water) };
        level.Container.BindInstance(level.Scene.Add("TunnelLevers").Add(handler));
    }

    // The flow is on the lever's point, where a graph can pull it.
    private static TunnelLever AddLever(LevelBuilder level, SceneObject handle, LeverType type)
    {
        var lever = handle.Boxed(margin: 0.05f).Add(new TunnelLever(type));
        // The point's name is cut out of the handle's: Vis_TunnelReverseLeverHandle loses 4
        // characters in front and 6 behind, and gives Pt_TunnelReverseLever. The cut goes by
        // length alone, so a handle's name must keep both ends.
        var point = level.Node($"Pt_{handle.Name["Vis_".Length..^"Handle".Length]}");
        point.Add(new TunnelLeverInteractableFlow(point.Add(new InteractableFlow()), lever));
        return lever;
    }
}
