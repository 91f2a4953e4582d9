/*
 * Plays a cut scene in a level and a cinematic in the menu, and checks that both give back what
 * they took: objects, windows, sound and time. Each film is a Timeline of fixed length, so the
 * seconds run by the tests decide whether it is still playing, finished or broken off by a change
 * of scene. Counters on the completion events show that only a film that came to its end, or was
 * skipped, reports it.
 */
using Gloamvale.Engine.Timelines;
using Gloamvale.Game.Boot.Cinematics;
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;
using Gloamvale.Tests.Game.Player;

namespace Gloamvale.Tests.Game.Boot;

public sealed class CinematicTests
{
    [Fact]
    [MayLog("Nothing")]
    public void ACutSceneRunsInThePauseAndGivesEverythingBackAlsoWhenSoundsWereSwitchedOnMeanwhile()
    {
        using var game = new TestGame();
        CutScene cutScene = null!;
        SceneObject crate = null!;
        var walker = Walker.OnAFloor(game, scene =>
        {
            var film = scene.Add("Film");
            crate = scene.Add("Crate").Add(new CrossSceneSceneObject()).Object;
            cutScene = film.Add(new CutScene(film.Add(new Timeline(1)))
            {
                // No object is called Nothing. The missing one stands first in the list, so the
                // crate behind it is hidden only if the search goes on.
                PauseGame = true,
                ObjectsToHide = [new("Nothing"), new("Crate")],
                FinalPlayerOrientation = scene.Add("End", new Vector3(5, 0, 5)),
            });
        });
        var completions = 0;
        cutScene.CutSceneCompleteEvent += () => completions++;
        game.Get<SettingsHolder>().Sounds = false;

        cutScene.Play();
        // A second Play during the film must change nothing. The count of completions at the end
        // would otherwise be 2.
        cutScene.Play();
        Assert.Equal((false, false, 0f, 0f), State());
        // The film began with the sounds off. Putting back the volume found at its start would
        // leave 0, but after the switch it has to be 1.
        game.Get<SettingsHolder>().Sounds = true;
        game.Test.Run(1.2f);
        Assert.Equal((true, true, 1f, 1f), State());
        Assert.Equal(5, walker.Player.Object.Position.X, 0.01f);

        // Leaving the scene in the middle gives the volume back too, but is no completion, so the
        // count stays at 1.
        cutScene.Play();
        game.Load("Elsewhere");
        Assert.Equal((1, 1f), (completions, game.Runtime.Sounds.Volume));

        (bool, bool, float, float) State() =>
            (walker.Player.Object.IsActive, crate.IsActive, game.Runtime.Sounds.Volume, game.Runtime.Clock.TimeScale);
    }

    [Theory]
    [InlineData(true, "")]
    [InlineData(false, "FadeEffectView")]
    public void AMenuCinematicPutsBackTheWindowsEachTimeAndTheSoundAlsoWhenTheMenuIsLeft(bool skips, string borders)
    {
        using var game = new TestGame();
        MenuCinematic film = null!;
        game.LoadWithWindows(build: scene =>
        {
            var root = scene.Add("Film");
            var wrap = root.AddChild("Wrap").Add<Canvas>();
            film = root.Add(new MenuCinematic("Intro", root.Add(new Timeline(3)), Clipping.AddTo(root), wrap.Object)
            {
                SkipButton = wrap.AddButton("Skip", "Skip"),
                CloseWindowsOnStart = [WindowType.SimplePopupText, WindowType.ErrorPopup],
            });
            root.IsActive = false;
        });
        var completions = 0;
        film.OnCinematicComplete += () => completions++;
        game.Windows().OpenWindow(WindowType.ErrorPopup);

        // The second round shows that the window is remembered anew each time. After 2.2 seconds a
        // film of 3 still has its borders on top, and a skipped one has already taken them away.
        for (var time = 1; time <= 2; time++)
        {
            film.Play();
            game.Test.Run(1.2f);
            if (skips)
                game.Test.Click("Skip");
            game.Test.Run(1);
            Assert.Equal(borders, game.Windows().GetTopWindow()?.Type.ToString() ?? "");

            game.Test.Run(4);
            // Only the ErrorPopup was open before the film, so it alone returns, although the list
            // of windows to close names two.
            Assert.Equal((time, false, "ErrorPopup"), (completions, film.IsPlaying(), game.ShownWindows()));
        }

        film.Play();
        game.Test.Run(1);
        game.Load("Elsewhere");
        var buses = game.Runtime.Sounds;
        Assert.False(buses.Bus(AudioEventSystem.ThemesBus).Paused || buses.Bus(AudioEventSystem.SoundsBus).Muted);
    }
}
