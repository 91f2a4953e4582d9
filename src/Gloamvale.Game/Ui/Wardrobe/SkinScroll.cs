/*
 * Shows costume names in a list that wraps round, and reports which one is at the middle line.
 * Fill places three rows for each entry and starts in the middle copy. After that Update does the
 * moving, frame by frame: it picks a row to settle on, eases towards it, folds the offset back
 * into the middle copy and raises Changed when another entry has reached the middle. Clicks and
 * Shift only set the target. All of it counts in SkinScrollItem.Height, so the rows must stand
 * without spacing.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Skins.Boxes;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Wardrobe;

/// <summary>A costume's name in the endless list.</summary>
[Template]
public sealed class SkinScrollItem : ElementView
{
    public const float Height = 74;

    private Label _name = null!;
    private Image _lock = null!;

    public event Action<SkinScrollItem>? OnItemClick;

    public SelectSkinData Entry { get; private set; } = null!;

    public void Init(SelectSkinData entry)
    {
        Entry = entry;
        _name.Term = entry.Id;
        _name.Color = entry.Rarity.ToColor();
        _lock.Shown = entry.IsLocked;
    }

    public void HighlightName(bool isCurrent) => Root.Opacity = isCurrent ? 1 : 0.6f;

    /// <summary>
    /// Fill subscribes anew to each row it takes from the pool, so a handler left here would also
    /// send clicks to a former index.
    /// </summary>
    public override void OnPush()
    {
        OnItemClick = null;
        base.OnPush();
    }

    protected override void Build(Element root)
    {
        root.Sized(null, Height).LaidOut(new Column());
        var row = root.AddControl<Button>("Name", null).Sized(null, Height)
            .LaidOut(new Row(14) { Alignment = Anchor.Left }).Padded(new Insets(22, 0));
        (row.Color, row.Focusable) = (Color.Clear, false);
        _name = row.AddHudText().With(name => (name.FontSize, name.Wraps, name.MaxSize) = (34, false, new Vector2(360, Height)));
        _lock = row.AddIcon(Icons.Lock, 30, SkinColors.Lilac);
        row.Clicked += () => OnItemClick?.Invoke(this);
    }
}

/// <summary>
/// Names without an end: they stand there three times, and scrolling out of the middle third leads back into it unseen. The one at the
/// middle line is the current one, and comes to rest there.
/// </summary>
public sealed class SkinScroll(ScrollArea area) : Component, IUpdate
{
    private const int Copies = 3;
    private const float LowSpeed = 150;
    private const float SnapPerSecond = 9;

    private readonly List<SkinScrollItem> _rows = [];
    private int _count;
    /// <summary>
    /// The offset being eased to, or null while the player drags or the list runs freely.
    /// </summary>
    private float? _target;

    /// <summary>Another one is in the middle. It says by which way: 1 from below, -1 from above, 0 by a jump.</summary>
    public event Action<int>? Changed;

    public int Current { get; private set; }

    /// <summary>
    /// How far below the view's top a centred row begins: an inner height of 674 gives (674 - 74) /
    /// 2 = 300.
    /// </summary>
    private float Middle => (area.Size.Y - area.Padding.Total.Y - SkinScrollItem.Height) / 2;

    public async Task Fill(IReadOnlyList<SelectSkinData> entries, int current, ViewPool pool, CancellationToken token)
    {
        Clear();
        for (var i = 0; i < entries.Count * Copies; i++)
        {
            var row = await pool.Place<SkinScrollItem>(nameof(SkinScrollItem), area.Content!, token);
            // The loop has one i for all its handlers; without this copy each click would go to
            // the number i ends on.
            var index = i;
            row.OnItemClick += _ => GoTo(index);
            _rows.Add(row);
        }

        // Update stays idle while _count is 0, so it is set only once the rows are all in place.
        _count = entries.Count;
        Show(entries);
        area.LayOutNow();
        area.SetSilently(OffsetOf(_count + current));
        Current = current;
        Highlight();
    }

    /// <summary>The same costumes in a new state.</summary>
    public void Show(IReadOnlyList<SelectSkinData> entries)
    {
        // Rows are matched by position, so the entries must be as many and in the same order as at
        // Fill.
        foreach (var (index, row) in _rows.Index())
            row.Init(entries[index % entries.Count]);
    }

    /// <summary>One row up or down.</summary>
    public void Shift(int direction) => GoTo(Nearest() + direction);

    public void Clear()
    {
        _rows.ForEach(row => row.Push());
        _rows.Clear();
        (_count, _target) = (0, null);
    }

    public void Update()
    {
        if (_count == 0)
            return;

        // A drag or a fast run is left alone; below LowSpeed, with the button up, the nearest row
        // becomes the target.
        if (_target is null && Math.Abs(area.Velocity) < LowSpeed && !Runtime.Input.IsHeld(Key.MouseLeft))
            (_target, area.Velocity) = (OffsetOf(Nearest()), 0);
        if (_target is { } target)
        {
            var way = target - area.Offset;
            // At 60 frames a second a step covers 9 / 60 = 15% of the way, and Min keeps a long
            // frame from overshooting. The last half unit is taken at once, or the easing would
            // never quite arrive.
            area.Offset += Math.Abs(way) < 0.5f ? way : way * Math.Min(1, Clock.UnscaledDelta * SnapPerSecond);
            _target = Math.Abs(way) < 0.5f ? null : target;
        }

        BringBack();
        FollowMiddle();
    }

    protected override void OnAttach() => area.Scrolled += () =>
    {
        if (Runtime.Input.IsHeld(Key.MouseLeft))
            _target = null;
    };

    private float OffsetOf(int row) => row * SkinScrollItem.Height - Middle;

    /// <summary>
    /// The inverse of OffsetOf: with Middle at 300, row 10 lies at 440, and (440 + 300) / 74 is 10
    /// again.
    /// </summary>
    private int Nearest() => (int)MathF.Round((area.Offset + Middle) / SkinScrollItem.Height);

    private void GoTo(int row) => (_target, area.Velocity) = (OffsetOf(row), 0);

    private void BringBack()
    {
        // With 10 entries, rows 10 to 19 are kept: row 9 goes to 19, and row 20 to 10. The target
        // moves by the same amount, so a glide under way keeps its direction.
        var (row, third) = (Nearest(), _count * SkinScrollItem.Height);
        var back = row < _count ? third : row >= 2 * _count ? -third : 0;
        if (back == 0)
            return;
        area.SetSilently(area.Offset + back);
        _target += back;
    }

    private void FollowMiddle()
    {
        var now = Nearest() % _count;
        if (now == Current)
            return;

        // With 10 entries, 9 to 0 gives 1, and 0 to 9 gives 9, which counts as -1; 2 to 5 gives 3,
        // a jump. Current is set before the event because listeners read it.
        var way = (now - Current + _count) % _count;
        Current = now;
        Highlight();
        Log.Raise(Changed, way == 1 ? 1 : way == _count - 1 ? -1 : 0);
    }

    private void Highlight()
    {
        foreach (var (index, row) in _rows.Index())
            row.HighlightName(index % _count == Current);
    }
}
