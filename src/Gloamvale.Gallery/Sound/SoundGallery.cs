/*
 * Lays out a scene for hearing sound in space: emitters at fixed places, two shelters and a walker
 * on a circle. Shelter builds walls and roof for both hut and tunnel, and their differences are
 * added afterwards. Beat repeats one sound from its object's place, so on the walker, which
 * Circling moves, the steps travel too.
 */
using Gloamvale.Engine.Sound;

namespace Gloamvale.Gallery.Sound;

/// <summary>A bell on the left, a hut and a tunnel to fly into, and heavy steps that go round the hut.</summary>
public sealed class SoundGallery : SceneDefinition
{
    public override string Name => "Gallery/Sound";

    public override void Build(Scene scene)
    {
        FreeCamera.AddTo(scene, new Vector3(0, 1.6f, -8), new Vector3(0, 1.6f, 0)).Object.Add<Jukebox>();
        scene.AddLawn();
        scene.Add("Wind").Add(new SoundEmitter { Path = "event:/Ambience/Wind" });
        scene.Add("Train", new Vector3(40, 0, 200)).Add(new SoundEmitter { Path = "event:/Ambience/Train" });
        scene.Root.AddBlock(new Vector3(5, 0.3f, -2), new Vector3(2, 0.6f, 0.6f), 0x3C6238)
            .Add(new SoundEmitter { Path = "event:/Ambience/Crickets" });

        var hut = Shelter(scene.Add("Hut", new Vector3(0, 0, 6)), length: 4, 0xC89B6A);
        // Closes the far end only; the hut stays open towards the camera's starting point.
        hut.AddBlock(new Vector3(0, 1.5f, 2), new Vector3(4, 3, 0.2f), 0xC89B6A);
        hut.AddBlock(new Vector3(1.3f, 1, 1.3f), new Vector3(0.4f, 2, 0.4f), 0xB4643C)
            .Add(new SoundEmitter { Path = "event:/Ambience/Pipes" });

        var tunnel = Shelter(scene.Add("Tunnel", new Vector3(10, 0, 12)), length: 16, 0x77808C);
        // As wide and long as the tunnel's walls stand, so a new length has to be set here too.
        tunnel.Add(new SoundRoom { Size = new Vector3(4, 6, 16), Acoustics = Acoustics.Tunnel });
        tunnel.Add(new SoundEmitter { Path = "event:/Ambience/SewerDrips" });

        scene.Root.AddBlock(new Vector3(-7, 1.2f, 1), new Vector3(0.2f, 2.4f, 0.2f), 0x6B4A32);
        var bell = scene.Add("Bell", new Vector3(-7, 2.7f, 1));
        bell.Add(new MeshRenderer(Shapes.Sphere(0.4f), new Material(Color.Hex(0xF0C050))));
        bell.Add(new Beat("event:/Things/Bell", seconds: 6));

        // Starts 4.5 from the hut's centre, and that distance is the radius of its round.
        var walker = scene.Add("Walker", new Vector3(4.5f, 1.1f, 6));
        walker.Add(new MeshRenderer(Shapes.Capsule(0.4f, 2.2f), new Material(Color.Hex(0x5B4A86))));
        walker.Add(new Beat("event:/Neighbour/Step", seconds: 0.6f));
        walker.Add(new Circling(hut));
    }

    private static SceneObject Shelter(SceneObject place, float length, uint color)
    {
        place.AddBlock(new Vector3(-2, 1.5f, 0), new Vector3(0.2f, 3, length), color);
        place.AddBlock(new Vector3(2, 1.5f, 0), new Vector3(0.2f, 3, length), color);
        // The walls end at height 3, where the roof's underside lies. It juts out 0.3 past them at
        // either end.
        place.AddBlock(new Vector3(0, 3.1f, 0), new Vector3(4.6f, 0.2f, length + 0.6f), 0x5A4658);
        return place;
    }

    private sealed class Beat(string path, float seconds) : Component
    {
        protected override void OnStart() => Routines.Start(Repeat());

        private IEnumerator<Wait> Repeat()
        {
            // Ends only with the routine itself. The sound plays before the wait, so the first one
            // comes at once, and the interval counts from start to start.
            while (true)
            {
                Runtime.Sounds.Play(path, Object);
                yield return Wait.Seconds(seconds);
            }
        }
    }

    private sealed class Circling(SceneObject center) : Component, IUpdate
    {
        /// <summary>
        /// 19 degrees a second make a round in about 19 seconds; between two steps, 0.6 s apart,
        /// the walker covers roughly 0.9.
        /// </summary>
        public void Update() => Object.RotateAround(center.Position, Vector3.UnitY, 19 * Clock.Delta);
    }
}
