/*
 * Opening builds one button per option and lays a transparent button beneath the popup, whose
 * existence is what counts as open. A pick, a click on that shield, a dismissal, new options and
 * disabling all go through Close, which destroys the entries and the shield. Open also registers
 * the control as the interface's dismissable, and Close withdraws it.
 */
using Gloamvale.Engine.Interface.Pointing;

namespace Gloamvale.Engine.Interface.Controls;

public sealed record DropDownOption(string Text, Artwork? Picture = null);

/// <summary>One of a list of options. Its value is the index of the chosen one.</summary>
public sealed class DropDown() : ValueControl<int>(0), IDismissable
{
    private const float Gap = 8;

    private Button? _shield;

    public event Action? Opened;

    public IReadOnlyList<DropDownOption> Options
    {
        get;
        // Open entries carry indexes into the old list, so they go first. The value is then
        // clamped without raising Changed: 4 becomes 2 among three options.
        set
        {
            Close();
            field = value;
            SetSilently(Value);
        }
    } = [];

    public DropDownOption? Chosen => Value < Options.Count ? Options[Value] : null;

    /// <summary>Shows the chosen option's text.</summary>
    public Label? Caption { get; set; }

    /// <summary>Shows the chosen option's picture.</summary>
    public Image? CaptionPicture { get; set; }

    /// <summary>A hidden child that holds <see cref="List"/>, and is shown above everything else while the player chooses.</summary>
    public Element? Popup { get; set; }

    public ScrollArea? List { get; set; }

    public float LongestList { get; set; } = 440;

    /// <summary>Adds the button for an option to the list's content.</summary>
    public Func<Element, DropDownOption, bool, Button>? AddEntry { get; set; }

    public bool IsOpen => _shield is not null;

    public void Open()
    {
        if (IsOpen || Popup is null || List?.Content is not { } content || AddEntry is null || Options.Count == 0)
            return;

        // One below the popup in drawing order, it takes the clicks that miss the list.
        _shield = this.Add<Button>("Shield").Filling(-10_000);
        (_shield.Color, _shield.Focusable, _shield.OrderOverride) = (default, false, int.MaxValue - 1);
        _shield.Clicked += Close;

        // ToList builds the buttons once; a lazy query, read again below, would add them anew.
        var entries = Options.Select((option, index) => AddEntry(content, option, index == Value)).ToList();
        foreach (var (index, entry) in entries.Index())
            entry.Clicked += () => Choose(index);

        ShowPopup(Popup, List);

        // The chosen one comes second, so that one sees that there are others before it.
        List.LayOutNow();
        List.BeginWithLineAt(entries[Value].Frame.Position.Y - 1);
        Runtime.Interface.Dismissable = this;
        Runtime.Interface.Focused = entries[Value];
        Log.Raise(Opened);
    }

    public void Close()
    {
        if (_shield is null)
            return;

        _shield.Object.Destroy();
        _shield = null;
        Popup!.Shown = false;
        foreach (var entry in List!.Content!.Object.Children.ToList())
            entry.Destroy();
        Runtime.Interface.Forget(this);
        if (IsLive)
            Runtime.Interface.Focused = this;
    }

    /// <summary>
    /// Registered from Open until Close, so it needs no test.
    /// </summary>
    bool IDismissable.IsOpen => true;

    void IDismissable.Dismiss() => Close();

    internal override bool Nudge(Vector2 direction) => direction.X != 0 && FocusNeighbours.HasRowToItself(this);

    protected override void OnDisable()
    {
        base.OnDisable();
        Close();
    }

    protected override void ShowValue()
    {
        Caption?.Text = Chosen?.Text ?? "";
        CaptionPicture?.Artwork = Chosen?.Picture;
        CaptionPicture?.Shown = Chosen?.Picture is not null;
    }

    /// <summary>
    /// The inner Max keeps the upper bound at 0 for an empty list, as Clamp throws when it lies
    /// below the lower one.
    /// </summary>
    private protected override int Limit(int value) => Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));

    private protected override void OnClick(in PointerEvent pointer) => Open();

    private void Choose(int index)
    {
        // Closes first, so that handlers of Changed find the list gone and may open it again.
        Close();
        Value = index;
    }

    private void ShowPopup(Element popup, ScrollArea list)
    {
        list.Height = Math.Min(LongestList, list.Content!.Measure(Size.X).Y + list.Padding.Total.Y);
        // Under a control 50 high, a popup of 300 gives 308: it goes to 58, or to -308 if its
        // lower end would leave the screen.
        var height = popup.Measure(Size.X).Y + Gap;
        var fitsBelow = new Rect(0, Size.Y, Size.X, height).Transform(ToPixels).End.Y <= Runtime.Interface.ScreenSize.Y;
        popup.Spanning(Anchor.TopLeft, Anchor.TopRight);
        (popup.Position, popup.OrderOverride, popup.Shown) = (new Vector2(0, fitsBelow ? Size.Y + Gap : -height), int.MaxValue, true);
    }
}
