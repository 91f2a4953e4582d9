using System.Collections;
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Quests;
using Gloamvale.Scripting.Solving;
using Xunit.Abstractions;
using TaskStatus = Gloamvale.Game.Quests.TaskStatus;

namespace Gloamvale.Tests.Game.Quests;

/// <summary>Tests in which the test player goes through the first level, over as many starts of the game as they like.</summary>
public abstract class TownStory(ITestOutputHelper output) : IDisposable
{
    private const int FramesBeforeTheCatch = 150;

    private readonly TempFolder _folder = new();
    private BaseCinematic? _film;

    protected TestGame Game { get; private set; } = null!;

    protected Solver Player { get; private set; } = null!;

    /// <summary>The names of the films that were shown.</summary>
    protected List<string> Shown { get; } = [];

    protected ITestOutputHelper Output => output;

    public virtual void Dispose()
    {
        Game?.Dispose();
        _folder.Dispose();
    }

    /// <summary>Ends the game that is running, and goes on from its saves.</summary>
    protected void Start(DifficultyMode mode, bool mayHaveTutorial = true)
    {
        Game?.Test.Step(3);
        Game?.Dispose();
        Game = new TestGame(_folder.Path);
        output.FollowTestPlayer(Game.Runtime);
        Game.Get<GlobalDataHolder>().Data.isTutorialActive &= mayHaveTutorial;
        Game.Get<DifficultyDataHolder>().SetDifficultyLevel(mode);
        Game.Get<GameProgressCtrl>().ContinueLevel(Scenes.Level1);
        Player = new Solver(Game.Runtime);
    }

    protected void Play(IEnumerable frames)
    {
        foreach (var _ in frames)
        {
            Game.Test.Step();
            if (Game.Runtime.Clock.Frame % 100 == 0 && Game.Runtime.Scenes.Active.GetAll<BaseCinematic>() is [var film] && film != _film)
                Shown.Add(Path.GetFileName((_film = film).Object.Name));
        }
    }

    /// <summary>Lets the player be caught soon after the task has begun, so that the level begins anew.</summary>
    protected void LoseACatchDuring(TaskId task)
    {
        Play(Player.Solve(task).Cast<object?>().TakeWhile(_ => Game.Runtime.StatusOf(task) < TaskStatus.Active));
        Play(Player.Solve(task).Cast<object?>().Take(FramesBeforeTheCatch));
        if (Game.Runtime.StatusOf(task) == TaskStatus.Complete)
            return;

        Game.Runtime.Input.FeedKey(Key.W, isDown: false);
        Play(Player.Settle());
        var level = Game.Runtime.Scenes.Active;
        Game.Get<RebornHandler>().RestartLevel();
        Play(Player.Settle(() => Game.Runtime.Scenes.Active != level && Game.Get<QuestInitializeStatus>().IsInit));
    }
}
