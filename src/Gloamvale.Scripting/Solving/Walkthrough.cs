/*
 * Drives the solver through menus and levels until the final window is open. ToTheEnd looks at the
 * scene on each pass and runs either ThroughTheMenu or Visit, which settles the level and then
 * plays the goal that ThroughTheLevel picks. A visit is cut off once the scene is neither its
 * level nor the loading scene, and the next pass goes on from there. A failed goal ends the whole
 * run with an error that tells place and tasks, but a failed exit is only logged.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Ui.Framework.Windows;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Scripting.Solving;

/// <summary>Plays from whatever is on the screen, the first start or any saved game, to the window that ends the story.</summary>
public sealed class Walkthrough(Solver player)
{
    private const float LongestMenu = 120;
    private const int MostVisits = 30;

    /// <summary>The way into the story: the saved one if there is one. What comes first here lies on top.</summary>
    private static readonly string[] MenuButtons =
        ["CancelPayment", "Accept", "LOADING_CONTINUE", "Continue", "DIFFICULTY_SAVED", "Play", "PlayNew"];

    /// <summary>
    /// The last task of a side quest, which is done before the town's main quest. In the hardest mode its keys may lie behind that.
    /// </summary>
    public TaskId Errand { get; init; }

    private Runtime Runtime => player.Runtime;

    private string Scene => Runtime.Scenes.Active.Name;

    private IWindowHandler Windows => Runtime.Need<IWindowHandler>();

    private bool IsFinished => Windows.IsOpen(WindowType.PopupFinishGame);

    /// <summary>
    /// Falls back to the zero point without a player, so that the error text in Visit can still be
    /// built.
    /// </summary>
    private Vector3 Feet => Runtime.Find<PlayerControllerNew>()?.Object.Position ?? default;

    private bool IsInLevel => Scene is Scenes.Level1 or Scenes.Level1Minecraft or Scenes.Level2 or Scenes.Level3;

    public IEnumerable ToTheEnd()
    {
        for (var visits = 0; !IsFinished; visits++)
        {
            // Menus and repeated visits to one level count too: passes 0 to 29 are played, and the
            // next one throws.
            if (visits == MostVisits)
                throw new ScriptException($"he goes round in circles, now in {Scene}");
            foreach (var frame in IsInLevel ? Visit(Scene) : ThroughTheMenu())
                yield return frame;
        }
    }

    // Loading the level anew might help, but a player must never need that.
    private IEnumerable Visit(string level) => player.Attempt(
        player.Settle().Then(ThroughTheLevel).Cast<object?>()
            .TakeWhile(_ => !IsFinished && (Scene == level || Scene == Scenes.LoadingScene)),
        reason => throw new ScriptException(
            $"{reason} (at {Feet:F1}, under {Windows.GetTopWindow()?.Type}, with {string.Join(", ", Runtime.ActiveTasks())})"));

    private IEnumerable ThroughTheMenu()
    {
        for (var end = Runtime.Clock.RealTime + LongestMenu; !IsInLevel;)
        {
            if (Runtime.Clock.RealTime > end)
                throw new ScriptException($"he finds no way out of {Scene}, under {Windows.GetTopWindow()?.Type}");
            // The order of the names decides, not the screen: with both Continue and Play
            // clickable, Continue is pressed.
            var button = MenuButtons.Select(Runtime.Interface.ClickPoint).FirstOrDefault(point => point is not null);
            var move = button is { } point ? player.Click(point) : Windows.HasModalWindows() ? player.Dismiss() : player.Wait(0);
            foreach (var frame in move.Then(() => player.Wait(1)))
                yield return frame;
        }
    }

    /// <summary>
    /// The first arm that fits wins, and each visit plays one goal. When the errand is complete,
    /// its arm no longer fits, so the next visit to Level1 takes the town's main quest.
    /// </summary>
    private IEnumerable ThroughTheLevel() => Scene switch
    {
        Scenes.Level1 or Scenes.Level1Minecraft when Runtime.Need<GlobalDataHolder>().Data.isTutorialActive =>
            AboveGround(Tutorial_Quest1_Task14),
        Scenes.Level1 when Errand != Default && Runtime.StatusOf(Errand) != Game.Quests.TaskStatus.Complete
            && Runtime.Need<DifficultyDataHolder>().GetCurrentDifficultyMode != DifficultyMode.Insane => AboveGround(Errand),
        Scenes.Level1 or Scenes.Level1Minecraft =>
            Finish(Neighbor_Quest1_Task11).Then(() => Leave(new TownWays(player).Surface(), player.Use("Vis_Door_Iron"))),
        Scenes.Level2 => Finish(Neighbor_Quest2_Task18).Then(() => Leave(player.GoTo("Zone_Sill"))),
        Scenes.Level3 => Finish(Neighbor_Quest3_Task5),
        _ => player.Wait(0),
    };

    private IEnumerable AboveGround(TaskId last) => new TownWays(player).Surface().Then(() => Finish(last));

    /// <summary>
    /// Solve ends at once for a completed task, so a repeated visit soon gets to the exit again.
    /// The wait gives a talk or film time to begin before Settle looks for one.
    /// </summary>
    private IEnumerable Finish(TaskId last) => player.Solve(last).Then(() => player.Wait(3)).Then(() => player.Settle());

    /// <summary>
    /// A failure here leaves the scene as it is, so ToTheEnd visits the level again and retries the
    /// exit.
    /// </summary>
    private IEnumerable Leave(params IEnumerable[] moves) => player.Attempt(
        moves.Append(player.Wait(5)).SelectMany(move => move.Cast<object?>()),
        reason => Runtime.Log.Info($"The test player could not leave {Scene}: {reason}"));
}

/// <summary><c>finish</c></summary>
public sealed class FinishCommand : IScriptCommand
{
    public string Name => "finish";

    /// <summary>
    /// Errand stays at Default here, so the side quest gets no visit of its own.
    /// </summary>
    public IEnumerable Begin(ScriptLine line, Runtime runtime) => new Walkthrough(new Solver(runtime)).ToTheEnd();
}
