/*
 * Loads each level, opens its doors and samples the navigation mesh on a grid, collecting the
 * solids that stand where a man could walk. The test passes if the list of their names is empty.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.World.Doors;
using Gloamvale.Scripting.Solving;

namespace Gloamvale.Tests.Game.Ai;

public sealed class LevelMeshTests
{
    private const float Cell = 0.25f;

    [Theory]
    [InlineData(Scenes.Level1)]
    [InlineData(Scenes.Level2)]
    [InlineData(Scenes.Level3)]
    public void WithEveryDoorOpenNothingAndNobodyStandsWhereAManMayWalk(string level)
    {
        using var game = new TestGame();
        game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        var scene = game.Test.Load(level);
        game.Test.Run(3);
        game.Play(new Solver(game.Runtime).Settle());

        // Enemies would shut the doors behind them.
        scene.GetAll<BaseAI>().ForEach(enemy => enemy.SetActiveAi(false));
        // Without their colliders these doors no longer react to anyone, so they stay as the test
        // leaves them.
        scene.GetAll<SelfOpeningDoor>().ForEach(door => door.Object.Get<Collider>()?.Enabled = false);
        game.Test.Step();
        // Doors that lead to the next level are left alone.
        scene.GetAll<DoorBase>().FindAll(door => door.Object.Get<DoorNextLevel>() is null).ForEach(door => door.ForceUnlockAndOpen());
        game.Test.Run(2.5f);

        var (mesh, solids) = (game.Runtime.Navigation.Mesh!, (Sightlines.Solid | LayerMask.Of(Layers.Npc)) & ~LayerMask.Of(Layers.Player));
        List<Collider> met = [];
        SortedSet<string> inTheWay = [];
        foreach (var (patch, _) in mesh.Patches)
        {
            // Half a cell of slack keeps rounding from dropping the far edge: a patch 1 m wide is
            // sampled at 0, 0.25, 0.5, 0.75 and 1.
            for (var x = patch.Min.X; x < patch.Max.X + Cell / 2; x += Cell)
            {
                for (var z = patch.Min.Z; z < patch.Max.Z + Cell / 2; z += Cell)
                {
                    var feet = mesh.Nearest(new Vector3(x, patch.Center.Y, z), patch.Size.Y / 2 + Cell)!.Value.Position;
                    // The sphere has a radius of 0.1875 m and sits 1 m above the floor, so
                    // thresholds and other low things don't count.
                    game.Runtime.Physics.Overlap(Volume.Sphere(feet + Vector3.UnitY, Cell * 0.75f), solids, met);
                    inTheWay.UnionWith(met.Where(solid => solid.Object.GetInParents<WorldItem>() is null).Select(solid => $"{solid}"));
                }
            }
        }

        Assert.Equal("", string.Join('\n', inTheWay));
    }
}
