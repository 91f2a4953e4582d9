/*
 * Sets up the police camera minigame: the cameras with their hit points, the glyphs, the traces
 * shown with the cinematic, and the console that starts the game. SetUp mounts the cameras first,
 * because both the installer and the glyphs' block positions are built from them. Rooms and doors
 * are tied to nodes through their names, so the enum names, the door names and the node names must
 * agree. The door zones must already carry their DoorHolder.
 */
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Minigames.PoliceCameras;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>The console in the van, and what the police have hidden in the house.</summary>
internal sealed class Level1PoliceCameras : ILevelSetUp
{
    /// <summary>
    /// How far below its glyph a block is placed.
    /// </summary>
    private const float GlyphHeight = 1.5f;
    private const float BlockDistance = 0.7f;
    /// <summary>
    /// Distance from a camera to its hit point, along the way the camera faces.
    /// </summary>
    private const float Reach = 1.7f;

    private static readonly PoliceCamerasRoom[] Rooms =
        [PoliceCamerasRoom.Hallway, PoliceCamerasRoom.Kitchen, PoliceCamerasRoom.Upstairs, PoliceCamerasRoom.Sideroom];

    private static readonly string[] Doors =
    [
        "SideRoom", "LivingRoom", "Kitchen", "Scullery", "SideRoomToLivingRoom", "KitchenToScullery",
        "TrophyRoom", "WinterGarden", "Bedroom", "Study",
    ];

    public IEnumerable<string> Models => [PoliceCamerasTemplates.Parts.Key];

    public void SetUp(LevelBuilder level)
    {
        // In its corner, the first camera would see little but the hat stand.
        level.Node("Pt_PoliceCamera_Hallway_01").Position -= Vector3.UnitX * 0.7f;
        // Mount runs here for all the cameras, after the first was moved, so hit points and blocks
        // follow its new place.
        PoliceCameraData[] cameras =
            [.. Rooms.SelectMany(room => level.Nodes($"Pt_PoliceCamera_{room}_").Select(point => Mount(level, point, room)))];
        level.Container.Install(new CamerasMiniGameInstaller(new PoliceCamerasMiniGameData(
            cameras,
            CameraSpeed: 60,
            DefaultCameraRotation: new Vector3(18, 0, 0),
            level.Nodes("Pt_PoliceAmbush_"),
            [.. Rooms.Select(room => new PoliceCamerasRoomData(
                room, level.Node($"Pt_PoliceCameraSpawn_{room}"), level.Nodes($"Pt_PoliceCameraPatrol_{room}_")))],
            [.. Doors.Select(name => level.Node($"Zone_Door_{name}").Require<DoorHolder>())],
            CinematicScript.KeyOf<GlyphPlanet>())));

        var glyphs = level.Model.All("Pt_MinigamePoliceCamerasGlyphs_")
            .Select(node => Glyph(node.Object, Enum.Parse<PoliceCamerasRoom>(node.Extras.Text("room")!), cameras));
        // The order of the nodes matters: the second point gets the planet, the others a glyph
        // trace.
        var traces = level.Nodes("Pt_MinigamePoliceCamerasCinematicComplete_").Select((point, index) => new SpawnItemData(
            index == 1 ? PoliceCamerasTemplates.Planet : PoliceCamerasTemplates.GlyphTrace, point.Position + Vector3.UnitY * 2.4f));
        level.Container.Install(new SpawnInstaller(
            new SpawnData(SpawnType.MinigamePoliceCamerasGlyphs, [.. glyphs]),
            new SpawnData(SpawnType.MinigamePoliceCamerasCinematicComplete, [.. traces])));

        var console = level.Node("Pt_PoliceVanConsole").AimedAt(new Vector3(1.4f, 1.1f, 0.7f), Vector3.UnitY * 0.3f);
        // The facade is resolved when the console is used, not during set-up.
        console.Add(new PoliceVanConsole(console.AddButtonFlow(), () => level.Container.Resolve<CamerasMiniGameFacade>().StartGame()));
    }

    private static PoliceCameraData Mount(LevelBuilder level, SceneObject point, PoliceCamerasRoom room)
    {
        var visual = PoliceCamerasTemplates.Parts.AddTo(point, "Camera");
        visual.Require<MeshRenderer>().Reach = 15;
        // Only the turn about Y is kept, so a tilt in the model does not add to the camera's
        // limits. It must come before the hit point is placed, which relies on Forward.
        point.Rotation = Rotations.FromAngles(0, point.Angles.Y);

        // Near enough for the neighbour to hit the camera.
        var hitPoint = level.Node(point.Name.Replace("Camera_", "CameraHit_"));
        // Pt_PoliceCamera_Hallway_01 is paired with Pt_PoliceCameraHit_Hallway_01. The hit point
        // keeps its own height and looks back at the camera.
        hitPoint.SetPose((point.Position + point.Forward * Reach) with { Y = hitPoint.Position.Y }, Rotations.Looking(-point.Forward));
        return new PoliceCameraData(point, new Vector2(-60, 60), new Vector2(-10, 60), visual, room, hitPoint);
    }

    /// <summary>
    /// Gives the glyph one block for each camera in its room, on the side towards that camera. With
    /// the glyph at (0, 1.5, 0) and a camera at (3, 2.5, 4), the flat direction is (0.6, 0, 0.8)
    /// and the block lies at (0.42, 0, 0.56). A room without cameras gives no blocks.
    /// </summary>
    private static SpawnItemData Glyph(SceneObject point, PoliceCamerasRoom room, PoliceCameraData[] cameras)
    {
        var blocks = cameras.Where(camera => camera.Room == room)
            .Select(camera => (camera.Transform.Position - point.Position).Flat().Normalized())
            .Select(toCamera => new BlockPos
            {
                position = point.Position + toCamera * BlockDistance - Vector3.UnitY * GlyphHeight,
                rotation = Rotations.ToAngles(Rotations.Looking(toCamera)),
            });
        var data = new PoliceCamerasGlyphAdditionalData
        {
            uid = point.Name,
            scale = Vector3.One,
            room = room,
            blockPositions = [.. blocks],
        };
        return new SpawnItemData(PoliceCamerasTemplates.Glyph, point.Position, additionalData: Json.Write(data));
    }
}
