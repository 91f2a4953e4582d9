/*
 * Builds a synthetic scene that loads drawing, physics and animation at once. One loop scatters
 * boxes over a flat ground, the first hundred as bodies that Hopper keeps in motion and the rest
 * as still props; a second loop sets the characters walking in circles.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Gallery;
using Gloamvale.Game.Levels;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>5,000 props, 100 bodies that never rest and 20 walking characters.</summary>
internal sealed class CrowdScene : SceneDefinition
{
    private const float Reach = 60;

    public override string Name => "Crowd";

    public override void Build(Scene scene)
    {
        // A fixed seed gives the same crowd in each run, so results can be compared.
        var random = new Random(1);
        scene.Runtime.Drawing.Atmosphere = Dusk.Atmosphere;
        FreeCamera.AddTo(scene, new Vector3(0, 5, -20), Vector3.Zero);
        var ground = scene.Add("Ground");
        ground.Add(new MeshRenderer(Shapes.Plane(4 * Reach, 4 * Reach), new Material(Color.Hex(0x6F9A4A))) { CastsShadow = false });
        // 2 m thick and centred 1 m down, so its top lies at height 0, level with the plane.
        ground.Add(new BoxCollider { Size = new Vector3(4 * Reach, 2, 4 * Reach), Center = -Vector3.UnitY });

        // Five heights from 0.4 to 0.8 m.
        Mesh[] meshes = [.. Enumerable.Range(4, 5).Select(height => Shapes.Box(new Vector3(0.5f, height / 10f, 0.5f)))];
        Material[] materials = [.. new uint[] { 0xA46F45, 0x35858A, 0xAB9AD1, 0xE6D8BD }.Select(color => new Material(Color.Hex(color)))];
        for (var index = 0; index < 5100; index++)
        {
            var isProp = index >= 100;
            // Five meshes and four materials share no factor, so all 20 pairs occur. The bodies
            // are kept within 12 m of the middle, where they crowd together.
            var (mesh, reach) = (meshes[index % meshes.Length], isProp ? Reach : 12);
            var thing = scene.Add("Thing", new Vector3(random.Between(-reach, reach), isProp ? 0.2f : 2, random.Between(-reach, reach)));
            thing.Add(new MeshRenderer(mesh, materials[index % materials.Length]) { IsStill = isProp });
            thing.Add(new BoxCollider { Size = mesh.Bounds.Size });
            if (!isProp)
                thing.Add(new Hopper(thing.Add<Body>()));
        }

        var model = scene.Runtime.Content.Require<Model>("Models/People/Neighbor");
        for (var index = 0; index < 20; index++)
        {
            // Five columns and four rows, 7 m apart; the circles are 6 m across and so don't
            // touch.
            var turntable = scene.Add("Round", new Vector3(index % 5 * 7 - 14, 0, index / 5 * 7 - 8));
            turntable.RotateBy(new Vector3(0, -360, 0), 12).Eased(Ease.Linear).Looped();
            var figure = turntable.AddChild("Figure", Vector3.UnitX * 3);
            model.Instantiate(figure);
            // A random start in the clip keeps the characters out of step.
            figure.Add<Animator>().Play(model.Clip("walk").Looping(), normalizedTime: random.NextSingle());
        }
    }

    private sealed class Hopper(Body body) : Component, IFixedUpdate
    {
        public void FixedUpdate()
        {
            // A body that has landed has almost no vertical speed; it is sent up again at 4 m/s,
            // and its sideways speed is cleared.
            if (MathF.Abs(body.Velocity.Y) < 0.01f)
                body.Velocity = Vector3.UnitY * 4;
        }
    }
}
