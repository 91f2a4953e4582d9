using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Pointing;
using Gloamvale.Engine.Interface.Typography;

namespace Gloamvale.Engine.Interface;

/// <summary>
/// All canvases of a run. At the end of a frame it lays them out; at the start of the next it hands the input to what
/// the player saw. None of this needs a window.
/// </summary>
public sealed class InterfaceSystem : IDisposable
{
    private static readonly Key[] CancelKeys = [Key.Escape, Key.PadEast, Key.PadStart];

    private readonly Runtime _runtime;
    private readonly List<Canvas> _canvases = [];
    private readonly PointerRouter _pointer;
    private readonly RestingPointer _resting;
    private readonly KeyPresses _keys;
    private IDismissable? _dismissable;
    private bool _isScreenStale;

    internal InterfaceSystem(Runtime runtime)
    {
        _runtime = runtime;
        _pointer = new PointerRouter(runtime.Input);
        _resting = new RestingPointer(runtime.Input, runtime.Clock);
        _keys = new KeyPresses(runtime.Input, this);
        World = new WorldPointer(runtime);
        Keyed = Screen;
        Focus = new FocusNavigator(runtime.Input, runtime.Clock, this, _keys);
        runtime.Texts.LanguageChanged += () => Fonts.Language = runtime.Texts.Language.Code;
    }

    public FontSet Fonts { get; } = new();

    public WorldPointer World { get; }

    public Vector2 ScreenSize => _runtime.Desktop.ScreenSize;

    /// <summary>The canvases that are shown, in the order in which they appeared.</summary>
    public ReadOnlyList<Canvas> Canvases => new(_canvases);

    /// <summary>A caught pointer counts as the middle of the picture.</summary>
    public Vector2 PointerPosition => _runtime.Input.IsPointerCaught ? ScreenSize / 2 : _runtime.Input.PointerPosition;

    /// <summary>The control that keyboard and pad work on.</summary>
    public Control? Focused
    {
        get => Focus.Current;
        set => Focus.Set(value);
    }

    /// <summary>From its press to its release: this Escape closed a list or a board, or pressed a button, and means no more.</summary>
    public bool TookCancelKey { get; private set; }

    /// <summary>What the player looks at: it lies under the pointer or, with keys and pad, has the focus.</summary>
    public Element? PointedAt => _runtime.Input.LastDevice == InputDevice.Mouse ? ElementAt(PointerPosition) : Focused;

    internal PlacementList Screen { get; } = new();

    /// <summary>What keys and pad work on: the screen, unless the only canvas that needs the pointer stands in the world.</summary>
    internal PlacementList Keyed { get; private set; }

    internal FocusNavigator Focus { get; }

    internal IDismissable? Dismissable
    {
        set
        {
            if (_dismissable != value)
                _dismissable?.Dismiss();
            _dismissable = value;
        }
    }

    /// <summary>The topmost element that stops the pointer at a pixel.</summary>
    public Element? ElementAt(Vector2 pixel) => Screen.ElementAt(pixel);

    /// <summary>What the pointer would be over at a pixel: on the screen, on a canvas in the world, or among the colliders.</summary>
    public SceneObject? ObjectAt(Vector2 pixel) => ElementAt(pixel)?.Object ?? World.ObjectAt(pixel);

    /// <summary>For a button that appears while the player already holds its key.</summary>
    public void PressWithHeldKeys(Button button) => _keys.PressWithHeldKeys(button);

    public void Dispose() => Fonts.Dispose();

    /// <summary>What a player reads where this term stands; words are taken as they are.</summary>
    internal string WordsOf(string termOrWords) =>
        _runtime.Texts.Has(termOrWords) ? RichText.Parse(_runtime.Texts.Get(termOrWords)).Characters : termOrWords;

    /// <summary>Not in a window that is only opening, nor where the screen has just changed under the pointer.</summary>
    internal bool TakesClickAt(Vector2 pixel, SceneObject? over) =>
        over?.GetInParents<Canvas>() is not { TakesClicks: false } && _resting.TakesPressAt(pixel, over);

    internal void Add(Canvas canvas)
    {
        _canvases.Add(canvas);
        _isScreenStale = true;
    }

    internal void Remove(Canvas canvas)
    {
        _canvases.Remove(canvas);
        _isScreenStale = true;
    }

    internal void Forget(IDismissable dismissable)
    {
        if (_dismissable == dismissable)
            _dismissable = null;
    }

    internal void HandleInput()
    {
        var input = _runtime.Input;
        _runtime.Texts.IsPadInUse = input.LastDevice == InputDevice.Pad;
        HandleCancelKeys(input);

        var over = ObjectAt(PointerPosition);
        _resting.Update(PointerPosition, over);
        var isPressed = input.WasPressed(Key.MouseLeft) && TakesClickAt(PointerPosition, over);
        if (isPressed)
            Focus.Set(over?.GetInParents<Control>() is { Focusable: true, IsInteractable: true } control ? control : null);
        _pointer.Update(PointerPosition, over, isPressed);
        if (input.Wheel != default && ScrollAreaFor(over) is { IsInteractable: true } area)
            area.Wheel(input.Wheel.Y - input.Wheel.X);

        if (!input.WantsText)
            _keys.PressButtonsWithKeys();
        foreach (var key in CancelKeys)
            TookCancelKey |= _keys.Holds(key);
        Focus.Update();
        (_dismissable as TextField)?.Edit(input);
        _keys.ReleaseLiftedKeys();
    }

    internal void LayOut()
    {
        PlacementList? needsPointer = null;
        for (var i = 0; i < _canvases.Count; i++)
        {
            var canvas = _canvases[i];
            var list = (canvas as WorldCanvas)?.Placements ?? Screen;
            _isScreenStale |= canvas.Refresh() && list == Screen;
            if (canvas.NeedsPointer && needsPointer != Screen)
                needsPointer = list;
        }

        if (_isScreenStale)
            Screen.Join(_canvases);
        _isScreenStale = false;
        Keyed = needsPointer ?? Screen;
        _runtime.Input.NeedPointer(this, needsPointer is not null);
    }

    /// <summary>Beside all lists, on a tab or a title, a free pointer turns the one that is used.</summary>
    private ScrollArea? ScrollAreaFor(SceneObject? over) =>
        over?.GetInParents<ScrollArea>() ?? (_runtime.Input.IsPointerCaught ? null : Focus.ScrollAreaInUse());

    private void HandleCancelKeys(InputState input)
    {
        var isStillDown = false;
        foreach (var key in CancelKeys)
            isStillDown |= !input.WasPressed(key) && (input.IsHeld(key) || input.WasReleased(key));
        TookCancelKey &= isStillDown;

        foreach (var key in CancelKeys)
        {
            if (_dismissable is null || !input.WasPressed(key))
                continue;

            TookCancelKey = _dismissable.IsOpen;
            Dismissable = null;
            if (TookCancelKey)
                input.Consume(key);
        }
    }
}
