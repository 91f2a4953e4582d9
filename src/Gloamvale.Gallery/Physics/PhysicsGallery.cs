/*
 * Builds a scene of physics props around a free camera. Build places everything once; after that
 * three private components act on their own. BallThrower sits on the camera's object and throws
 * along its view, Lift moves its body in fixed steps, and ZoneLight turns trigger events into a
 * glow through a material it shares with the zone's renderer.
 */
namespace Gloamvale.Gallery.Physics;

/// <summary>A pyramid of crates, a ramp, a lift and a zone that lights up.</summary>
public sealed class PhysicsGallery : SceneDefinition
{
    public override string Name => "Gallery/Physics";

    public override void Build(Scene scene)
    {
        FreeCamera.AddTo(scene, new Vector3(0, 3, -9), new Vector3(0, 1.5f, 0)).Object.Add<BallThrower>();
        scene.AddLawn();
        scene.AddHint("Space or a click throws a ball. W A S D fly, the right mouse button looks around.");

        scene.Root.AddBlock(new Vector3(-5, 1, 2), new Vector3(2, 0.3f, 6), 0x9A8F88).Angles = new Vector3(-20, 0, 0);
        AddBall(scene.Add("Roller", new Vector3(-5, 3, 4)), 0.4f);

        var lift = scene.Root.AddBlock(new Vector3(5, 0.2f, 1), new Vector3(2, 0.3f, 2), 0x5A7A9A);
        // Kinematic, because Lift dictates its position; the crate above is an ordinary body that
        // rides on it.
        lift.Add(new Body { IsKinematic = true });
        lift.Add<Lift>();
        AddCrate(scene, new Vector3(5, 1, 1));

        for (var row = 0; row < 4; row++)
        {
            for (var column = 0; column < 4 - row; column++)
                AddCrate(scene, new Vector3((column + row / 2f - 1.5f) * 0.9f, 0.4f + row * 0.8f, 0));
        }

        // Given to both the renderer and ZoneLight, so a colour set there shows on the box.
        var glow = new Material(Shading.Unlit) { Blend = Blend.Alpha };
        var zone = scene.Add("Zone", new Vector3(-5, 0.76f, -2.5f));
        zone.Add(new MeshRenderer(Shapes.Box(new Vector3(1.5f)), glow) { CastsShadow = false });
        zone.Add(new BoxCollider { Size = new Vector3(1.5f), IsTrigger = true });
        zone.Add(new ZoneLight(glow));
    }

    private static void AddCrate(Scene scene, Vector3 position) =>
        scene.Root.AddBlock(position, new Vector3(0.8f), 0xC98A4B).Add(new Body { Mass = 4 });

    private static Body AddBall(SceneObject ball, float radius)
    {
        ball.Add(new MeshRenderer(Shapes.Sphere(radius), new Material(Color.Hex(0xF2D16B))));
        ball.Add(new SphereCollider { Radius = radius });
        // Continuous, as a ball thrown at speed 25 could otherwise pass through something thin
        // between two steps.
        return ball.Add(new Body { Mass = 2, AngularDrag = 1.5f, IsContinuous = true });
    }

    private sealed class BallThrower : Component, IUpdate
    {
        private const int MostBalls = 20;
        private readonly Queue<SceneObject> _balls = [];

        public void Update()
        {
            if (!Runtime.Input.WasPressed(Key.Space) && !Runtime.Input.WasPressed(Key.MouseLeft))
                return;

            var ball = Runtime.CreateObject("Ball", Object.Position + Object.Forward);
            AddBall(ball, 0.2f).Velocity = Object.Forward * 25;
            _balls.Enqueue(ball);
            // The queue is in order of throwing, so the 21st ball removes the oldest.
            if (_balls.Count > MostBalls)
                _balls.Dequeue().Destroy();
        }
    }

    private sealed class Lift : Component, IFixedUpdate
    {
        private float _seconds;

        public void FixedUpdate()
        {
            _seconds += Clock.FixedStep;
            // Height swings between 0.2 and 3.2. The cosine starts at 1, so the motion begins at
            // the 0.2 where Build put the block.
            Object.Require<Body>().MoveTo(Object.Position with { Y = 1.7f - 1.5f * MathF.Cos(_seconds) });
        }
    }

    private sealed class ZoneLight(Material glow) : Component, IUpdate, ITriggerListener
    {
        private float _brightness;
        /// <summary>
        /// A count and not a flag: when one of two visitors leaves, the zone stays lit.
        /// </summary>
        private int _visitors;

        public void OnTriggerEntered(Collider other) => _visitors++;

        public void OnTriggerLeft(Collider other) => _visitors--;

        public void Update()
        {
            // At 2 per second a full fade takes half a second, and alpha runs from 0.15 to 0.65.
            _brightness = Maths.MoveTowards(_brightness, _visitors > 0 ? 1 : 0, 2 * Clock.Delta);
            glow.Color = Color.Hex(0xFFE070) with { A = 0.15f + 0.5f * _brightness };
        }
    }
}
