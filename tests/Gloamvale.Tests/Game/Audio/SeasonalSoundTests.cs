/*
 * Checks the seasonal sounds: pumpkins that click when the player comes near, a sound that flies
 * over him, and a witch who swings to and fro. Load builds a scene with the installer, the given
 * data and a bare Player object, and lets a test add more. CountClicks then steps the game and
 * counts how often the shared clip starts. Delays have equal minimum and maximum, so that chance
 * can't change the counts.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio.Seasonal;
using Gloamvale.Game.Core.CrossScene;

namespace Gloamvale.Tests.Game.Audio;

public sealed class SeasonalSoundTests
{
    private const string Click = "event:/Things/Switch";

    [Theory]
    [InlineData(true, Layers.Player, "1001")]
    [InlineData(false, Layers.Player, "0000")]
    [InlineData(true, Layers.Enemy, "0000")]
    public void PumpkinsSoundForThePlayerAndShareTheirCoolDown(bool enable, int layer, string expected)
    {
        using var game = new TestGame();
        var data = new EnvironmentSoundsData { enable = enable, proximitySounds = [Entry(ProximitySoundType.Pumpkin, coolDown: 3)] };
        var walker = Load(game, data, scene =>
        {
            foreach (var x in new[] { 10, 20 })
            {
                var pumpkin = scene.Add("Pumpkin", new Vector3(x, 0, 0));
                pumpkin.Add(new SphereCollider { IsTrigger = true });
                pumpkin.Add(new ProximitySoundSource(ProximitySoundType.Pumpkin));
            }
        });
        walker.Layer = layer;
        walker.Add<SphereCollider>();
        walker.Add(new Body { IsKinematic = true });

        // Each visit lasts 1.2 seconds and gives one digit. The first click starts a cool-down of
        // 3 seconds, so the visits at 1.2 and 2.4 stay silent although they alternate between
        // pumpkins, and the one at 3.6 clicks again: 1001.
        var heard = string.Concat(new[] { 10, 20, 10, 20 }.Select(x =>
        {
            walker.Position = new Vector3(x, 0, 0);
            return CountClicks(game, 1.2f);
        }));
        Assert.Equal(expected, heard);
    }

    [Fact]
    public void ASoundFliesPastThePlayerInGameTimeAndNoMoreAfterItsScene()
    {
        using var game = new TestGame();
        var flight = new EnvironmentSound
        {
            type = EnvironmentSoundType.FlyingAbovePlayer,
            clips = [Click],
            minDelay = 2,
            maxDelay = 2,
            pathPointsDistance = 4,
            pathHeight = 3,
            pathTime = 1,
        };
        var player = Load(game, new EnvironmentSoundsData { environmentSounds = [flight] });
        player.Position = new Vector3(50, 1, 0);
        game.Runtime.Clock.TimeScale = 0;
        // Three seconds of frames exceed the delay of 2, but with the time scale at 0 no game time
        // passes.
        Assert.Equal(0, CountClicks(game, 3));

        game.Runtime.Clock.TimeScale = 1;
        // The sound starts after 2 of these 2.5 seconds, so its flight of 1 second is about half
        // done. Its height is the player's 1 plus the path's 3.
        Assert.Equal(1, CountClicks(game, 2.5f));
        var source = game.Runtime.Scenes.Active.Find("FlyingAudioSource")!;
        Assert.Equal(4, source.Position.Y, 1e-3f);
        Assert.InRange((source.Position - player.Position).Flat().Length(), 0, 4);
        // Half a second and 0.6 more exceed the path's time of 1, so the source must have removed
        // itself.
        game.Test.Run(0.6f);
        Assert.True(source.IsDestroyed);

        game.Load("Next");
        Assert.Equal(0, CountClicks(game, 5));
    }

    [Fact]
    public void TheWitchSwingsAroundHerStartAndKeepsHerCoolDown()
    {
        using var game = new TestGame();
        var loader = new Loader();
        var data = new EnvironmentSoundsData { proximitySounds = [Entry(ProximitySoundType.Witch, coolDown: 2)] };
        Load(game, data, scene =>
        {
            scene.Container.BindInstance<ILoader>(loader);
            scene.Add("Witch", new Vector3(100, 9, 0)).Add(new SeasonalRandomSoundPlayer(ProximitySoundType.Witch, 0.1f));
        });
        var witch = game.Runtime.Scenes.Active.Find("Witch")!;
        // With a cool-down of 2 seconds, three clicks fit into 5 seconds, at about 0, 2 and 4.
        Assert.Equal(3, CountClicks(game, 5));

        loader.IsLoaded = true;
        // She starts swinging once the loader reports that loading is done. After 2.5 seconds she
        // is 25 to one side of x = 100, and 5 seconds later 25 to the other, so her start is the
        // middle of the swing.
        game.Test.Run(2.5f);
        Assert.True(Vector3.Distance(new Vector3(125, 9, 0), witch.Position) < 0.5f);
        game.Test.Run(5);
        Assert.True(Vector3.Distance(new Vector3(75, 9, 0), witch.Position) < 0.5f);
    }

    private static ProximitySound Entry(ProximitySoundType type, int coolDown) =>
        new() { type = type, clips = [Click], minDelay = coolDown, maxDelay = coolDown };

    /// <summary>
    /// The installer is given the Player that is created here and returned for the test to move.
    /// The dress callback runs after it, still during the building of the scene, so it can add
    /// bindings as well as objects.
    /// </summary>
    private static SceneObject Load(TestGame game, EnvironmentSoundsData data, Action<Scene>? dress = null) => game.Load("Season", scene =>
    {
        scene.Container.Install(new SeasonalEventInstaller(data, scene.Add("Player")));
        dress?.Invoke(scene);
    }).Find("Player")!;

    /// <summary>
    /// Counts the frames in which the clip goes from silent to playing, so a click that lasts many
    /// frames counts once. Clicks that overlap merge into one, so the starts must lie further apart
    /// than the clip is long.
    /// </summary>
    private static int CountClicks(TestGame game, float seconds)
    {
        var (count, wasPlaying) = (0, false);
        for (var frame = 0; frame < seconds / TestRuntime.FrameTime; frame++)
        {
            game.Test.Step();
            var isPlaying = game.Runtime.Sounds.IsPlaying(Click);
            count += isPlaying && !wasPlaying ? 1 : 0;
            wasPlaying = isPlaying;
        }

        return count;
    }

    /// <summary>
    /// Lets a test decide when loading counts as finished.
    /// </summary>
    private sealed class Loader : ILoader
    {
        public bool IsLoaded { get; set; }

        public void HandleCloseLoadingPopup()
        {
        }
    }
}
