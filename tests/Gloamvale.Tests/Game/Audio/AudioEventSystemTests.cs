/*
 * Checks the audio system by what can be heard: mutes and volumes on the buses, the change from
 * one theme to the next, the dulling under a pause, sound handles, sounds tied to objects and the
 * loading of banks. Most tests start a TestGame, act through the audio system or the settings, and
 * read the mixer. The pause test instead records the output in a Studio and compares its
 * brightness.
 */
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Records;
using Gloamvale.Tests.Engine.Sound;

namespace Gloamvale.Tests.Game.Audio;

public sealed class AudioEventSystemTests
{
    private const string Menu = "event:/Themes/MainMenu/MenuTheme";
    private const string Town = "event:/Themes/Level1/TownTheme";
    private const string Pipes = "event:/Ambience/Pipes";
    private const string Bell = "event:/Things/Bell";

    [Fact]
    public void MusicSwitchedOffStaysMuteAfterARestartAndWhenAnotherLockerLeaves()
    {
        using var folder = new TempFolder();
        // The first game is disposed before the second opens the same folder, so the second can
        // know the setting only from what was stored there.
        using (var before = new TestGame(folder.Path))
            before.Get<SettingsHolder>().Music = false;

        using var game = new TestGame(folder.Path);
        var (audio, themes, cinematic) = (game.Get<IAudioSystem>(), game.Runtime.Sounds.Bus(AudioEventSystem.ThemesBus), new object());
        Assert.True(themes.Muted);
        audio.MuteMusic(true, cinematic);
        // Mutes are counted per locker. The cinematic takes back its own, but the one from the
        // settings remains until Music is switched on again.
        audio.MuteMusic(false, cinematic);
        Assert.True(themes.Muted);

        game.Get<SettingsHolder>().Music = true;
        Assert.False(themes.Muted);
    }

    [Fact]
    public void CinematicsTakeTheirMuteFromTheSoundsAndTheirVolumeFromTheMusic()
    {
        using var game = new TestGame();
        // Resolved for its effect alone: the audio system has to exist before the settings change.
        game.Get<IAudioSystem>();
        var settings = game.Get<SettingsHolder>();
        (settings.Sounds, settings.MusicVolume, settings.SoundsVolume) = (false, 0.25f, 0.5f);

        var buses = new[] { "bus:/Themes", "bus:/Sounds", "bus:/Cinematic" }.Select(game.Runtime.Sounds.Bus);
        Assert.Equal([(false, 0.25f), (true, 0.5f), (true, 0.25f)], buses.Select(bus => (bus.Muted, bus.Volume)));
    }

    [Fact]
    public void OneThemeFadesOutUnderTheNext()
    {
        using var game = new TestGame();
        var (audio, mixer) = (game.Get<IAudioSystem>(), game.Runtime.Sounds);
        audio.PlayMusic(Menu);
        audio.PlayMusic(Town);
        // Both themes sound after 0.5 seconds and the old one is gone after 1.1, so its fade ends
        // somewhere between.
        game.Test.Run(0.5f);
        Assert.True(mixer.IsPlaying(Menu));
        game.Test.Run(0.6f);
        Assert.Equal((false, true, Town), (mixer.IsPlaying(Menu), mixer.IsPlaying(Town), audio.CurrentThemeClip));
    }

    [Fact]
    public void TheThemeIsNotRestartedAndIsDullOnlyWhileTheGameIsPaused()
    {
        // Runs the same timetable with or without the interruption, so that the two runs compare
        // the same stretches of the theme. It returns the brightness during the possible pause and
        // after it.
        static double[] Hear(bool interrupt)
        {
            using var studio = new Studio();
            GameSetup.Start(studio.Test.Runtime);
            var (audio, time) = (studio.Test.Runtime.Project.Resolve<IAudioSystem>(), studio.Test.Runtime.Project.Resolve<TimeManager>());
            audio.PlayMusic("event:/Themes/PursuitTheme");
            studio.Record(0.3f);
            if (interrupt)
            {
                // If asking for the current theme began it anew, the last recording would hold
                // another stretch, and its brightness would miss the plain run's by more than
                // 1e-4.
                audio.PlayMusic(audio.CurrentThemeClip!);
                time.PauseGame(studio);
            }

            studio.Record(0.3f);
            var during = studio.Record(0.5f).Brightness;
            time.ResumeGame(studio);
            studio.Record(0.3f);
            return [during, studio.Record(0.5f).Brightness];
        }

        var (plain, interrupted) = (Hear(false), Hear(true));
        Assert.True(interrupted[0] < 0.6 * plain[0]);
        Assert.Equal(plain[1], interrupted[1], 1e-4);
    }

    [Fact]
    [MayLog("event:/Unknown")]
    public void AOneShotPlaysToItsEndThoughItIsStoppedAndALoopCanBePausedAndStopped()
    {
        using var game = new TestGame();
        var audio = game.Get<IAudioSystem>();
        var (bell, pipes) = (audio.PlaySound(Bell)!, audio.PlaySound(Pipes)!);
        bell.Stop();
        pipes.Pause();
        game.Test.Run(1);
        // Stop makes the bell's handle report silence while the mixer still plays the event. The
        // clip lasts over 4 seconds, so after 1 second it can't simply have ended.
        Assert.True(!bell.IsPlaying() && game.Runtime.Sounds.IsPlaying(Bell) && bell.GetClipLength() > 4);
        Assert.True(pipes.IsPlaying() && pipes.IsPaused());

        pipes.Play();
        pipes.Stop();
        game.Test.Run(1.1f);
        Assert.False(game.Runtime.Sounds.IsPlaying(Pipes));

        Assert.Null(audio.PlaySound(""));
        // An unknown event still gives a handle, of length 0, and MayLog permits the message that
        // it leaves in the log.
        Assert.Equal(0, audio.PlaySound("event:/Unknown")!.GetClipLength());
    }

    [Fact]
    public void StoppingAtAnObjectTakesOnlyWhatWasNamedThere()
    {
        using var game = new TestGame();
        var audio = game.Get<IAudioSystem>();
        var (boiler, other) = (game.Runtime.CreateObject("Boiler"), game.Runtime.CreateObject("Other"));
        // One clip sounds at two objects and one object has two clips, so stopping by name alone
        // or by object alone would silence too much.
        var clips = new[] { (Pipes, boiler), ("event:/Ambience/SewerDrips", boiler), (Pipes, other) }
            .Select(sound => audio.PlaySound3DAtTransform(sound.Item1, sound.Item2)!).ToList();

        audio.StopSound3DAtTransform(Pipes, boiler);
        game.Test.Run(1.1f);
        Assert.Equal([false, true, true], clips.Select(clip => clip.IsPlaying()));

        audio.StopSound3DAtTransform("", boiler);
        game.Test.Run(1.1f);
        Assert.Equal([false, false, true], clips.Select(clip => clip.IsPlaying()));
    }

    [Fact]
    public void BanksWithoutContentLoadLikeAnyOther()
    {
        using var game = new TestGame();
        var audio = game.Get<AudioEventSystem>();
        Assert.True(audio.LoadBanks([]).IsCompletedSuccessfully);

        // A bank that doesn't exist must neither fail the task nor block it: loading is still
        // under way after one frame, then completes and leaves the system initialised.
        var loading = audio.LoadBanks(["Player", "NoSuchBank"]);
        game.Test.Step();
        Assert.False(loading.IsCompleted);
        game.Test.Await(loading);
        Assert.True(audio.IsInit);
    }
}
