/*
 * Builds the journal's book and shows in it what the controller hands over. The page that slides
 * holds two contents, quests and facts, of which Show makes one visible and hides the other. Build
 * makes both once, whereas the tabs are made anew with each SetPeople. Tabs answer through the
 * callback given there, the other buttons through events. The selected person is kept here, and
 * both the controller and the buttons read it.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Journal;

[WindowTemplate(WindowType.DetectiveWindow, WindowAttribute.Modal)]
public sealed class DetectiveWindowView : ViewUi<DetectiveWindow, ICloseClick, ICharacterClick, IQuestClick>
{
    /// <summary>
    /// For one way only: a whole turn, out and back, takes 0.8 seconds.
    /// </summary>
    private const float TurnSeconds = 0.4f;

    private readonly List<DetectiveNpcView> _npcList = [];
    private Image _tint = null!;
    private Image _book = null!;
    private Element _tabs = null!;
    private Element _page = null!;
    private Element _questContent = null!;
    private Element _characterContent = null!;
    private ScrollArea _quests = null!;
    private Label _header = null!;
    private Label _characterHeader = null!;
    private Label _characterDescription = null!;
    private Image _portrait = null!;
    private Button _close = null!;

    public NpcType CurrentNpcType { get; private set; }

    /// <summary>
    /// Read from what is visible, so during a turn it still tells of the old page, until Show swaps
    /// the contents.
    /// </summary>
    public bool ShowsQuests => _questContent.Shown;

    public Element QuestPanelRoot => _quests.Content!;

    public void SetPeople(IEnumerable<(NpcType Type, PictureArtwork? Portrait, bool HasMet)> people, Action<NpcType> choose)
    {
        // The journal sets its people at each opening, so the tabs of the last one have to go
        // first, or they would pile up.
        _npcList.ForEach(tab => tab.Object.Destroy());
        _npcList.Clear();
        foreach (var (type, portrait, hasMet) in people)
        {
            var tab = _tabs.Add<DetectiveNpcView>("Tab");
            tab.Init(type, portrait, hasMet);
            // The loop makes a new variable for each person, so each tab passes on its own.
            OnClick(tab.Button, () => choose(type));
            _npcList.Add(tab);
        }
    }

    /// <summary>Whose page has the task that the HUD shows.</summary>
    public void MarkTask(NpcType? giver) => _npcList.Find(tab => tab.NpcType == giver)?.MarkTask();

    public void SelectNpc(NpcType type)
    {
        CurrentNpcType = type;
        _npcList.ForEach(tab => tab.SetSelected(tab.NpcType == type));
        _npcList.Select(tab => tab.Button).BringToFront(_npcList.Find(tab => tab.NpcType == type)?.Button);
    }

    public void SetQuestInfo(string headerKey)
    {
        _header.Term = headerKey;
        // The content is what becomes visible, but the tabs are given the scroll area inside it as
        // their page.
        Show(_questContent, _quests);
    }

    public void SetCharacterInfo(Artwork? portrait, string? headerKey, string? descriptionKey)
    {
        (_portrait.Artwork, _portrait.Color) = portrait is null ? (Paper.Stranger, Paper.Ink) : (portrait, Color.White);
        (_characterHeader.Term, _characterDescription.Term) = (headerKey, descriptionKey);
        Show(_characterContent, _characterContent);
    }

    public void SetCloseButtonInteractable(bool isInteractable) => _close.Interactable = isInteractable;

    /// <summary>Puts the task into the upper half of the page: its hints are to be seen, too.</summary>
    public void ScrollTo(Element? task)
    {
        // The order matters. The cards have only just been added, so they need a layout before
        // their positions can be summed up. With a task at 1000 in an area 800 high, the line
        // asked for is 1000 - 800 / 4 = 800, which leaves 200 above the task.
        _quests.SetSilently(0);
        _quests.LayOutNow();
        _quests.BeginWithLineAt(TopOf(task) - _quests.Size.Y / 4);
    }

    /// <summary>
    /// Moves the page by its own full width and height, so it clears its place whatever its size.
    /// The controller awaits the tween before it changes the contents.
    /// </summary>
    public Tween HidePage() => SlideTo(new Vector2(-1, 1) * _page.Size);

    public void ShowPage() => SlideTo(default);

    public void PutPageBack()
    {
        // A slide still running would overwrite the position in its next step, so it is stopped
        // first.
        Runtime.Tweens.StopFor(_page.Object);
        _page.Object.LocalPosition = default;
    }

    public override Task OnPop()
    {
        this.ScaleFadeIn(_tint, _book, 0.2f);
        return base.OnPop();
    }

    protected override void Build(Element root)
    {
        _tint = root.AddTint();
        _book = root.AddImage("Book", Paper.Cover).At(Anchor.Center, 70).Sized(1400, 960);
        _tabs = _book.Add("Tabs").At(Anchor.TopLeft, -150, 40).LaidOut(new Column(14));
        // Lies beneath the page with the same insets, so that paper is seen there, and not the
        // cover, while the page is away.
        _book.AddImage("NextPage", Paper.Page).Filling(new Insets(36, 32, 44, 40));
        _page = _book.AddImage("Page", Paper.Page).Filling(new Insets(36, 32, 44, 40));
        BuildQuestPage();
        BuildCharacterPage();
        _close = _book.AddWayOut("Close", Icons.Close, 84).At(Anchor.TopRight, 26, -24);
        _close.Keys = [Key.J];
        OnClick(_close, this.Event1);
    }

    /// <summary>
    /// Exactly one of the two contents is shown afterwards. The tabs must be told each time, as
    /// their page and the default focus depend on which one it is.
    /// </summary>
    private void Show(Element content, Element page)
    {
        (_questContent.Shown, _characterContent.Shown) = (content == _questContent, content == _characterContent);

        // On a case's heading, the first focus would scroll the current task away.
        _npcList.ForEach(tab =>
            (tab.Button.Page, tab.Button.IsDefault) = (page, content == _questContent && tab.NpcType == CurrentNpcType));
    }

    /// <summary>Not by way of the screen, on which the book has no size yet when it opens.</summary>
    private float TopOf(Element? part)
    {
        // Adds up the positions from the part to the list's content, without the content's own,
        // which isn't part of the distance within it. A task at 120 in a card at 300 gives 420;
        // null gives 0.
        var top = 0f;
        for (; part is not null && part != QuestPanelRoot; part = part.Parent)
            top += part.Frame.Position.Y;
        return top;
    }

    private Tween SlideTo(Vector2 position)
    {
        // Hiding and showing move the same object, so the newer slide has to end the older one.
        // Unscaled time keeps it moving while the journal has the game paused.
        Runtime.Tweens.StopFor(_page.Object);
        return _page.Object.MoveLocalTo(new Vector3(position, 0), TurnSeconds).Unscaled();
    }

    private void BuildQuestPage()
    {
        _questContent = _page.Add("Quests").Filling(new Insets(92, 24, 16, 14));
        var top = _questContent.AddRow(20).Spanning(Anchor.TopLeft, Anchor.TopRight, new Insets(18, 0, 70, 0)).Sized(null, 90);
        top.Pivot = Anchor.Top;
        _header = top.AddInkHeading(size: 58).Growing();
        var about = top.AddButton("About", "JOURNAL_ABOUT", ButtonKind.Secondary, Paper.Lens).Sized(null, 76);
        // Reads the person at the click, not when the page is built, since the button stays while
        // the tabs change.
        OnClick(about, () => this.Event2(CurrentNpcType));
        _quests = _questContent.AddScrollArea("QuestList", spacing: 26).Filling(new Insets(0, 96, 0, 0));
        _quests.Thumb!.Object.Require<Image>().Color = Paper.Pencil;
    }

    private void BuildCharacterPage()
    {
        // Hidden from the start, so the quests are the visible content before the first call of
        // Show.
        _characterContent = _page.Add("Character").Filling(new Insets(130, 70, 70, 70)).LaidOut(new Row(60)).Hidden();
        _portrait = _characterContent.AddPhotograph(Paper.Stranger);
        var about = _characterContent.AddColumn(30).Sized(590);
        _characterHeader = about.AddInkHeading(size: 68);
        _characterDescription = about.AddInk(size: 36);
        var row = about.Add("Buttons").LaidOut(new Row { Alignment = Anchor.Left });
        var cases = row.AddButton("Cases", "JOURNAL_CASES", icon: Paper.Book);
        OnClick(cases, this.Event3);
    }
}

/// <summary>A person's photo, which sticks out of the journal as a tab.</summary>
public sealed class DetectiveNpcView : Element
{
    private Image _ground = null!;
    private Image _portrait = null!;

    /// <summary>
    /// Set by Init; SelectNpc and MarkTask find a tab by it.
    /// </summary>
    public NpcType NpcType { get; private set; }

    public Button Button { get; private set; } = null!;

    /// <summary>Of somebody whom the player has not met there is only a shadow.</summary>
    public void Init(NpcType type, Artwork? portrait, bool hasMet)
    {
        (NpcType, Button.Object.Name) = (type, $"Tab{type}");
        (_portrait.Artwork, _portrait.Color) =
            (portrait ?? Paper.Stranger, hasMet && portrait is not null ? Color.White : Paper.Ink.Darker(0.8f));
    }

    /// <summary>With the box that the HUD has before the task.</summary>
    public void MarkTask() => _ground.AddImage("Task", SkinArt.HudPlate).At(Anchor.BottomRight, 4, 4).Sized(58, 58)
        .AddIcon(Paper.Box, 42, SkinColors.Lilac).At(Anchor.Center);

    public void SetSelected(bool isSelected)
    {
        (Button.Color, Button.Position) = isSelected ? (SkinColors.Amber, new Vector2(-14, 0)) : (Paper.Cream, Vector2.Zero);
        // The selected tab leans by -5. The others get -1, 0 or 1 from their type, so they look
        // strewn, yet each keeps its tilt: a value of 3 gives -1, 4 gives 0 and 5 gives 1.
        Button.Turned(isSelected ? -5 : (int)NpcType % 3 - 1);
        _ground.Color = isSelected ? SkinColors.Blue.Lighter(0.35f) : SkinColors.Blue.Darker(0.1f);
    }

    protected override void OnAttach()
    {
        // The button is a child of the same size, so that selecting can shift and turn it while
        // the element keeps its place in the column. Init writes to what is made here, so the tab
        // must be attached first.
        Button = this.Sized(156, 160).AddControl<Button>("Tab", Paper.Slip, growth: 0.06f).Sized(156, 160);
        _ground = Button.AddImage("Ground").Filling(new Insets(12, 12, 12, 16));
        _portrait = _ground.AddIcon(Paper.Stranger, 132);
    }
}
