/*
 * Checks the PvP arenas, loaded as gallery scenes without the game's services. The first test
 * takes the eye positions from Eyes and the large triangles from FacesOf, and asks the drawing of
 * rooms whether each sampled face in plain sight is shown. The second needs neither: it sweeps and
 * looks ahead from the spawn points.
 */
using Gloamvale.Engine.Drawing.Rooms;
using Gloamvale.Game.Core;
using Gloamvale.Game.Player;

namespace Gloamvale.Tests.Game.Levels;

public sealed class ArenaSightTests
{
    private const float EyeHeight = 1.5f;
    private const float HeadRadius = 0.2f;
    /// <summary>
    /// Spacing of the grid of eyes. A smaller step finds narrower gaps but multiplies the number of
    /// eyes.
    /// </summary>
    private const float Step = 1.8f;
    /// <summary>
    /// Keeps the search for eyes from rising without end into the open sky.
    /// </summary>
    private const float Highest = 5.5f;

    // From further away, the inside of a shop isn't drawn on purpose.
    private const float FurthestRoom = 40;
    private const float SmallestFace = 0.5f;
    /// <summary>
    /// Counts tries, including the faces that are then skipped as too far, turned away or hidden.
    /// </summary>
    private const int FacesAnEye = 200;

    private const float FreeRun = 6;
    private const float FreeView = 2.5f;
    /// <summary>
    /// In degrees to each side; steps of 5 make 15 looks from -35 to 35.
    /// </summary>
    private const int HalfView = 35;

    /// <summary>Looks from everywhere, since a wall may be missing only where it is seen from one of the rooms beside it.</summary>
    [Theory]
    [InlineData(Scenes.Level1PvP)]
    [InlineData(Scenes.Level2PvP)]
    [InlineData(Scenes.Level3PvP)]
    [InlineData(Scenes.MarsCityPvP)]
    public void WhereverAPlayerStandsEveryWallInSightIsDrawn(string arena)
    {
        using var game = new TestGame(startServices: false);
        game.Test.Load($"Gallery/{arena}");
        game.Runtime.Drawing.Refresh();
        var scene = game.Runtime.Scenes.Active;
        var camera = scene.GetAll<Camera>()[0];
        var faces = scene.GetAll<MeshRenderer>().Where(part => part is { IsStill: true, Rooms: not null }).SelectMany(FacesOf).ToArray();
        var missing = new SortedDictionary<string, string>();
        // Runs on from eye to eye, so that each eye doesn't try the same 200 faces.
        var next = 0;
        foreach (var eye in Eyes(game.Runtime.Physics, scene.Container.Resolve<LevelModel>()))
        {
            for (var count = 0; count < FacesAnEye; count++)
            {
                // A large prime step scatters the sample over the arena: with 20000 faces it goes
                // 0, 7919, 15838, 3757. Unless the number of faces is a multiple of 7919, each one
                // comes up before any repeats.
                next = (next + 7919) % faces.Length;
                var (part, place, normal) = faces[next];
                // The dot product is the eye's distance in front of the face's plane, so faces
                // seen from behind or edge-on drop out. The line of sight ends 0.05 before the
                // face, or the wall would hide itself.
                if (Vector3.Distance(eye, place) > FurthestRoom || Vector3.Dot(eye - place, normal) < 0.1f
                    || game.Runtime.Physics.IsWallBetween(eye, place + normal * 0.05f, LayerMask.All))
                    continue;

                // The pose comes first, because LookFrom is given the camera's matrix, which
                // depends on it.
                camera.Object.SetPose(eye, Rotations.Looking(place - eye));
                game.Runtime.Drawing.Rooms.LookFrom(eye, camera.WorldToClip);
                // Asks about a small box around the face and not the whole part. A part is
                // reported once by name, with the first eye that missed it.
                if (!part.Place.Shows(Bounds.Around(place, new Vector3(0.3f))))
                    missing.TryAdd(part.Object.Name, $"{part.Object.Name} at {place:0.0} isn't drawn from {eye:0.0}");
            }
        }
        Assert.True(missing.Count == 0, string.Join('\n', missing.Values));
    }

    /// <summary>With a wall right before them, new players would run into it or stand still.</summary>
    [Theory]
    [InlineData(Scenes.Level1PvP)]
    [InlineData(Scenes.Level2PvP)]
    [InlineData(Scenes.Level3PvP)]
    [InlineData(Scenes.MarsCityPvP)]
    public void EverySpawnPointLooksIntoTheOpenAndLetsThePlayerRunStraightAhead(string arena)
    {
        using var game = new TestGame(startServices: false);
        game.Test.Load($"Gallery/{arena}");
        var (physics, level) = (game.Runtime.Physics, game.Runtime.Scenes.Active.Container.Resolve<LevelModel>());
        foreach (var place in level.All("Pt_Spawn").Select(node => node.Object))
        {
            var hip = place.Position + Vector3.UnitY;
            // A ball as wide as the player has to get through, which a thin ray between two posts
            // would not prove.
            Assert.False(physics.Sweep(Volume.Sphere(hip, PlayerTemplate.Radius), place.Forward, FreeRun, LayerMask.All, out _),
                $"{place.Name} runs into a wall");
            for (var turn = -HalfView; turn <= HalfView; turn += 5)
            {
                var there = hip + Vector3.Transform(place.Forward, Rotations.FromAngles(0, turn)) * FreeView;
                Assert.False(physics.IsWallBetween(hip, there, LayerMask.All),
                    $"{place.Name} has a wall before him, {turn} degrees to the side");
            }
        }
    }

    private static IEnumerable<(MeshRenderer Part, Vector3 Place, Vector3 Normal)> FacesOf(MeshRenderer part)
    {
        var (mesh, matrix) = (part.Mesh, part.Object.WorldMatrix);
        for (var first = 0; first < mesh.Indices.Length; first += 3)
        {
            var (a, b, c) = (Corner(first), Corner(first + 1), Corner(first + 2));
            // The length of the cross product is twice the area: legs of 1 and 1 give length 1 and
            // area 0.5, which is just not enough. Its direction is the side that the face looks
            // to.
            var across = Vector3.Cross(b - a, c - a);
            if (across.Length() / 2 > SmallestFace)
                yield return (part, (a + b + c) / 3, Vector3.Normalize(across));
        }

        // Corners are taken to world space before the area is measured, so the object's scale
        // counts.
        Vector3 Corner(int index) => Vector3.Transform(mesh.Vertices[mesh.Indices[index]].Position, matrix);
    }

    /// <summary>All places from which a player can look: on the ground, on a deck, and in a jump between them.</summary>
    private static HashSet<Vector3> Eyes(PhysicsWorld physics, LevelModel level)
    {
        var start = level["Pt_SpawnA_01"].Object.Position + Vector3.UnitY * EyeHeight;
        var (known, open) = (new HashSet<Vector3> { start }, new Queue<Vector3>([start]));
        while (open.TryDequeue(out var eye))
        {
            // Floods outwards from the first spawn point. If that lies at height 0, the eyes are
            // at 1.5, 3.3 and 5.1; the next ones, at 6.9 and -0.3, are out of range.
            foreach (var way in new[] { Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ, Vector3.UnitY, -Vector3.UnitY })
            {
                var next = eye + way * Step;
                // Add comes last, so a place that is blocked from one side isn't marked as known
                // and can still be reached from another.
                if (next.Y is > 0 and < Highest
                    && !physics.Sweep(Volume.Sphere(eye, HeadRadius), way, Step, LayerMask.All, out _) && known.Add(next))
                    open.Enqueue(next);
            }
        }
        return known;
    }
}
