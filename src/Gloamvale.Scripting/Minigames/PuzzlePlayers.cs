/*
 * Plays the lever, wires and jumping games. In all three, Play picks one short action from the
 * present state, a press, a step of the focus, a leap or a wait, and is begun again when its
 * frames end. Progress is therefore read from the game and not kept here.
 */
using Gloamvale.Game.Minigames.Jumping;
using Gloamvale.Game.Minigames.Lever;
using Gloamvale.Game.Minigames.Pipes;
using Gloamvale.Game.Player;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Scripting.Piloting;

namespace Gloamvale.Scripting.Minigames;

/// <summary>About five presses a second, as anybody manages, and none while the lamps are red.</summary>
public sealed class LeverPlayer : IMinigamePlayer
{
    public bool IsRunning(Runtime runtime) => runtime.Find<MinigameLeverDataHolder>() is { IsRunning: true };

    public IEnumerable Play(Hands hands) =>
        hands.Runtime.Need<MinigameLeverDataHolder>().IsLeverSafe
            ? hands.Press(Key.Space, Key.PadSouth, 0.06f)
            : hands.Wait(0.1f);
}

/// <summary>Turns the first piece that doesn't lie as the board was written down.</summary>
public sealed class WiresPlayer : IMinigamePlayer
{
    public bool IsRunning(Runtime runtime) =>
        runtime.Find<IWindowHandler>() is { } windows
        && (windows.IsOpen(WindowType.MiniGameWiresAgatha) || windows.IsOpen(WindowType.MiniGameWiresPeter));

    public IEnumerable Play(Hands hands)
    {
        // Null when the top window is no wires view or no unlocked piece is wrong; both lead to a
        // short wait.
        var wrong = hands.Runtime.Need<IWindowHandler>().GetTopWindow()?.View is IWiresView view
            ? view.GridRoot.Object.GetAllInChildren<MinigamePipesCellView>()
                .Find(cell => !cell.IsLockedRotation && cell.Pipe is { } pipe && pipe.Openings != pipe.Kind.Openings)
            : null;
        if (wrong is null)
            return hands.Wait(0.1f);

        // On the pad the focus moves by one step for each call, and the piece is pressed in a
        // later call, once it has the focus.
        if (hands.HoldPad && hands.Runtime.Interface.Focused != wrong.Button)
            return hands.Runtime.FramesOfPress(StepTowards(wrong.Button));
        if (!hands.HoldPad)
            hands.Runtime.Input.FeedPointer(wrong.Button.ScreenRect.Center);
        return hands.Press(Key.MouseLeft, Key.PadSouth);
    }

    // The focus jumps over empty cells, and from the close button it goes only down, so the straight way may never lead to the piece.
    private static Key StepTowards(Element piece)
    {
        // With nothing focused, the way is measured from the corner at zero.
        var way = piece.ScreenRect.Center - (piece.Runtime.Interface.Focused?.ScreenRect.Center ?? default);
        // The random shift varies the direction from call to call, which gets the focus out of a
        // path that would repeat without end.
        way += piece.Runtime.Random.InsideUnitCircle() * piece.ScreenRect.Size * 2;
        // Chooses sideways in proportion to the share of X. For a way of (30, 10) the test is 30 >
        // r * 40, true for r below 0.75, so about three times in four.
        if (MathF.Abs(way.X) > piece.Runtime.Random.NextSingle() * (MathF.Abs(way.X) + MathF.Abs(way.Y)))
            return way.X < 0 ? Key.PadLeft : Key.PadRight;
        return way.Y < 0 ? Key.PadUp : Key.PadDown;
    }
}

/// <summary>Takes one foothold after the other, with a breath before each jump.</summary>
public sealed class JumpingPlayer : IMinigamePlayer
{
    /// <summary>
    /// Seconds after which a walk is given up, so that a blocked player doesn't push on for ever.
    /// </summary>
    private const float LongestLeg = 4;

    public bool IsRunning(Runtime runtime) =>
        AttemptIn(runtime) is not null && !runtime.Need<IWindowHandler>().HasModalWindows();

    public IEnumerable Play(Hands hands) =>
        AttemptIn(hands.Runtime) is { IsRunning: true, Pathway: { } pathway }
            ? Leap(hands, pathway)
            : hands.Wait(0.1f);

    private static JumpingPuzzleController? AttemptIn(Runtime runtime) =>
        runtime.Find<IWindowHandler>()?.IsOpen(WindowType.HudTimerBar) == true
            ? runtime.Scenes.Active.FindActive(nameof(JumpingPuzzleController))?.Get<JumpingPuzzleController>()
            : null;

    /// <summary>
    /// One leap: to the end of this foothold, a breath, a run towards the next, the jump, and the
    /// landing. Both footholds are fixed at the start, and Reached is read again at the next call.
    /// </summary>
    private static IEnumerable Leap(Hands hands, JumpingPuzzlePathway pathway)
    {
        var (controls, clock) = (Pilot.Of(hands.Runtime).Controls, hands.Runtime.Clock);
        var here = pathway.Footholds[pathway.Reached];
        // On the last foothold the next one is the same, so the index stays in range.
        var next = pathway.Footholds[Math.Min(pathway.Reached + 1, pathway.Footholds.Count - 1)];
        // The run before the jump doesn't halt, so the player takes off at a walk. With a half
        // width of 0.5 he jumps once he is more than 0.4 from the exit point.
        return Head(here.Exit, () => Off(here.Exit) < 0.15f)
            .Then(() => hands.Wait(0.3f))
            .Then(() => Head(next.Entry, () => Off(here.Exit) > here.HalfWidth - 0.1f, halts: false))
            .Then(() => ScriptFrames.Once(() => controls.Tap(hands.HoldPad ? Key.PadSouth : Key.Space)))
            .Then(() => Head(next.Entry, () => Off(next.Entry) < 0.15f))
            .Then(() => hands.Wait(0.4f));

        float Off(Vector3 point) => (point - controls.Feet).Flat().Length();

        IEnumerable Head(Vector3 point, Func<bool> isThere, bool halts = true)
        {
            // Ends on arrival, when time is up, or after a fall of 2 below the exit: from a height
            // of 5, at 3. The steps that follow run in all three cases.
            for (var end = clock.Time + LongestLeg; !isThere() && clock.Time < end && controls.Feet.Y > here.Exit.Y - 2;)
            {
                Walk(point - controls.Feet);
                yield return Clock.FixedStep;
            }

            if (halts)
                Walk(default);
        }

        // The stick moves the player any way without a turn.
        void Walk(Vector3 way)
        {
            // The stick needs the way in the body's own axes, while the keys turn the view and
            // walk forward. A zero way centres the stick or releases the key.
            var body = hands.Runtime.Need<PlayerControllerNew>().Object;
            if (hands.HoldPad)
                hands.Push(new Vector2(Vector3.Dot(way, body.Right), Vector3.Dot(way, body.Forward)));
            else if (way == default)
                controls.Halt();
            else
                controls.Head(way);
        }
    }
}
