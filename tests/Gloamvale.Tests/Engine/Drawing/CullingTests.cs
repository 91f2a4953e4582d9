/*
 * Checks what the renderer leaves out: things outside the field of view, on hidden layers, too far
 * away, or in rooms that no open portal shows. The tests place cubes of 1 m around a Stage and
 * compare the names that Seen returns, which are sorted alphabetically and say nothing about the
 * drawing order. For the fence, which is a single mesh, the drawn index ranges are turned back
 * into board numbers instead.
 */
namespace Gloamvale.Tests.Engine.Drawing;

public sealed class CullingTests
{
    [Fact]
    public void FieldLayersAndDistancesDecideWhatIsDrawn()
    {
        using var stage = new Stage();
        stage.Camera.Layers = ~LayerMask.Of(3);
        // Distances count to the nearest side of a thing, not to its centre. The cube at 12.4
        // begins at 11.9 and is drawn, while the one at 12.6 begins at 12.1 and is not.
        stage.Camera.LayerDistances[4] = 12;
        stage.Add("ahead", 0, 50);
        // Only the inner side of this cube, at x 10.4, reaches into the field. "beside" begins at
        // 11.5 and misses it.
        stage.Add("edge", 10.9f, 10);
        stage.Add("near", 0, 12.4f).Object.Layer = 4;
        stage.Add("tooFar", 0, 12.6f).Object.Layer = 4;
        stage.Add("outOfReach", 0, 9).Reach = 8;
        stage.Add("beside", 12, 10);
        stage.Add("otherLayer", 0, 5).Object.Layer = 3;
        stage.Add("off", 0, 5).Enabled = false;
        stage.Add("gone", 0, 5).Object.Destroy();
        var behind = stage.Add("behind", 0, -2);
        Assert.Equal("ahead edge near", stage.Seen());

        behind.Object.Position = new Vector3(0, 0, 2);

        Assert.Equal("ahead behind edge near", stage.Seen());
    }

    // Along +Z: the street, a hall (z 10 to 20), a study (z 20 to 30) whose window with a reach of 15 m looks on a garden.
    [Theory]
    [InlineData(0, 0, "", "desk front inner lamp tree")]
    [InlineData(0, 0, "Inner", "front inner lamp tree")]
    [InlineData(0, 0, "Front", "front tree")]
    [InlineData(10.1f, 0, "Front", "coats desk front inner lamp tree")]
    [InlineData(12, 0, "", "desk inner lamp")]
    [InlineData(16, 0, "", "desk inner tree")]
    [InlineData(40, 180, "Inner", "desk front inner tree")]
    [InlineData(46, 180, "", "front tree")]
    public void ARoomIsDrawnWhereOpenPortalsShowIt(float z, float yaw, string closed, string expected)
    {
        using var stage = new Stage();
        var rooms = stage.World.Rooms;
        rooms.AddBox("Hall", new OrientedBox(new Vector3(0, 0, 15), new Vector3(20, 4, 10)));
        rooms.AddBox("Study", new OrientedBox(new Vector3(0, 0, 25), new Vector3(20, 4, 10)));
        var opening = new Vector3(1.2f, 2, 0.3f);
        rooms.AddPortal("Front", new OrientedBox(new Vector3(0, 0, 10), opening), "Outside", "Hall");
        rooms.AddPortal("Inner", new OrientedBox(new Vector3(0, 0, 20), opening), "Study", "Hall");
        // The reach is measured from the eye to the window at z 30. From 16 it is 14 m away and
        // shows the tree, from 12 it is 18 m away and doesn't. Outside, 40 is near enough to look
        // in and 46 is not.
        rooms.AddPortal("Window", new OrientedBox(new Vector3(0, 0, 30), opening), "Study", "Outside", reach: 15);
        // If no portal has this name, nothing is assigned and all of them stay open.
        rooms.FindPortal(closed)?.IsOpen = false;
        // This cube spans z 9.5 to 10.5 and so lies in both the street and the hall. It is seen
        // from the street even with the door shut. "inner" straddles the hall and the study in the
        // same way.
        stage.Add("front", 0, 10);
        stage.Add("lamp", 0, 14);
        // Stands too far to the side to be seen through the door. It shows only from z 10.1, where
        // the eye is within the depth of the opening (9.85 to 10.15) and both sides are drawn
        // though the door is shut.
        stage.Add("coats", 6, 15);
        stage.Add("inner", 0, 20);
        stage.Add("desk", 0, 25);
        stage.Add("tree", 0, 35);
        stage.Camera.Object.SetPose(new Vector3(0, 0, z), Rotations.FromAngles(0, yaw));

        Assert.Equal(expected, stage.Seen());
    }

    [Fact]
    public void WhatLiesBetweenTwoWindowsIsNotDrawn()
    {
        using var stage = new Stage();
        var rooms = stage.World.Rooms;
        rooms.AddBox("Room", new OrientedBox(Vector3.Zero, new Vector3(10, 4, 10)));
        foreach (var x in new[] { -3, 3 })
            rooms.AddPortal("Window", new OrientedBox(new Vector3(x, 0, 5), new Vector3(1, 1, 0.2f)), "Room", "Outside");
        // The line of sight to x -12 at z 20 crosses z 5 at x -3, right through the left window.
        // The one to "middle" meets the wall between the windows, so the two views must not be
        // merged into one wide one.
        stage.Add("left", -12, 20);
        stage.Add("middle", 0, 20);
        stage.Add("right", 12, 20);

        Assert.Equal("left right", stage.Seen());
    }

    [Fact]
    public void OfALongFenceEveryBoardInSightIsDrawnAndLittleElse()
    {
        using var stage = new Stage();
        var boards = Enumerable.Range(0, 200).ToArray();
        var (corners, indices) = (stage.Cube.Vertices, stage.Cube.Indices);
        // Joins 200 cubes into one mesh. Board n keeps its indices together, starting at n times
        // the cube's index count, and Drawn relies on that to find the board again.
        var fence = new Mesh(
            [.. boards.SelectMany(board => corners.Select(corner => corner with { Position = corner.Position + Vector3.UnitX * board }))],
            [.. boards.SelectMany(board => indices.Select(index => index + board * corners.Length))]);
        var renderer = stage.Test.Runtime.CreateObject("Fence", new Vector3(-100, 0, 10))
            .Add(new MeshRenderer(fence, new Material()) { IsCulledInPieces = true });

        // Board n stands at x n - 100. The boards from 89 to 111 (x -11 to 11) must be drawn, and
        // a margin of five on each side is allowed because pieces may hold several boards.
        Assert.Empty(Enumerable.Range(89, 23).Except(Drawn()));
        Assert.Empty(Drawn().Except(Enumerable.Range(84, 33)));

        renderer.Reach = 11;
        // The boards' near side is 9.5 away, so a reach of 11 leaves about 5.5 m to each side.
        // That makes some 13 boards of 12 triangles each.
        Assert.InRange(Assert.Single(stage.Gather().Batches.ToArray()).Triangles / 12.0, 9, 16);

        // Seen through two windows, the boards between them are passed over.
        renderer.Reach = float.PositiveInfinity;
        renderer.Rooms = [stage.World.Rooms.Outside];
        stage.World.Rooms.AddBox("Shed", new OrientedBox(Vector3.Zero, new Vector3(10, 4, 10)));
        foreach (var x in new[] { -4, 4 })
            stage.World.Rooms.AddPortal($"Window{x}", new OrientedBox(new Vector3(x, 0, 5), new Vector3(0.5f, 1, 0.1f)), "Shed", "Outside");
        // The windows at x -4 and 4, z 5, show the fence at z 10 around x -8 and 8, which are the
        // boards 92 and 108. Board 100 is straight ahead, behind the wall.
        Assert.Empty(new[] { 92, 108 }.Except(Drawn()));
        Assert.DoesNotContain(100, Drawn());

        List<int> Drawn()
        {
            var pieces = Assert.Single(stage.Gather().Batches.ToArray()).Pieces!;
            // The offsets count bytes and the lengths count indices, so only the offsets are
            // divided by the size of an index.
            var drawn = pieces.Offsets.ToArray().Zip(pieces.Lengths.ToArray())
                .SelectMany(stretch => Enumerable.Range((int)stretch.First / sizeof(int), (int)stretch.Second));
            return [.. drawn.Select(index => index / indices.Length).Distinct()];
        }
    }

    [Fact]
    public void AWideOpeningThatReachesBehindTheEyeStillShowsItsRoom()
    {
        using var stage = new Stage();
        stage.World.Rooms.AddBox("Shop", new OrientedBox(new Vector3(6, 0, 0), new Vector3(10, 4, 40)));
        // The opening runs from z -10 to 10 beside the eye. Its rear corners lie behind the
        // camera, where a plain projection would turn them over and could make the opening seem
        // empty.
        stage.World.Rooms.AddPortal("Front", new OrientedBox(new Vector3(1, 0, 0), new Vector3(0.2f, 3, 20)), "Outside", "Shop");
        stage.Add("counter", 5, 6);

        Assert.Equal("counter", stage.Seen());
    }
}
