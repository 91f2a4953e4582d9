/*
 * Draws a quest's card, its task rows and the slip with hints. OnAttach builds the header and the
 * folding content, Init fills them, and AddTask and AddHints append in the order of the calls, so
 * the slip lands under the task added just before it. The slip gets its texts and price through
 * Show, while its own Update reads the video wait each frame and sets what can be pressed.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Ui.Skin;
using TaskStatus = Gloamvale.Game.Quests.TaskStatus;

namespace Gloamvale.Game.Ui.Level.Journal;

/// <summary>A quest's card. Only one that is under way is unfolded at first.</summary>
public sealed class DetectiveQuestPanelView : Element
{
    private Label _number = null!;
    private Label _title = null!;
    private Label _stamp = null!;
    private Label _description = null!;
    private Image _detailIcon = null!;
    private Element _mainContent = null!;

    public Button DetailsButton { get; private set; } = null!;

    /// <summary>
    /// Null until AddHints is called, which happens only for the current task outside the main
    /// menu.
    /// </summary>
    public DetectiveHintView? Hints { get; private set; }

    public void Init(string titleKey, string descriptionKey, int number, QuestStatus status)
    {
        (_number.Text, _title.Term, _description.Term) = ($"{Runtime.Texts.Get("BRIEFING_QUEST")}#{number}", titleKey, descriptionKey);
        (_stamp.Term, _stamp.Color, DetailsButton.Color) = status switch
        {
            QuestStatus.Accepted => ("JOURNAL_OPEN", Paper.Red, Color.Hex(0xFFD98A)),
            QuestStatus.Available => ("JOURNAL_OFFERED", SkinColors.Blue.Darker(0.2f), Color.Hex(0xD9DEF5)),
            QuestStatus.Completed or QuestStatus.Claimed => ("JOURNAL_SOLVED", Paper.Green, Color.Hex(0xCFE3BC)),
            _ => ("JOURNAL_LATER", Paper.Pencil, Color.Hex(0xE2D6C0)),
        };
        // Quests that are not under way are faded and folded, but the header still unfolds them.
        Opacity = status == QuestStatus.Accepted ? 1 : 0.5f;
        SetDetail(status == QuestStatus.Accepted);
    }

    public Element AddTask(string titleKey, TaskStatus status, IProgress[]? progress)
    {
        var row = _mainContent.Add<DetectiveTaskView>("Task");
        // Only progress of the counting kind is written after the title. With null or no such
        // progress the title stands alone, without a trailing space.
        row.Init(string.Join(' ', [Runtime.Texts.Get(titleKey), .. (progress ?? []).OfType<CountProgress>()]), status);
        return row;
    }

    /// <summary>Below the last task so far.</summary>
    public DetectiveHintView AddHints(HintVideos videos, int quest)
    {
        Hints = _mainContent.AddColumn().Padded(new Insets(56, 2, 60, 14)).Add<DetectiveHintView>("Hints");
        (Hints.Videos, Hints.Quest) = (videos, quest);
        return Hints;
    }

    protected override void OnAttach()
    {
        Layout = new Column(12);
        DetailsButton = this.AddControl<Button>("Details", Paper.Slip, growth: 0.008f).LaidOut(new Row(22)).Padded(new Insets(26, 16));
        _number = DetailsButton.AddInk(size: 26).Colored(Paper.Pencil).With(label => label.Wraps = false);
        _title = DetailsButton.AddInkHeading().Growing();
        _stamp = DetailsButton.AddInkHeading(size: 30).Turned(-5).With(label => label.Wraps = false);
        _detailIcon = DetailsButton.AddIcon(Icons.Down, 34, Paper.Ink);
        DetailsButton.Clicked += () =>
        {
            // Scrolls only after unfolding, when the card has grown and may reach out of view.
            // Outside a scroll area there is nothing to reveal.
            SetDetail(!_mainContent.Shown);
            if (_mainContent.Shown)
                Object.GetInParents<ScrollArea>()?.Reveal(this);
        };
        _mainContent = this.AddColumn(6).Padded(new Insets(26, 0, 26, 8));
        // The first child of the content, so the description stays above the tasks added later.
        _description = _mainContent.AddInk(size: 30).Colored(Paper.Pencil.Darker(0.4f)).Padded(new Insets(0, 0, 0, 12));
    }

    private void SetDetail(bool isShown) =>
        (_mainContent.Shown, _detailIcon.Object.LocalAngles) = (isShown, new Vector3(0, 0, isShown ? 180 : 0));
}

public sealed class DetectiveTaskView : Element
{
    /// <summary>
    /// An active task is written as a dark heading, others smaller and in pencil. Only a complete
    /// one gets the check in its box.
    /// </summary>
    public void Init(string text, TaskStatus status)
    {
        var color = status == TaskStatus.Active ? Paper.Ink : Paper.Pencil;
        var box = this.LaidOut(new Row(16)).AddIcon(Paper.Box, 40, color);
        if (status == TaskStatus.Complete)
            box.AddIcon(Icons.Check, 44, Paper.Green).At(Anchor.Center, 5, -5);
        var header = status == TaskStatus.Active ? this.AddInkHeading(size: 36) : this.AddInk(size: 30).Colored(color);
        header.Growing().Text = text;
    }
}

/// <summary>The yellow slip under the current task.</summary>
public sealed class DetectiveHintView : Image, IUpdate
{
    private Element _lines = null!;
    private Element _offer = null!;
    private Element _videoGroup = null!;
    /// <summary>
    /// The wait that the caption shows now. It starts at -1, so that the first Update writes the
    /// caption even when the wait is 0.
    /// </summary>
    private int _shownWait = -1;

    public Button VideoButton { get; private set; } = null!;

    public Button ApplesButton { get; private set; } = null!;

    internal HintVideos? Videos { get; set; }

    internal int Quest { get; set; }

    /// <param name="price">Null when the next hint is not sold for apples.</param>
    public void Show(IEnumerable<string> hints, bool hasNext, int? price)
    {
        // Works on a copy, because destroying a line changes the list of children.
        foreach (var line in _lines.Object.Children.ToArray())
            line.Destroy();
        // The texts may be a lazy query, as from DetectiveQuestPanel, and are then formatted
        // during this loop.
        foreach (var hint in hints)
        {
            var line = _lines.AddRow(14);
            line.AddIcon(Paper.Lens, 30, Paper.Red);
            line.AddInk(size: 30).Growing().Text = hint;
        }

        (_lines.Shown, _offer.Shown, ApplesButton.Shown) = (_lines.Object.Children.Count > 0, hasNext, price is not null);
        // A null price adds nothing to the text, so only the sign is left, on a button that is
        // hidden in that case.
        ApplesButton.Caption!.Text = price + SaleType.Apples.Sign();
    }

    void IUpdate.Update()
    {
        // Before Videos is set, the wait counts as 0 and the whole offer is off. Later, a video
        // that is being waited for blocks both buttons, while a remaining wait blocks only the
        // video button, so apples still work.
        var wait = Videos?.SecondsToWait(Quest) ?? 0;
        (_offer.Interactable, _videoGroup.Interactable) = (Videos is { IsWaiting: false }, wait == 0);
        // Update runs each frame, so the caption is written only when the number of seconds
        // changes.
        if (wait == _shownWait)
            return;

        _shownWait = wait;
        // A wait of 125 seconds reads 02:05. At 0 the normal caption returns.
        VideoButton.Caption!.Text = wait > 0 ? $"{wait / 60 % 60:00}:{wait % 60:00}" : Runtime.Texts.Get("JOURNAL_HINT_VIDEO");
    }

    protected override void OnAttach()
    {
        (Artwork, Color) = (Paper.Slip, Color.Hex(0xFFF0A0));
        // Added before the offer, so the bought hints stand above the buttons.
        _lines = this.LaidOut(new Column(14)).Padded(new Insets(26, 18)).AddColumn(10);
        _offer = this.AddRow(18);
        _offer.AddInk("JOURNAL_HINT_OFFER", 28).Colored(Paper.Pencil.Darker(0.4f)).Growing();
        // Show replaces this caption with the price.
        ApplesButton = _offer.AddButton("HintForApples", "JOURNAL_HINT_VIDEO", ButtonKind.Secondary).Sized(190, 72);

        // The blocker for offline times has the button's own switch.
        _videoGroup = _offer.AddRow();
        VideoButton = _videoGroup.AddButton("HintForVideo", "JOURNAL_HINT_VIDEO", ButtonKind.Secondary, Icons.Video).Sized(270, 72);
    }
}
