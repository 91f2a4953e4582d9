using Gloamvale.Benchmarks.Saves;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Levels.Level1.MainRoad;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Catalogue;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Scripting;
using Gloamvale.Scripting.Conditions;
using Gloamvale.Scripting.Solving;

namespace Gloamvale.Benchmarks.Breaks;

/// <summary>One run of the game, from its start to its end or to where it is broken off.</summary>
internal sealed class Life : IDisposable
{
    private const float LongestWayOut = 10;
    private const float LongestPrelude = 30;
    private const string LoseTheCatch = "until window PopupReborn 15\nclick \"GiveUp\"\nwait 4";

    private readonly List<string> _errors = [];

    public Life(string folder, string records) => Player = new PatientPlayer(folder, records, heard: entry =>
    {
        if (entry.Kind is LogKind.Error or LogKind.Exception)
            _errors.Add(entry.Text);
    });

    public PatientPlayer Player { get; }

    public Runtime Runtime => Player.Runtime;

    /// <summary>All errors and exceptions in the log.</summary>
    public IReadOnlyList<string> Errors => _errors;

    private bool IsCaught => Runtime.Find<IPlayerStateReader>()?.HasState(PlayerState.IsCaught) == true;

    /// <summary>Whether the level's story has begun, and the player may move.</summary>
    public static bool IsInLevel(Runtime runtime) =>
        runtime.Find<QuestInitializeStatus>() is { IsInit: true } && ReadyCondition.Hindrance(runtime) is null;

    /// <summary>Lets the neighbour catch the player, who declines the second chance. False when he can't be caught now.</summary>
    public bool TryLoseACatch()
    {
        if (IsCaught || Runtime.Find<NpcLevelSpawner>()?.Neighbor is not { Object.IsActiveInHierarchy: true } neighbor)
            return false;

        neighbor.SetTarget(Runtime.Need<PlayerControllerNew>());
        neighbor.CatchPlayer();
        Player.Play(Runtime.FramesFor(0.1f));
        return IsCaught && Player.Play(LoseTheCatch);
    }

    public void GoToMenu()
    {
        var level = Runtime.Scenes.Active;
        Runtime.Need<SceneController>().LoadMainMenu();
        Player.Play(Player.Solver.Wait(LongestWayOut).Cast<object?>().TakeWhile(_ => Runtime.Scenes.Active == level));
    }

    /// <summary>Goes from the menu into the level, as a player does who only presses "Continue".</summary>
    /// <returns>Where the level fails to say how the story goes on.</returns>
    public IEnumerable<string> Continue(bool isAtAnErrand)
    {
        Player.Play(new Walkthrough(Player.Solver).ToTheEnd().Cast<object?>().TakeWhile(_ => !IsInLevel(Runtime)));
        Player.Play(Player.Solver.Settle());
        if (Runtime.Need<QuestStatusHolder>().IsStoryOver)
            yield break;

        var story = Runtime.Need<QuestViewDataBase>().GetAll()
            .Where(quest => quest.npcType == NpcType.Neighbor || quest.id == MarysTrail.Number)
            .SelectMany(quest => quest.taskViewInfo).Select(task => task.id).ToHashSet();

        // Rewards that have not been shown yet and a film come before the next task.
        for (var end = Runtime.Clock.RealTime + LongestPrelude; Runtime.Clock.RealTime < end && !(IsInJournal() && IsOnHud());)
            Player.Play(Player.Solver.Wait(1).Then(() => Player.Solver.Settle()));
        if (!IsInJournal())
            yield return $"In {Runtime.Scenes.Active.Name} the journal doesn't say how the story goes on";
        if (!IsOnHud())
            yield return $"In {Runtime.Scenes.Active.Name} the HUD names {Runtime.Need<TaskNews>().Current.id}";

        bool IsInJournal() => Runtime.ActiveTasks().Exists(story.Contains);
        bool IsOnHud() => isAtAnErrand || story.Contains(Runtime.Need<TaskNews>().Current.id);
    }

    public void Dispose() => Player.Dispose();
}
