using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Queue;
using static Gloamvale.Game.Quests.Writing.QuestScript;

namespace Gloamvale.Tests.Game.Quests;

public sealed class FilmTests
{
    [Theory]
    [InlineData("runs out", CinematicSource.QuestCustom, false)]
    [InlineData("runs out", CinematicSource.QuestIntro, true)]
    [InlineData("is skipped", CinematicSource.QuestCustom, false)]
    [InlineData("is skipped", CinematicSource.QuestCustom, true)]
    [InlineData("is skipped", CinematicSource.QuestFinal, false)]
    [InlineData("is skipped by mouse", CinematicSource.QuestCustom, false)]
    [InlineData("is skipped by pad", CinematicSource.QuestCustom, false)]
    [InlineData("is destroyed", CinematicSource.QuestCustom, true)]
    [InlineData("loses its scene", CinematicSource.QuestCustom, true)]
    public void AFilmGivesBackAllThatItTook(string ending, CinematicSource source, bool pauses)
    {
        using var stage = Showing(source, film => film.PausesGame = pauses);
        stage.Test.Run(2.5f);
        Assert.Equal($"{(pauses ? "pause " : "")}music sounds prompts safety player hud door ghost borders", Held(stage));

        if (ending == "is skipped by mouse")
            stage.Test.Click("Skip");
        else if (ending.StartsWith("is skipped"))
        {
            var key = ending == "is skipped by pad" ? Key.PadSouth : Key.Space;
            stage.Test.Press(key);
            stage.Test.Run(0.9f);
            Assert.NotEmpty(Held(stage));
            stage.Game.Runtime.Input.FeedKey(key, isDown: true);
            stage.Test.Run(0.8f);
        }
        else if (ending == "is destroyed")
            stage.Game.Runtime.Scenes.Active.GetAll<BaseCinematic>()[0].Object.Destroy();
        else if (ending == "loses its scene")
            stage.Reload();
        stage.Test.Run(ending == "runs out" ? 5 : 1.5f);

        Assert.Equal(("", "over"), (Held(stage), stage.TakeNotes()));
        Assert.False(stage.Game.Runtime.Scenes.Active.Find("Asleep")!.IsActive);
    }

    [Fact]
    public void AKeyThatIsHeldTooEarlyCountsAsSoonAsAFilmCanBeSkipped()
    {
        using var stage = Showing(CinematicSource.QuestCustom);
        stage.Test.Run(0.2f);
        stage.Game.Runtime.Input.FeedKey(Key.Space, isDown: true);
        stage.Test.Run(4.5f);
        Assert.Equal("over", stage.TakeNotes());
    }

    [Fact]
    public void EscapeAsksWhetherToLeaveAndTheFilmWaits()
    {
        using var stage = Showing(CinematicSource.QuestCustom);
        stage.Test.Run(0.8f);
        stage.Test.Press(Key.Escape);
        stage.Test.Run(9);
        Assert.Equal(("ExitAppPopup", ""), (stage.Game.Windows().GetTopWindow()?.Type.ToString(), stage.TakeNotes()));

        stage.Test.Click("Stay");
        stage.Test.Run(9);
        Assert.Equal("over", stage.TakeNotes());
    }

    [Fact]
    public void TheFinalFilmStaysBlackBelowLaterWindowsUntilItsSceneEnds()
    {
        using var stage = Showing(CinematicSource.QuestFinal);
        stage.Test.Run(7);
        Assert.Equal(("music sounds player hud door ghost borders", "over"), (Held(stage), stage.TakeNotes()));

        stage.Game.Windows().OpenWindow(WindowType.RateUs);
        stage.Test.Click("Later");
        stage.Reload();
        Assert.Empty(Held(stage));
    }

    [Fact]
    public void SkippingTheTutorialLeavesNoSilenceBehind()
    {
        using var stage = Showing(CinematicSource.QuestIntro, film => film.IsTutorial = true, TutorialCinematicConfig.Intro);
        stage.Game.Get<GlobalDataHolder>().Data.isTutorialActive = true;
        stage.Test.Run(3.5f);

        stage.Game.Runtime.Input.FeedKey(Key.T, isDown: true);
        stage.Test.Until(() => stage.Game.Runtime.Scenes.Active.Name == Scenes.LoadingScene);

        Assert.False(stage.Game.Get<GlobalDataHolder>().Data.isTutorialActive);
        Assert.False(stage.Game.Runtime.Sounds.Bus(AudioEventSystem.ThemesBus).Paused);
    }

    [Theory]
    [InlineData(0.02f)]
    [InlineData(0.3f)]
    public void ShotsFrameTheirActorsAtAnyFrameRate(float frame)
    {
        Actor ball = null!;
        using var stage = Showing(CinematicSource.QuestIntro, film =>
        {
            ball = film.Prop("Ball", "Door", _ => { });
            film.Shot(0.5f).From((0, 1, 0)).Move(ball, (9, 0, 0), seconds: 0.1f).At(0.15f).Put(ball, (1, 0, 1)).Move(ball, (0, 1, 8), 0.1f);
            film.Shot(3).From(ball.Up(0).Plus(-4, 0, 0)).LookingAt(ball).Lens(30).Say("GALLERY_FILM_LINE");
        });
        for (var time = 0f; time < 1.5f; time += frame)
            stage.Game.Runtime.Step(frame);

        var camera = stage.Game.Runtime.Drawing.MainCamera!;
        Assert.Equal((new Vector3(0, 1, 8), new Vector3(-4, 1, 8), 30), (ball.Object.Position, camera.Object.Position, camera.FieldOfView));
        Assert.Equal(1, camera.Object.Forward.X, 0.001f);
        Assert.Contains(stage.Test.Text("GALLERY_FILM_LINE"), stage.Test.Texts());
    }

    private static Stage Showing(CinematicSource source, Action<Film>? write = null, TutorialCinematicConfig? tutorial = null)
    {
        var stage = new Stage(
            (at, quest) => quest.Task(TaskId.Gallery_Task1).EndsWhen(Flag("go"))
                .Then(tutorial is { } config ? Play<Short>(config, source) : Play<Short>(source), at.Note("over"), Wait(99))
                .Leaves(Wait(99)),
            scene =>
            {
                new Short(write).AddTo(scene.Runtime.Content);
                scene.Add("Door", Vector3.UnitX);
                scene.Add("Ghost").IsActive = scene.Add("Asleep").IsActive = false;
            });
        stage.Set("go");
        return stage;
    }

    private static string Held(Stage stage)
    {
        var (game, scene) = (stage.Game, stage.Game.Runtime.Scenes.Active);
        (string Name, bool IsHeld)[] things =
        [
            ("pause", game.Runtime.Clock.TimeScale == 0),
            ("music", game.Runtime.Sounds.Bus(AudioEventSystem.ThemesBus).Paused),
            ("sounds", game.Runtime.Sounds.Bus(AudioEventSystem.SoundsBus).Muted),
            ("prompts", game.Get<PromptMessageWindowValidator>().IsLocked),
            ("safety", stage.Walker.State.HasState(PlayerState.IsPlayerInSafeZone)),
            ("player", !stage.Walker.Player.Object.IsActive),
            ("hud", !game.Get<IHudHandler>().IsHudActive),
            ("door", !scene.Find("Door")!.IsActive),
            ("ghost", scene.Find("Ghost")!.IsActive),
            ("borders", game.Windows().IsOpen(WindowType.FadeEffectView)),
        ];
        return string.Join(' ', things.Where(thing => thing.IsHeld).Select(thing => thing.Name));
    }

    private sealed class Short(Action<Film>? write) : CinematicScript
    {
        protected override void Write(Film film)
        {
            film.Hides("Door", "Asleep");
            film.Shows("Ghost");
            write?.Invoke(film);
            film.Shot(5).From("Door");
        }
    }
}
