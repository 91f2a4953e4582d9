/*
 * Checks how the renderer turns objects into draw calls: which copies share a call, in what order
 * the calls come, which material each part of a mesh gets, and that gathering them allocates
 * nothing. The tests fill a Stage, whose camera looks along +Z from the origin, and read the
 * batches that Gather returns. Each Gather refreshes the world first, so changes made between two
 * calls show up in the second.
 */
using Gloamvale.Engine.Drawing.Effects;

namespace Gloamvale.Tests.Engine.Drawing;

public sealed class BatchingTests
{
    [Fact]
    public void CopiesShareACallUntilOneGetsItsOwnMaterialOrIsMirrored()
    {
        using var stage = new Stage();
        var shared = new Material(Color.White);
        var copies = Enumerable.Range(0, 50).Select(i => stage.Add("Copy", 0, 5 + i, shared)).ToList();
        // The tint belongs to the copy and not to the material, so it doesn't split the call.
        copies[3].Tint = Color.Black;
        Assert.Equal(50, Assert.Single(stage.Gather().Batches.ToArray()).Instances);

        // Both copies now share one set of materials. Copy 7 must get its own without changing
        // copy 8, which stays white and in the shared call: 50 less copies 7 and 9 leaves 48.
        copies[8].Materials = copies[7].Materials;
        copies[7].OwnMaterial().Color = Color.Black;
        copies[9].Object.LocalScale = new Vector3(-1, 1, 1);

        Assert.Equal([48, 1, 1], stage.Gather().Batches.ToArray().Select(batch => batch.Instances));
        Assert.Same(copies[7].Material, copies[7].OwnMaterial());
        Assert.Equal(Color.White, copies[8].Material.Color);
    }

    [Fact]
    public void OpaqueThingsComeNearToFarThenTransparentOnesFarToNearAndOrderBeatsBoth()
    {
        using var stage = new Stage();
        var blue = new Material { Name = "blue", Blend = Blend.Alpha };
        stage.Add("", 0, 3, blue);
        stage.Add("", 0, 6, new Material { Name = "green", Blend = Blend.Alpha });
        stage.Add("", 0, 9, blue);
        stage.Add("far", 0, 20);
        stage.Add("near", 0, 10);
        stage.Add("last", 0, 2).Material.Order = 4000;

        // The blue things at 9 and 3 share a material, but green at 6 has to be drawn between
        // them, so blue takes two calls. "last" is opaque and the nearest of all, yet its order of
        // 4000 puts it at the end.
        Assert.Equal("near far blue green blue last", Stage.Names(stage.Gather()));
    }

    [Fact]
    public void ACoatCoversEveryPartAndAPartWithoutMaterialShowsTheStandIn()
    {
        using var stage = new Stage();
        var thing = stage.Add("first", 0, 5);
        // The outline is a coat and covers all 12 + 24 = 36 indices without using up a part. The
        // other material goes to the first part, and the second is left with none.
        thing.Mesh = new Mesh(stage.Cube.Vertices, stage.Cube.Indices, [new MeshPart(0, 12), new MeshPart(12, 24)]);
        thing.Materials = [new Material(Shading.Outline) { Name = "outline" }, thing.Material];

        var parts = stage.Gather().Batches.ToArray().ToDictionary(batch => batch.Material.Name, batch => batch.Part.IndexCount);

        Assert.Equal(new Dictionary<string, int> { ["outline"] = 36, ["first"] = 12, ["Stand-in"] = 24 }, parts);
    }

    [Fact]
    public void TurningTowardsACrowdWithEffectsAllocatesNothing()
    {
        using var stage = new Stage();
        var material = new Material();
        var mover = stage.Add("Mover", 0, 3).Object;
        mover.Add(new TrailRenderer());
        mover.Add(new ParticleEmitter(new ParticleStyle { Rate = 50 }, material));
        // The crowd stands behind the camera, from z -30 to -89, so the warm-up doesn't draw it.
        // While the camera turns, the lists must take in 3000 more things without growing.
        for (var i = 0; i < 3000; i++)
            stage.Add("Prop", i % 50 - 25, -30 - i / 50, material);
        stage.Test.Step(3);
        stage.Gather();

        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var yaw = 0; yaw <= 180; yaw += 2)
        {
            stage.Camera.Object.Angles = new Vector3(0, yaw, 0);
            // Keeps the mover in view throughout, so its trail and particles are gathered in every
            // measured frame.
            mover.Position = stage.Camera.Object.Forward * 3;
            stage.Test.Step();
            stage.Gather();
        }

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.True(stage.Gather().Instances.Length > 3000);
    }
}
