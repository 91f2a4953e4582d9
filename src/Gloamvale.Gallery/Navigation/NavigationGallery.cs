/*
 * Builds a small course of wall, ramp and terrace, bakes a navigation mesh from its colliders, and
 * sends two walkers round it without end. The order in Build matters: the mesh is baked from the
 * box colliders present at that moment, so the door comes later and blocks the way as an obstacle
 * instead. Each walker has a Rounds component that steps through the shared stops and carries its
 * walker over the link by hand, since the agent only reports the crossing.
 */
using Gloamvale.Engine.Navigation;

namespace Gloamvale.Gallery.Navigation;

/// <summary>Two people who walk through a door that can be shut, up a ramp, and down again by a link.</summary>
public sealed class NavigationGallery : SceneDefinition
{
    private const uint Stone = 0x9A8FA6;

    /// <summary>
    /// The second stop lies on the terrace, whose top is at 0.75 + 1.5 / 2 = 1.5; the others are on
    /// the ground, on both sides of the wall.
    /// </summary>
    private static readonly Vector3[] Round = [new(-6, 0, -5), new(5, 1.5f, 6), new(6, 0, -4), new(-6, 0, 5)];

    public override string Name => "Gallery/Navigation";

    public override void Build(Scene scene)
    {
        FreeCamera.AddTo(scene, new Vector3(-2, 12, -14), new Vector3(0, 0, -1));
        scene.AddLawn(18);
        scene.AddHint("Space shuts and opens the door, L switches the jump from the terrace");
        // This half of the wall ends at x = -2.6 and the next begins at -1.35, which leaves a gap
        // 1.25 wide for the door.
        scene.Root.AddBlock(new Vector3(-5.8f, 0.6f, 0), new Vector3(6.4f, 1.2f, 0.3f), Stone);
        scene.Root.AddBlock(new Vector3(2.8f, 0.6f, 0), new Vector3(8.3f, 1.2f, 0.3f), Stone);
        scene.Root.AddBlock(new Vector3(5, 0.75f, 6), new Vector3(4, 1.5f, 4), Stone);
        // At 26.6 degrees a length of 3.36 covers about 3.0 along the ground and rises 1.5, so the
        // ramp leads from the lawn to the edge of the terrace at x = 3. Change its length, angle
        // or place together, or a step appears at one end.
        scene.Root.AddBlock(new Vector3(1.55f, 0.66f, 6.5f), new Vector3(3.36f, 0.2f, 2), 0xB08A5A).LocalAngles = new Vector3(0, 0, 26.6f);
        var boxes = scene.GetAll<BoxCollider>()
            .Select(box => new NavBox(new OrientedBox(box.Object.Position, box.Size, box.Object.Rotation)));
        ShowPatches(scene, scene.Runtime.Navigation.Mesh = NavMesh.Bake(boxes));

        var door = scene.Root.AddBlock(new Vector3(-2, 0.6f, 0), new Vector3(1.25f, 1.2f, 0.15f), 0xE0A050);
        door.Add(new NavObstacle { Size = new Vector3(1.25f, 1.2f, 0.15f) });
        // Starts inactive, which means open. The obstacle sits on the same object, so one switch
        // both shows the door and closes the way.
        door.IsActive = false;
        scene.OnKey(Key.Space, () => door.IsActive = !door.IsActive);
        // The link begins near the terrace's front edge and lands on the lawn below.
        var jump = scene.Add("Jump", new Vector3(6, 1.5f, 4.4f)).Add(new NavLink(scene.Add("Landing", new Vector3(7, 0, 2.5f))));
        scene.OnKey(Key.L, () => jump.Enabled = !jump.Enabled);

        // Each walker starts at one stop and heads for a different one: the first from stop 0 to
        // 1, the second from stop 3 to 2.
        Walker.AddTo(scene, "Neighbor", Round[0], stride: 1.5f).Object.Add(new Rounds(first: 1));
        Walker.AddTo(scene, "Policeman", Round[3], stride: 1.2f).Object.Add(new Rounds(first: 2));
    }

    private static void ShowPatches(Scene scene, NavMesh mesh)
    {
        var (square, paint) = (Shapes.Plane(1, 1), new Material(Color.Hex(0x60D0E0, 0.25f), Shading.Unlit) { Blend = Blend.Alpha });
        // Only level patches are painted, because the square is laid flat and would not follow the
        // slope of the ramp.
        foreach (var (bounds, _) in mesh.Patches.Where(patch => patch.Bounds.Size.Y < 0.01f))
        {
            // Raised by 0.02 so that the paint does not flicker against the ground at the same
            // height.
            var patch = scene.Add("Patch", bounds.Center + new Vector3(0, 0.02f, 0));
            patch.LocalScale = bounds.Size + new Vector3(0.2f);
            patch.Add(new MeshRenderer(square, paint) { CastsShadow = false });
        }
    }

    private sealed class Rounds(int first) : Component
    {
        protected override void OnStart() => Routines.Start(Walk(Object.Require<NavAgent>()));

        private IEnumerator<Wait> Walk(NavAgent agent)
        {
            // Never ends by itself; the remainder brings stop 4 back to 0.
            for (var stop = first; ; stop++)
            {
                agent.GoTo(Round[stop % Round.Length]);
                while (!agent.HasArrived)
                {
                    // On a link the agent waits to be moved. The path goes over a point 1 above
                    // the middle, here from (6, 1.5, 4.4) by (6.5, 1.75, 3.45) to (7, 0, 2.5).
                    // CompleteLink comes only after the movement has ended and hands the walk back
                    // to the agent.
                    if (agent.Crossing is { } crossing)
                    {
                        var top = (crossing.From + crossing.To) / 2 + Vector3.UnitY;
                        yield return Wait.For(Object.MoveThrough([top, crossing.To], 0.7f).Eased(Ease.Linear).Ended);
                        agent.CompleteLink();
                    }

                    // Gives the frame back between checks; without it the loop would spin and the
                    // agent could never move on.
                    yield return Wait.NextFrame;
                }

                yield return Wait.Seconds(1);
            }
        }
    }
}
