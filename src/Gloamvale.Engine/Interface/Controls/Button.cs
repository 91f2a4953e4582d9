using Gloamvale.Engine.Interface.Pointing;

namespace Gloamvale.Engine.Interface.Controls;

public sealed class Button : Control
{
    /// <summary>All but those with which the player begins to talk to the desktop.</summary>
    public static readonly IReadOnlyList<Key> AnyKey =
    [
        .. Enumerable.Range((int)Key.A, Key.PadRightTrigger - Key.A + 1)
            .Select(number => (Key)number)
            .Except([Key.LeftAlt, Key.RightAlt, Key.LeftGui, Key.RightGui]),
    ];

    public event Action? Clicked;

    public event Action? Pressed;

    public event Action? Released;

    /// <summary>Keys, mouse and pad buttons that press it while it is interactable and not covered.</summary>
    public IReadOnlyList<Key> Keys { get; set; } = [];

    /// <summary>One of several to pick from at no cost: arrows press it as they come to it, as with radio buttons.</summary>
    public bool IsOption { get; set; }

    /// <summary>The first label in it.</summary>
    public Label? Caption => Object.GetInChildren<Label>();

    /// <summary>Clicks it from code; like a real click, this does nothing unless it is active and interactable.</summary>
    public void Click()
    {
        if (IsLive && IsInteractable)
            Log.Raise(Clicked);
    }

    public void RemoveListeners() => (Clicked, Pressed, Released) = (null, null, null);

    private protected override void OnPress(in PointerEvent pointer) => Log.Raise(Pressed);

    private protected override void OnRelease() => Log.Raise(Released);

    private protected override void OnClick(in PointerEvent pointer) => Click();
}
