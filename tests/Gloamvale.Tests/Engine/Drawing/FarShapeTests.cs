/*
 * Checks the simpler meshes that are drawn in place of things that look small in the picture. They
 * must stay close to the full shape, follow its pose and its paint, and be swapped for the full
 * mesh when the camera comes near, in shadows as well. The tests compare what Stage or ShadowPlan
 * gathers from afar with the full mesh or with what is gathered from nearby.
 */
using Gloamvale.Engine.Animation;

namespace Gloamvale.Tests.Engine.Drawing;

public sealed class FarShapeTests
{
    [Theory]
    [InlineData(2, 720, 1, 1, 1)]
    [InlineData(40, 720, 1, 0.1, 0.5)]
    [InlineData(40, 720, 10, 1, 1)]
    [InlineData(20, 4320, 1, 1, 1)]
    public void AFigureKeepsItsPoseAndLosesTrianglesOnlyWhereItIsSmallInThePicture(
        float distance, float pixels, float scale, double least, double most)
    {
        using var stage = new Stage();
        // Only the size in pixels counts. At 40 m the figure loses triangles, but not if it is ten
        // times as large, and at 20 m a picture 4320 pixels high keeps them all.
        stage.World.ScreenSize = new Vector2(pixels * 16 / 9, pixels);
        var model = stage.Test.Runtime.Content.Require<Model>("Models/People/Neighbor");
        var man = stage.Test.Runtime.CreateObject("Man", new Vector3(0, -1, distance));
        man.LocalScale = new Vector3(scale);
        var body = model.Instantiate(man).Renderers.OfType<SkinnedRenderer>().MaxBy(part => part.Mesh.TriangleCount)!;
        man.Add<Animator>().Play(model.Clip("run"));
        stage.Test.Run(0.5f);

        var drawn = Drawn();
        // Moves the camera to 2 m from the man without stepping the game. The pose stays the same,
        // so the two meshes can be compared corner by corner.
        stage.Camera.Object.Position = man.Position - Vector3.UnitZ * 2;
        var whole = Drawn();

        Assert.InRange((double)drawn.TriangleCount / body.Mesh.TriangleCount, least, most);
        // The picture's height at this distance, 2 * distance * HalfSize.Y, divided by its pixels
        // gives the size of one pixel in metres, and this takes two. For 40 m and 720 pixels that
        // is 0.22 times HalfSize.Y.
        var twoPixels = 2 * distance * 2 * stage.Camera.HalfSize.Y / pixels;
        Assert.All(drawn.Vertices, corner =>
            Assert.Contains(whole.Vertices, near => Vector3.Distance(near.Position, corner.Position) < 1.5f * twoPixels));
        Assert.All(whole.Vertices, corner => Assert.True(body.Bounds.Grown(0.001f).Contains(corner.Position)));

        Mesh Drawn() => stage.Gather().Batches.ToArray().MaxBy(batch => batch.Triangles).Mesh;
    }

    [Fact]
    public void ARepaintedThingShowsItsPaintsFromAfarAndKeepsItsShadow()
    {
        using var stage = new Stage();
        var ball = stage.Test.Runtime.CreateObject("Ball", new Vector3(0, 0, 90))
            .Add(new MeshRenderer(Shapes.Sphere(0.3f), new Material()) { IsStill = true });
        var own = FarPaint();
        var shadows = stage.World.StillVersion;

        ball.Mesh.Repaint((in vertex, _) => vertex.Paint == own ? Color.Hex(0x336699) : own);
        // The painter is given the mesh's own paint, not what the last repaint made of it. If it
        // got the blue from the call before, the comparison would fail and the ball would show its
        // own paint again.
        ball.Mesh.Repaint((in vertex, _) => vertex.Paint == own ? Color.Hex(0x996633) : own);
        Assert.Equal(Color.Hex(0x996633), FarPaint());
        ball.Mesh.Repaint(null);
        Assert.Equal(own, FarPaint());
        // Paint doesn't change a shadow, so repainting a still thing must not cause the still
        // shadows to be drawn again.
        Assert.Equal(shadows, stage.World.StillVersion);

        Color FarPaint()
        {
            stage.Refresh();
            var drawn = stage.Gather().Batches[0].Mesh;
            // Makes sure that the simpler mesh is the one being looked at, as the full one would
            // prove nothing here.
            Assert.NotSame(ball.Mesh, drawn);
            return Assert.Single(drawn.Vertices.Select(vertex => vertex.Paint).Distinct());
        }
    }

    [Fact]
    public void AShadowThatWasStampedFromAfarIsStampedAgainFromNearby()
    {
        using var stage = new Stage();
        var plan = new ShadowPlan(stage.World);
        var ball = stage.Test.Runtime.CreateObject("Ball", new Vector3(0, 0, 35))
            .Add(new MeshRenderer(Shapes.Sphere(0.3f), new Material()));

        Assert.InRange(Stamped(), 1, ball.Mesh.TriangleCount - 1);
        // Nothing has changed since the last frame, so the stamped shadow is kept.
        Assert.Equal(0, Stamped());
        // The ball hasn't moved, but from 3 m away it is drawn with all its triangles, and its
        // shadow must follow.
        stage.Camera.Object.Position = new Vector3(0, 0, 32);
        Assert.Equal(ball.Mesh.TriangleCount, Stamped());

        int Stamped()
        {
            stage.Refresh();
            plan.GatherStill();
            plan.GatherMoving(stage.Camera);
            return plan.List.Batches.ToArray().Sum(batch => batch.Triangles);
        }
    }
}
