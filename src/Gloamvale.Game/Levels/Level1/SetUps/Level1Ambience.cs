/*
 * Places the level's sound emitters, its particle effects and its echoes, mostly by walking the
 * model's marker nodes. SetUp hands a plan of music per room to RoomThemes, then starts the loops
 * through Play, which adds scattered single sounds to two of them. The list of sewer rooms is
 * shared: ThemesOf uses it to choose the music and EchoOf to choose the acoustics, so a room added
 * there changes both.
 */
using Gloamvale.Engine.Sound;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>Gives the level's music, sounds, fire, smoke and fireflies their places, and its halls and tunnels their echo.</summary>
internal sealed class Level1Ambience : ILevelSetUp
{
    private const string Crickets = "Crickets";
    private const string Pipes = "Pipes";
    private const string HouseTheme = "event:/Themes/Level1/HouseTheme";
    private const string SewerTheme = "event:/Themes/Level1/SewerTheme";
    private static readonly Vector3 Viaduct = new(-62, 26, 80);
    private static readonly Bounds House = new(new Vector3(-10, -3.5f, -3), new Vector3(20, 11, 21));
    private static readonly string[] Sewers = ["DuckHall", "SluiceHall", "Tunnel", "PitGallery", "Drain", "Culvert", "MaryRamp"];

    public void SetUp(LevelBuilder level)
    {
        level.Container.Bind<RoomThemes>().AndInterfaces().WithArguments(ThemesOf(level.Model));
        Play(level.Scene.Add("Wind"), "Wind");
        Play(level.Scene.Add("Train", Viaduct), "Train");
        level.With("Cell_Bath", cell => Play(cell, Pipes));
        foreach (var room in new[] { "DuckHall", "SluiceHall", "PitGallery" })
            level.With($"Cell_{room}", cell => Play(cell, "SewerDrips"));

        foreach (var (spot, extras) in level.Model.All("Pt_Ambient"))
        {
            // A spot that names no sound falls back to crickets, and so gets the scattered chirps
            // from Play and the fireflies below as well.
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
            // "PumpHall" gives Hall and "Drain" gives Tunnel. A cell with another name, or with
            // none, gives null and gets no SoundRoom.
            if (EchoOf(extras.Text("cell")) is { } acoustics)
                box.Add(new SoundRoom { Size = new Vector3(2), Acoustics = acoustics });
        }
    }

    private static void Play(SceneObject place, string loop)
    {
        place.Add(new SoundEmitter { Path = $"event:/Ambience/{loop}" });
        if (loop == Crickets)
            place.Add(new SoundScatterer { Path = "event:/Ambience/Cricket", Pause = (6, 20), Spread = 5 });
        if (loop == Pipes)
            place.Add(new SoundScatterer { Path = "event:/Ambience/PipeNoise", Pause = (3, 13), Spread = 1 });
    }

    private static RoomThemes.Plan ThemesOf(LevelModel model)
    {
        // The sewer rooms go in first because TryAdd below keeps what is already there: a sewer
        // room whose box lies within the house's bounds still gets the sewer theme. TryAdd also
        // lets several boxes share one room name without throwing.
        var themes = Sewers.ToDictionary(room => room, _ => SewerTheme);
        foreach (var (box, extras) in model.All("Cell_"))
        {
            // The test is on the box's position alone, so a room that only reaches into the house
            // is not counted.
            if (House.Contains(box.Position) && extras.Text("cell") is { } room)
                themes.TryAdd(room, HouseTheme);
        }
        return new RoomThemes.Plan(Level1Installer.Theme, themes);
    }

    /// <summary>Any other place under a roof sounds like a room by itself.</summary>
    private static Acoustics? EchoOf(string? room) => room switch
    {
        "PumpHall" or "Garage" or "Orrery" or "Bank" => Acoustics.Hall,
        _ => Sewers.Contains(room) ? Acoustics.Tunnel : null,
    };
}
