/*
 * Checks how models are read from glTF, mirrored into the game's space, turned into levels and
 * drawn. Most tests build a small binary file in memory with File, whose nodes can share one
 * triangle, and pass it to ModelReader or write it to a folder for the runtime to load. The tests
 * of shared pictures and skinning use the game's own models instead. Those about drawing gather a
 * Stage and look at the result.
 */
using System.Runtime.InteropServices;
using System.Text;
using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Tests.Engine.Drawing;

namespace Gloamvale.Tests.Engine.Models;

public sealed class ModelTests
{
    // One triangle that faces the file's +Z.
    private const string Geometry = """
        "meshes": [{ "primitives": [{ "attributes": { "POSITION": 0, "NORMAL": 1 }, "indices": 2 }] }],
        "accessors": [
          { "bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC3" },
          { "bufferView": 0, "byteOffset": 36, "componentType": 5126, "count": 3, "type": "VEC3" },
          { "bufferView": 0, "byteOffset": 72, "componentType": 5125, "count": 3, "type": "SCALAR" }],
        "bufferViews": [{ "buffer": 0, "byteLength": 84 }], "buffers": [{ "byteLength": 84 }]
        """;

    /// <summary>
    /// The post's quarter turn takes the board's (0, 0, -4) to (-4, 0, 0), so in the file it stands
    /// at (-3, 2, 3). Mirroring negates Z and reverses the turn, which makes 90 degrees 270.
    /// </summary>
    [Fact]
    public void AModelIsMirroredIntoTheGamesSpaceAndKeepsItsFront()
    {
        using var test = new TestRuntime();
        var model = ModelReader.Read("Sign", File("""
            { "name": "Post", "translation": [1, 2, 3], "rotation": [0, 0.7071068, 0, 0.7071068], "children": [1] },
            { "name": "Board", "translation": [0, 0, -4], "mesh": 0 }
            """, roots: "0"), new SharedPictures());

        var board = model.Instantiate(test.Runtime.CreateObject("Sign")).Nodes[1];

        Assert.Equal(0, Vector3.Distance(new Vector3(-3, 2, -3), board.Position), 0.001);
        Assert.Equal(270, board.Angles.Y, 0.01);
        Assert.Equal(-Vector3.UnitZ, model.Nodes[1].Mesh!.Vertices[0].Normal);
        AssertFacesOutwards(model.Nodes[1].Mesh!);
    }

    [Fact]
    public void ShapesFaceOutwards()
    {
        Mesh[] shapes = [Shapes.Quad(), Shapes.Plane(1, 2), Shapes.Box(Vector3.One), Shapes.Capsule(1, 3), Shapes.Cylinder(1, 2)];
        Assert.All(shapes, AssertFacesOutwards);
    }

    [Fact]
    public void ALevelGetsItsRoomsLampsLayersAndAnchorsFromItsNodes()
    {
        using var test = new TestRuntime();
        // The file names its layer by text, so the number must be known before the level is built.
        test.Runtime.Layers["Small"] = 7;
        var model = ModelReader.Read("Level", File("""
            { "name": "Cell_Hall_01", "translation": [0, 0, -5], "scale": [2, 2, 2], "extras": { "cell": "Hall" } },
            { "name": "Portal_Front", "translation": [0, 0, -3], "scale": [1, 1, 0.1],
              "extras": { "a": "Hall", "b": "Outside", "reach": 15 } },
            { "name": "Vis_Cup", "mesh": 0, "extras": { "layer": "Small", "moving": true } },
            { "name": "Lamp_Hall", "translation": [0, 1, -5], "extras": { "color": [1, 0.214, 0], "reach": 3 } },
            { "name": "Pt_Loot_02" }, { "name": "Pt_Loot_01" }
            """, roots: "0, 1, 2, 3, 4, 5"), new SharedPictures());

        var level = new LevelModel(test.Runtime.CreateObject("Level"), model);

        var rooms = test.Runtime.Drawing.Rooms;
        // The cell's scale is half its size: centre 5 and scale 2 give a room from 3 to 7, so 6.9
        // is inside and 7.1 is not.
        Assert.Equal(("Hall", "Outside"), (rooms.RoomAt(new Vector3(0, 0, 6.9f)).Name, rooms.RoomAt(new Vector3(0, 0, 7.1f)).Name));
        // The portal stands in the room's face at 3 and points from "a" to "b", here out of the
        // hall towards -Z. The blind found below comes from no node of the file and faces the
        // other way.
        Assert.Equal(-Vector3.UnitZ, rooms.FindPortal("Front")!.Through);
        Assert.Equal(1, level.Root.Find("Blind_Front")!.Forward.Z, 0.001);
        Assert.Equal((7, false), (level["Vis_Cup"].Object.Layer, level["Vis_Cup"].Object.Require<MeshRenderer>().IsStill));
        // Colours in the file are linear: 0.214 becomes about 0.5 in sRGB.
        Assert.Equal(0.5, level["Lamp_Hall"].Object.Require<Lamp>().Color.G, 0.01);
        // The file lists 02 before 01, so All has to sort by name.
        Assert.Equal(["Pt_Loot_01", "Pt_Loot_02"], level.All("Pt_Loot").Select(node => node.Name));

        // Loading another scene must take the level's rooms and portals with it.
        test.Load(_ => { });
        Assert.Empty(rooms.Portals);
    }

    /// <summary>
    /// Blended things are drawn from back to front. The file's -8 becomes 8, between the texts at 5
    /// and 12, and the materials are named so that the order can be read from what is gathered.
    /// </summary>
    [Fact]
    public void AHaloVeilsTheTextBehindItAndNotTheOneBeforeIt()
    {
        using var stage = new Stage();
        var lantern = File("""{ "name": "Halo_Lantern", "translation": [0, 0, -8], "extras": { "halo": 2 } }""", roots: "0");
        var level = new LevelModel(stage.Test.Runtime.CreateObject("Level"), ModelReader.Read("Level", lantern, new SharedPictures()));
        level["Halo_Lantern"].Object.Require<Drawable>().Material.Name = "halo";
        foreach (var (name, distance) in new[] { ("near", 5), ("far", 12) })
            stage.Test.Runtime.CreateObject(name, Vector3.UnitZ * distance).Add(new WorldText { Text = name }).Material.Name = name;

        Assert.Equal("far halo near", Stage.Names(stage.Gather()));
    }

    [Fact]
    [MayLog("is broken")]
    public void BrokenFilesAreNamedAndGiveStandIns()
    {
        using var folder = new TempFolder();
        var sound = File("""{ "name": "Thing", "mesh": 0 }""", roots: "0");
        // The full name is needed because the method File below hides the class. Cutting 30 bytes
        // leaves less data than the headers promise.
        System.IO.File.WriteAllBytes(Path.Combine(folder.Path, "Cut.glb"), sound[..^30]);
        // The last four bytes are the third index; 9 points beyond the three vertices.
        System.IO.File.WriteAllBytes(Path.Combine(folder.Path, "WildIndex.glb"), [.. sound[..^4], 9, 0, 0, 0]);
        // The node is its own child, so a reader that followed children without a check would
        // never end.
        System.IO.File.WriteAllBytes(Path.Combine(folder.Path, "Loop.glb"), File("""{ "children": [0] }""", roots: "0"));
        folder.Write("Text.png", "no picture");
        using var test = new TestRuntime(contentFolder: folder.Path);

        foreach (var key in new[] { "Cut", "WildIndex", "Loop" })
        {
            Assert.Equal("Stand-in", test.Runtime.Content.Require<Model>(key).Name);
            Assert.Contains(test.Logged(LogKind.Error), line => line.Contains(key));
        }
        Assert.NotNull(test.Runtime.Content.Require<Picture>("Text").Image);
        Assert.Contains(test.Logged(LogKind.Error), line => line.Contains("Text"));
    }

    [Fact]
    public void ModelsThatBringTheSamePictureShareIt()
    {
        using var test = new TestRuntime();
        var house = PicturesOf("Models/Level1/House/Building");
        var town = PicturesOf("Models/Level1/Town/NorthEast");

        Assert.NotEmpty(house.Intersect(town));

        // Materials without a picture are dropped by OfType, so that two nulls cannot pass for a
        // shared picture.
        HashSet<Picture> PicturesOf(string key) =>
            [.. test.Runtime.Content.Require<Model>(key).Nodes.SelectMany(node => node.Materials)
                .Select(material => material.Picture).OfType<Picture>()];
    }

    [Fact]
    public void ASkinnedMeshFollowsItsObjectAndBonesAndStaysWithinItsBounds()
    {
        using var stage = new Stage();
        var model = stage.Test.Runtime.Content.Require<Model>("Models/People/Neighbor");
        var figure = stage.Test.Runtime.CreateObject("Figure", new Vector3(1, 0, 6));
        var renderer = model.Instantiate(figure).Renderers[0];
        var rest = model.Nodes.First(node => node.Skin is not null).Mesh!.Vertices;

        Assert.InRange(FurthestFromRest(), 0, 0.001);
        figure.Add<Animator>().Play(model.Clip("run"));
        stage.Test.Run(0.2f);
        Assert.InRange(FurthestFromRest(), 0.2, 2);
        // Uses the geometry of the last gathering, in the middle of the run, where the limbs are
        // away from their rest pose. The bounds may be off by 0.02.
        Assert.All(renderer.Geometry.Vertices, vertex => Assert.True(renderer.Bounds.Grown(0.02f).Contains(vertex.Position)));

        float FurthestFromRest()
        {
            // Gathering brings the skinned vertices up to date, so it must come before they are
            // read. The figure is not turned or scaled, so adding its position is enough to
            // compare the two.
            stage.Gather();
            return rest.Zip(renderer.Geometry.Vertices, (a, b) => Vector3.Distance(a.Position + figure.Position, b.Position)).Max();
        }
    }

    /// <summary>
    /// The order of a triangle's corners must agree with its normal. Mirroring turns the test
    /// triangle's normal to -Z; with the corners left in order the cross product would still be +Z
    /// and the product -1. The small tolerance lets triangles without area and rounding errors
    /// pass.
    /// </summary>
    private static void AssertFacesOutwards(Mesh mesh) => Assert.All(mesh.Indices.Chunk(3), face =>
    {
        var (a, b, c) = (mesh.Vertices[face[0]], mesh.Vertices[face[1]], mesh.Vertices[face[2]]);
        Assert.True(Vector3.Dot(Vector3.Cross(b.Position - a.Position, c.Position - a.Position), a.Normal) > -1e-6f);
    });

    /// <summary>
    /// Builds a binary glTF file: a header of 12 bytes, then a JSON and a binary chunk with 8 bytes
    /// of header each, which makes the 28. The 84 bytes of data are three positions (36), three
    /// normals (36) and three indices (12), as Geometry describes them.
    /// </summary>
    private static byte[] File(string nodes, string roots)
    {
        var text = $$"""{ "asset": { "version": "2.0" }, "scenes": [{ "nodes": [{{roots}}] }], "nodes": [{{nodes}}], {{Geometry}} }""";
        // Chunks must end on a multiple of four, so the text is filled up with spaces: 301 becomes
        // 304. This counts characters, so the nodes must be plain ASCII.
        var json = Encoding.UTF8.GetBytes(text.PadRight((text.Length + 3) / 4 * 4));
        return
        [
            .. "glTF"u8, .. Bytes(2, 28 + json.Length + 84, json.Length), .. "JSON"u8, .. json, .. Bytes(84), .. "BIN\0"u8,
            .. Bytes<float>(0, 0, 0, 1, 0, 0, 0, 1, 0), .. Bytes<float>(0, 0, 1, 0, 0, 1, 0, 0, 1), .. Bytes(0, 1, 2),
        ];
    }

    private static byte[] Bytes<T>(params T[] values) where T : struct => MemoryMarshal.AsBytes(values.AsSpan()).ToArray();
}
