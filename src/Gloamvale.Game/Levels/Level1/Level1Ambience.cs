/*
 * Walks the level's named points and cells once and hangs sound emitters, particle effects and
 * echo rooms on them. Add does all the work through Play and Echo, and borrows the smoke and
 * fireflies from Dusk.
 */
using Gloamvale.Engine.Sound;

namespace Gloamvale.Game.Levels.Level1;

/// <summary>Gives the level's sounds, smoke and fireflies their places, and its halls and tunnels their echo.</summary>
internal static class Level1Ambience
{
    private const float SewerCeiling = -3.6f;
    private static readonly Vector3 Viaduct = new(-62, 26, 80);

    public static void Add(Scene scene, LevelModel level, LevelAnchors anchors)
    {
        Play(scene.Add("Wind"), "Wind");
        Play(scene.Add("Train", Viaduct), "Train");
        foreach (var (spot, extras) in level.All("Pt_Ambient"))
        {
            Play(spot, extras.Text("sound") ?? "Crickets");
            // A spot that names no sound plays crickets and gets fireflies, just as one that names
            // Crickets does; any other sound comes without them.
            if (extras.Text("sound") is null or "Crickets")
                Dusk.AddFireflies(spot, new Vector3(10, 1.5f, 10));
        }
        foreach (var (chimney, _) in level.All("Pt_Smoke"))
            Dusk.AddSmoke(chimney);

        foreach (var hall in new[] { "DuckHall", "SluiceHall" })
            anchors.With($"Cell_{hall}", cell => Play(cell, "SewerDrips"));
        foreach (var hall in new[] { "PumpHall", "Garage", "Orrery", "Bank" })
            anchors.With($"Cell_{hall}", cell => Echo(cell, Acoustics.Hall));
        // Depth alone makes a cell a tunnel: one at height -4 echoes, one at -3.6 doesn't, as the
        // comparison is strict.
        foreach (var (cell, _) in level.All("Cell_").Where(cell => cell.Object.Position.Y < SewerCeiling))
            Echo(cell, Acoustics.Tunnel);
    }

    private static void Play(SceneObject place, string loop) => place.Add(new SoundEmitter { Path = $"event:/Ambience/{loop}" });

    private static void Echo(SceneObject cell, Acoustics acoustics) =>
        cell.Add(new SoundRoom { Size = new Vector3(2), Acoustics = acoustics });
}
