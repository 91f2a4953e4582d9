using Gloamvale.Engine.Sound;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>Gives the level's sounds, smoke and fireflies their places, and its halls and tunnels their echo.</summary>
internal sealed class Level1Ambience : ILevelSetUp
{
    private const string Crickets = "Crickets";
    private static readonly Vector3 Viaduct = new(-62, 26, 80);

    public void SetUp(LevelBuilder level)
    {
        Play(level.Scene.Add("Wind"), "Wind");
        Play(level.Scene.Add("Train", Viaduct), "Train");
        level.With("Cell_Bath", cell => Play(cell, "Pipes"));
        foreach (var room in new[] { "DuckHall", "SluiceHall", "PitGallery" })
            level.With($"Cell_{room}", cell => Play(cell, "SewerDrips"));

        foreach (var (spot, extras) in level.Model.All("Pt_Ambient"))
        {
            var loop = extras.Text("sound") ?? Crickets;
            Play(spot, loop);
            if (loop == Crickets)
                Dusk.AddFireflies(spot, new Vector3(10, 1.5f, 10));
        }

        foreach (var (chimney, _) in level.Model.All("Pt_Smoke"))
            Dusk.AddSmoke(chimney);
        foreach (var (embers, _) in level.Model.All("Pt_Fire_"))
            Dusk.AddFire(embers);
        foreach (var (box, extras) in level.Model.All("Cell_"))
        {
            if (EchoOf(extras.Text("cell")) is { } acoustics)
                box.Add(new SoundRoom { Size = new Vector3(2), Acoustics = acoustics });
        }
    }

    private static void Play(SceneObject place, string loop) => place.Add(new SoundEmitter { Path = $"event:/Ambience/{loop}" });

    /// <summary>Any other place under a roof sounds like a room by itself.</summary>
    private static Acoustics? EchoOf(string? room) => room switch
    {
        "PumpHall" or "Garage" or "Orrery" or "Bank" => Acoustics.Hall,
        "DuckHall" or "SluiceHall" or "Tunnel" or "PitGallery" or "Drain" or "Culvert" or "MaryRamp" => Acoustics.Tunnel,
        _ => null,
    };
}
