/*
 * Turns input that is polled once a frame into calls to subscribers. Seven lists keep pairs of a
 * source (button name, key or axis) and an action. Tick walks them in a fixed order: buttons held,
 * pressed and released, then keys likewise, then axes. The axis values come from the functions
 * that DesktopControls binds under the same names, so these are zero, and their listeners silent,
 * while the game isn't being played.
 */
namespace Gloamvale.Game.Core.Input;

/// <summary>Calls those who listen to a virtual button, a key or an axis. They may come and go during their call.</summary>
public sealed class InputManagerBase(InputState input, Log log) : ITickable
{
    /// <summary>
    /// Indexed by InputManagerAxis, so the order must match its numbers: HorizontalLook is 2 and
    /// finds "Horizontal_M".
    /// </summary>
    private static readonly string[] AxisNames = [Axes.Horizontal, Axes.Vertical, Axes.HorizontalLook, Axes.VerticalLook];

    private readonly Listeners<string, Action> _buttonsHeld = new();
    private readonly Listeners<string, Action> _buttonsDown = new();
    private readonly Listeners<string, Action> _buttonsUp = new();
    private readonly Listeners<Key, Action> _keysHeld = new();
    private readonly Listeners<Key, Action> _keysDown = new();
    private readonly Listeners<Key, Action> _keysUp = new();
    private readonly Listeners<InputManagerAxis, Action<float>> _axes = new();

    public void SubscribeBtn(string button, Action action) => _buttonsHeld.Add(button, action);
    public void SubscribeBtnDown(string button, Action action) => _buttonsDown.Add(button, action);
    public void SubscribeBtnUp(string button, Action action) => _buttonsUp.Add(button, action);
    public void SubscribeBtn(Key key, Action action) => _keysHeld.Add(key, action);
    public void SubscribeBtnDown(Key key, Action action) => _keysDown.Add(key, action);
    public void SubscribeBtnUp(Key key, Action action) => _keysUp.Add(key, action);

    /// <summary>Called in every frame in which the axis is not at rest.</summary>
    public void SubscribeAxis(InputManagerAxis axis, Action<float> action) => _axes.Add(axis, action);

    /// <summary>
    /// Removal needs an action equal to the subscribed one, with the same method and target. A
    /// lambda written out again is generally another delegate and leaves the first subscribed, so
    /// keep the one that was passed in.
    /// </summary>
    public void UnSubscribeBtn(string button, Action action) => _buttonsHeld.Remove(button, action);
    public void UnSubscribeBtnDown(string button, Action action) => _buttonsDown.Remove(button, action);
    public void UnSubscribeBtnUp(string button, Action action) => _buttonsUp.Remove(button, action);
    public void UnSubscribeBtn(Key key, Action action) => _keysHeld.Remove(key, action);
    public void UnSubscribeBtnDown(Key key, Action action) => _keysDown.Remove(key, action);
    public void UnSubscribeBtnUp(Key key, Action action) => _keysUp.Remove(key, action);
    public void UnSubscribeAxis(InputManagerAxis axis, Action<float> action) => _axes.Remove(axis, action);

    public void Tick()
    {
        Poll(_buttonsHeld, static (input, button) => input.Actions.IsHeld(button));
        Poll(_buttonsDown, static (input, button) => input.Actions.WasPressed(button));
        Poll(_buttonsUp, static (input, button) => input.Actions.WasReleased(button));
        Poll(_keysHeld, static (input, key) => input.IsHeld(key));
        Poll(_keysDown, static (input, key) => input.WasPressed(key));
        Poll(_keysUp, static (input, key) => input.WasReleased(key));
        foreach (var (axis, action) in _axes.All)
        {
            // Only exactly 0 counts as rest: a tilt of 0.01 is still reported. The axis is read
            // again for each listener.
            if (input.Actions.Axis(AxisNames[(int)axis]) is not 0 and var value)
                log.Raise(action, value);
        }
    }

    /// <summary>
    /// The input is handed to the test as an argument, which lets the lambdas in Tick be static and
    /// capture nothing, so polling creates no closures.
    /// </summary>
    private void Poll<TSource>(Listeners<TSource, Action> listeners, Func<InputState, TSource, bool> applies)
    {
        // All is read once, at the start. An action removed during this walk is still called if
        // its turn is yet to come, and one added to this list waits for the next Tick.
        foreach (var (source, action) in listeners.All)
        {
            if (applies(input, source))
                log.Raise(action);
        }
    }

    // Every change makes a new array, so a walk sees the listeners as they were when it began and allocates nothing.
    private sealed class Listeners<TSource, TAction>
    {
        public (TSource, TAction)[] All { get; private set; } = [];

        /// <summary>
        /// Duplicates are kept: an action added twice for one source is called twice a frame and
        /// must be removed twice.
        /// </summary>
        public void Add(TSource source, TAction action) => All = [.. All, (source, action)];

        public void Remove(TSource source, TAction action)
        {
            // Takes out the first equal pair only; without a match nothing changes. With three
            // entries and index 1, the new array joins entry 0 and entry 2.
            if (Array.IndexOf(All, (source, action)) is >= 0 and var index)
                All = [.. All[..index], .. All[(index + 1)..]];
        }
    }
}
