/*
 * Turns random numbers into one move at a time: a name for the log and a sequence of frames.
 * Nothing happens until the caller walks through the sequence and steps the runtime for each
 * element. Next draws a key, a control and a point first and then the kind of move, which uses
 * those it needs. Some moves leave a state behind, such as a held key or tilted sticks, which goes
 * on into the following moves. SoberUp clears these states and has to be called before anyone else
 * plays on.
 */
using System.Collections;
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Scripting;

namespace Gloamvale.Benchmarks.Monkey;

/// <summary>Random keys, clicks and mishaps for any screen.</summary>
public sealed class ClumsyHands(Runtime runtime, Random random)
{
    /// <summary>
    /// Each entry has the same chance, so a key that is listed twice, as Escape is, comes up twice
    /// as often: 2 in 41.
    /// </summary>
    private static readonly Key[] Keys =
    [
        Key.Return, Key.Escape, Key.Escape, Key.Space, Key.Tab, Key.Up, Key.Down, Key.Left, Key.Right, Key.W, Key.A, Key.S, Key.D,
        Key.C, Key.E, Key.R, Key.Q, Key.V, Key.N, Key.H, Key.T, Key.B, Key.J, Key.LeftShift, Key.MouseLeft, Key.MouseRight,
        Key.Digit1, Key.Digit2, Key.Digit3, Key.Digit4, Key.O,
        Key.PadSouth, Key.PadEast, Key.PadWest, Key.PadNorth, Key.PadStart, Key.PadBack, Key.PadUp, Key.PadDown, Key.PadLeft, Key.PadRight,
    ];

    private InputState Input => runtime.Input;

    private InternetCheckerController Internet => runtime.Need<InternetCheckerController>();

    /// <summary>A random move, with its name and its frames.</summary>
    public (string What, IEnumerable Frames) Next()
    {
        var key = Keys[random.Next(Keys.Length)];
        // The point is fixed here, so a click goes to where the control was when the move was
        // drawn, even if it has moved since.
        var (name, aim) = AnyControl();
        var anywhere = random.Next(2) == 0 ? AnyPixel() : AnyControl().Point;
        // The bounds add up, so each kind's chance is the distance from the bound before: 25 falls
        // under 27 and gives a double press, which has 5 %.
        return random.Next(100) switch
        {
            < 22 => ($"presses {key}", runtime.FramesOfPress(key)),
            < 27 => ($"presses {key} twice", Twice(() => runtime.FramesOfPress(key))),
            < 32 => ($"holds {key}", ScriptFrames.Once(() => Input.FeedKey(key, isDown: true))),
            < 38 => ("lets go", ScriptFrames.Once(Input.ReleaseAll)),
            < 66 => ($"clicks {name}", Click(aim)),
            < 74 => ($"clicks {name} twice", Twice(() => Click(aim))),
            < 77 => ($"clicks {anywhere}", Click(anywhere)),
            < 85 => ($"drags {name} to {anywhere}", Drag(aim, anywhere)),
            < 88 => ("moves the sticks", ScriptFrames.Once(() => Input.FeedSticks(AnyWay(), AnyWay()))),
            < 93 => ("moves the mouse", ScriptFrames.Once(() => Input.FeedMovement(AnyWay() * 400))),
            < 95 => ("leaves the window", ForAWhile(isAway => runtime.SetFocus(!isAway))),
            < 96 => ("pulls the cable", ScriptFrames.Once(() => Internet.PretendOffline = random.Next(4) == 0)),
            _ => ("waits", runtime.FramesFor(2)),
        };
    }

    /// <summary>
    /// Undoes what moves can leave behind. ForAWhile gives the focus back by itself, but only if
    /// its frames are played to the end.
    /// </summary>
    public void SoberUp()
    {
        Input.ReleaseAll();
        Input.FeedSticks(Vector2.Zero, Vector2.Zero);
        runtime.SetFocus(true);
        Internet.PretendOffline = false;
        runtime.Need<IWindowHandler>().CloseWindow(WindowType.NoInternetRestriction);
    }

    private IEnumerable Click(Vector2 point) =>
        ScriptFrames.Once(() => Input.FeedPointer(point)).Then(() => runtime.FramesOfPress(Key.MouseLeft));

    private IEnumerable Drag(Vector2 from, Vector2 to) => ScriptFrames.Once(() => Input.FeedPointer(from))
        .Then(() => ScriptFrames.Once(() => Input.FeedKey(Key.MouseLeft, isDown: true)))
        .Then(() => ScriptFrames.Once(() => Input.FeedPointer(to)))
        .Then(() => ScriptFrames.Once(() => Input.FeedKey(Key.MouseLeft, isDown: false)));

    /// <summary>
    /// Takes a function and not a sequence, because each of the two passes needs frames of its own.
    /// </summary>
    private IEnumerable Twice(Func<IEnumerable> act) => act().Then(() => runtime.FramesFor(random.NextSingle() / 4)).Then(act);

    private IEnumerable ForAWhile(Action<bool> set) => ScriptFrames.Once(() => set(true))
        .Then(() => runtime.FramesFor(random.NextSingle())).Then(() => ScriptFrames.Once(() => set(false)));

    /// <summary>Mostly a control that nothing covers. Clicks on covered ones would hardly ever lead on to further windows.</summary>
    private (string Name, Vector2 Point) AnyControl()
    {
        // Distinct keeps a control that is found under two canvases from getting a double chance.
        var controls = runtime.Interface.Canvases.SelectMany(canvas => canvas.Object.GetAllInChildren<Control>()).Distinct().ToList();
        // Four draws in five drop the controls whose centre shows something else or nothing at
        // all; a null from ObjectAt counts as covered.
        if (random.Next(5) > 0)
            controls.RemoveAll(control => runtime.Interface.ObjectAt(control.ScreenRect.Center)?.IsWithin(control.Object) != true);
        // The pattern always matches and only names the chosen control. With an empty list it
        // isn't reached, so nothing is indexed.
        return controls.Count > 0 && controls[random.Next(controls.Count)] is var chosen
            ? (chosen.Object.Name, chosen.ScreenRect.Center)
            : ("nothing", AnyPixel());
    }

    private Vector2 AnyPixel() => new Vector2(random.NextSingle(), random.NextSingle()) * runtime.Interface.ScreenSize;

    /// <summary>
    /// Maps each axis from 0..1 to -1..1, so 0.75 becomes 0.5.
    /// </summary>
    private Vector2 AnyWay() => new Vector2(random.NextSingle(), random.NextSingle()) * 2 - Vector2.One;
}
