/*
 * Runs two games in one process, a host and a second Runtime that has no window, joined by an
 * in-memory relay whose delay and loss can be changed. TwoGames prepares both with the same wire
 * and car template, spawns the cars on the host, and then steps the relay and the other game from
 * its own Update. What the other game has received is copied onto plain objects on the lawn
 * behind, so the two halves can be compared by eye. Keys act on the host's cars, and their effect
 * reaches the far lawn only over the relay.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Network;
using Gloamvale.Engine.Network.Transport;

namespace Gloamvale.Gallery.Network;

/// <summary>A match between this game and a second one without a window, whose cars drive on the lawn behind.</summary>
public sealed class NetworkGallery : SceneDefinition
{
    private const int Cars = 3;

    /// <summary>
    /// Only moves the copies on screen; the cars in the other game keep the same coordinates as
    /// here.
    /// </summary>
    private static readonly Vector3 OtherLawn = new(0, 0, 6.5f);

    /// <summary>
    /// Delay is in seconds and Loss is a share from 0 to 1, so 0.05 loses one message in twenty and
    /// 1 loses all of them.
    /// </summary>
    private static readonly (Key Key, string Name, float Delay, float Loss)[] Lines =
        [(Key.Digit1, "a good line", 0.01f, 0), (Key.Digit2, "75 ms and 5 % lost", 0.075f, 0.05f), (Key.Digit3, "the cable is out", 0, 1)];

    public override string Name => "Gallery/Network";

    public override void Build(Scene scene)
    {
        FreeCamera.AddTo(scene, new Vector3(0, 8, -9), new Vector3(0, 0, 2.5f));
        scene.AddLawn(60);
        scene.Root.AddBlock(OtherLawn / 2 + new Vector3(0, 0.15f, 0), new Vector3(14, 0.3f, 0.15f), 0xD8CBB0);
        AddSign(scene, "Here", new Vector3(-7, 1, 0));
        var state = AddSign(scene, "", OtherLawn + new Vector3(-7, 1, 0));
        scene.AddHint("Space: all cars hop. C: new paint. The other player has 1: a good line, 2: a bad one, 3: none.");

        var match = scene.Root.Add(new TwoGames(state));
        scene.OnKey(Key.Space, () => match.ForEachCar(static car => car.Hop()));
        scene.OnKey(Key.C, () => match.ForEachCar(static car => car.Repaint()));
        foreach (var line in Lines)
            scene.OnKey(line.Key, () => match.UseLine(line.Name, line.Delay, line.Loss));
    }

    private static WorldText AddSign(Scene scene, string text, Vector3 at) =>
        scene.Add("Sign", at).Add(new WorldText { Text = text, FontSize = 0.5f });

    /// <summary>Hosts in this game, and steps the other one along with it.</summary>
    private sealed class TwoGames(WorldText state) : Component, IUpdate
    {
        private readonly MemoryRelay _relay = new();
        /// <summary>
        /// One entry for each of the cars, made in OnStart and matched by index to the cars the
        /// other game knows.
        /// </summary>
        private readonly List<(SceneObject Root, Material Paint)> _copies = [];
        private Runtime _other = null!;
        /// <summary>
        /// The host has number 0. Join counts up before use, so the first connection is 1 and each
        /// further attempt gets a number of its own.
        /// </summary>
        private ushort _line;
        private string _lineName = "";

        /// <summary>
        /// Goes through this game's network, the host's, and never touches the other player's cars
        /// directly.
        /// </summary>
        public void ForEachCar(Action<ToyCar> action)
        {
            foreach (var car in Runtime.Network.All<ToyCar>())
                action(car);
        }

        public void UseLine(string name, float delay, float loss) => (_lineName, _relay.Delay, _relay.Loss) = (name, delay, loss);

        public void Update()
        {
            // Messages are moved on before the other game steps, so it can take in this frame's
            // arrivals, and the copies are updated last. Real time is used, so the line and the
            // other game do not follow this game's time scale.
            _relay.Advance(Clock.RealDelta);
            // True at the first update and again whenever the other game's network has stopped, so
            // a lost connection is tried anew.
            if (!_other.Network.IsListening)
                Join();
            _other.Step(Clock.RealDelta);

            var seen = _other.Network.All<ToyCar>();
            for (var i = 0; i < Cars; i++)
            {
                // The other game may know fewer cars than there are copies, as before it has
                // joined. The surplus copies are hidden and skipped, since seen has no entry for
                // them.
                _copies[i].Root.IsActive = i < seen.Count;
                if (i >= seen.Count)
                    continue;

                // The hop is kept apart from the car's position, so the height has to be added
                // here, as Suspension does for the cars on this side.
                _copies[i].Root.SetPose(seen[i].Object.Position + OtherLawn + new Vector3(0, seen[i].Height, 0), seen[i].Object.Rotation);
                _copies[i].Paint.Color = seen[i].Paint;
            }

            state.Text = _other.Network.IsConnected ? $"There: {_lineName}" : "There: joining";
        }

        protected override void OnStart()
        {
            // Starts on the second line, with delay and loss, before anything is sent.
            UseLine(Lines[1].Name, Lines[1].Delay, Lines[1].Loss);
            // A data folder of its own keeps the other player's files apart from this game's.
            _other = new Runtime(new RuntimeOptions { DataFolder = Path.Combine(Runtime.DataFolder, "OtherPlayer") });
            // Both games need the wire and the template before their networks start: a car spawned
            // by the host has to be built under the same key on the other side.
            foreach (var runtime in (Runtime[])[Runtime, _other])
            {
                runtime.Network.OpenWire = _relay.Open;
                runtime.Content.AddNetworkTemplate(ToyCar.Template, root =>
                {
                    var body = root.AddChild("Body");
                    root.Add<ToyCar>();
                    root.Add<NetworkTransform>();
                    root.Add(new Suspension(body, ToyCar.AddBody(body)));
                });
            }

            Runtime.Network.Start(_relay.AccessOf(0));
            for (var i = 0; i < Cars; i++)
            {
                var car = Runtime.Content.Require<Template>(ToyCar.Template).Instantiate(Runtime.Scenes.Active.Container).Require<ToyCar>();
                // Spreads the cars evenly over a full turn: 0, a third and two thirds of Tau.
                car.Start = i * MathF.Tau / Cars;
                Runtime.Network.Spawn(car.Object);
                // Repaints the first car not at all, the second once and the third twice, so that
                // they need not look alike.
                for (var coat = 0; coat < i; coat++)
                    car.Repaint();

                var copy = Runtime.CreateObject("Copy");
                _copies.Add((copy, ToyCar.AddBody(copy)));
            }
        }

        protected override void OnDestroy()
        {
            // The other game is null if this component goes before OnStart has run. This game's
            // network outlives the component, so its wire is set back to real sockets, or later
            // scenes would still open the relay.
            _other?.Dispose();
            Runtime.Network.OpenWire = NetworkWorld.OpenSocket;
        }

        private void Join() => _other.Network.Start(_relay.AccessOf(++_line));
    }

    /// <summary>Shows the car's hop and paint.</summary>
    private sealed class Suspension(SceneObject body, Material paint) : Component, ILateUpdate
    {
        /// <summary>
        /// Runs after the updates, so it shows this frame's height and paint. Only the body is
        /// lifted; the root stays where it is, as NetworkTransform sits on it.
        /// </summary>
        public void LateUpdate()
        {
            var car = Object.Require<ToyCar>();
            body.LocalPosition = new Vector3(0, car.Height, 0);
            paint.Color = car.Paint;
        }
    }
}
