using Gloamvale.Game.Minigames.Jumping;
using Gloamvale.Game.Minigames.Lever;
using Gloamvale.Game.Minigames.Pipes;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Scripting.Piloting;
using Gloamvale.Scripting.Solving;

namespace Gloamvale.Scripting.Minigames;

/// <summary>About five presses a second, as anybody manages, and none while the lamps are red.</summary>
public sealed class LeverPlayer : IMinigamePlayer
{
    public bool IsRunning(Runtime runtime) => runtime.Find<MinigameLeverDataHolder>() is { IsRunning: true };

    public IEnumerable Play(Solver player) =>
        player.Runtime.Need<MinigameLeverDataHolder>().IsLeverSafe ? player.Press(Key.Space, 0.06f) : player.Wait(0.1f);
}

/// <summary>Clicks the first piece that doesn't lie as the board was written down.</summary>
public sealed class WiresPlayer : IMinigamePlayer
{
    public bool IsRunning(Runtime runtime) =>
        runtime.Find<IWindowHandler>() is { } windows
        && (windows.IsOpen(WindowType.MiniGameWiresAgatha) || windows.IsOpen(WindowType.MiniGameWiresPeter));

    public IEnumerable Play(Solver player)
    {
        var wrong = player.Runtime.Need<IWindowHandler>().GetTopWindow()?.View is IWiresView view
            ? view.GridRoot.Object.GetAllInChildren<MinigamePipesCellView>()
                .Find(cell => !cell.IsLockedRotation && cell.Pipe is { } pipe && pipe.Openings != pipe.Kind.Openings)
            : null;
        if (wrong is null)
            return player.Wait(0.1f);

        player.Runtime.Input.FeedPointer(wrong.Button.ScreenRect.Center);
        return player.Press(Key.MouseLeft);
    }
}

/// <summary>Takes one foothold after the other, with a breath before each jump.</summary>
public sealed class JumpingPlayer : IMinigamePlayer
{
    private const float LongestLeg = 4;

    public bool IsRunning(Runtime runtime) =>
        AttemptIn(runtime) is not null && !runtime.Need<IWindowHandler>().HasModalWindows();

    public IEnumerable Play(Solver player) =>
        AttemptIn(player.Runtime) is { IsRunning: true, Pathway: { } pathway }
            ? player.Move(pilot => Leap(pilot, pathway))
            : player.Wait(0.1f);

    private static JumpingPuzzleController? AttemptIn(Runtime runtime) =>
        runtime.Find<IWindowHandler>()?.IsOpen(WindowType.HudTimerBar) == true
            ? runtime.Scenes.Active.FindActive(nameof(JumpingPuzzleController))?.Get<JumpingPuzzleController>()
            : null;

    private static IEnumerable Leap(Pilot pilot, JumpingPuzzlePathway pathway)
    {
        var (controls, clock) = (pilot.Controls, pilot.Runtime.Clock);
        var here = pathway.Footholds[pathway.Reached];
        var next = pathway.Footholds[Math.Min(pathway.Reached + 1, pathway.Footholds.Count - 1)];
        return Head(here.Exit, () => Off(here.Exit) < 0.15f)
            .Then(() => pilot.Runtime.FramesFor(0.3f))
            .Then(() => Head(next.Entry, () => Off(here.Exit) > here.HalfWidth - 0.1f, halts: false))
            .Then(() => ScriptFrames.Once(() => controls.Tap(Key.Space)))
            .Then(() => Head(next.Entry, () => Off(next.Entry) < 0.15f))
            .Then(() => pilot.Runtime.FramesFor(0.4f));

        float Off(Vector3 point) => (point - controls.Feet).Flat().Length();

        IEnumerable Head(Vector3 point, Func<bool> isThere, bool halts = true)
        {
            for (var end = clock.Time + LongestLeg; !isThere() && clock.Time < end && controls.Feet.Y > here.Exit.Y - 2;)
            {
                controls.Head(point - controls.Feet);
                yield return null;
            }

            if (halts)
                controls.Halt();
        }
    }
}
