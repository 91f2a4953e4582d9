/*
 * Builds the season's book with its three tabs and shows what the window controller passes in.
 * Build creates the controls once; after that the controller sets texts, bars and dots, and places
 * pooled views in the content elements offered here. Clicks go back as one event that carries a
 * ButtonType. On the prize track, tags and prizes share one formula for their horizontal place,
 * and the track must be laid out before its progress is set. Each frame the prizes sway with the
 * scrolling, through a pendulum that follows the scroll offset.
 */
using System.Globalization;
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Engine.Texts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.SeasonPass;

[WindowTemplate(WindowType.VexelPassWindow, WindowAttribute.Modal)]
public sealed class VexelPassWindowView : ViewUi<VexelPassWindow, VexelPassWindowView.IBtnClick>, IUpdate
{
    public const int PointsToAdd = 100;

    /// <summary>
    /// Middle of the first step's column, and also the free space kept after the last one.
    /// </summary>
    private const float FirstRewardOffsetX = 116;
    private const float RewardsOffsetX = 208;
    private const float GoldenRewardsOffsetY = 26;
    private const float FreeRewardOffsetY = 340;
    private const float AnchorsOffsetY = 278;
    private const float TrackHeight = FreeRewardOffsetY + VexelPassRewardItem.Height + 30;
    private const float GlideSeconds = 0.35f;

    /// <summary>The tabs stick out of the book, and this much of them lies behind its page.</summary>
    private const float TabBehindPage = 24;

    private readonly Pendulum _pendulum = new();
    /// <summary>
    /// Indexed by TabType. AddTab creates the entries, and the page builders then fill in Root and
    /// Content.
    /// </summary>
    private readonly Tab[] _tabs = new Tab[3];
    /// <summary>
    /// The controller's live list, not a copy, so it grows and shrinks with the shelf. Empty also
    /// means that the track has not been shown since the window opened.
    /// </summary>
    private IReadOnlyList<VexelPassRewardItem> _swaying = [];

    [Inject] private readonly StoreSpriteHolder _sprites = null!;
    private Image _tint = null!;
    private Image _book = null!;
    private Image _photo = null!;
    private Label _title = null!;
    private Label _timerText = null!;
    private Label _currentAnchorText = null!;
    private Label _progressText = null!;
    private ProgressBar _progressSlider = null!;
    private ProgressBar _anchorsProgressSlider = null!;
    private ScrollArea _vexelPassScrollRect = null!;
    private Button _activateGoldenPassButton = null!;
    private Element _goldenPathActiveObject = null!;
    private Label _noDailyTasks = null!;

    public interface IBtnClick : IEvent<IBtnClick, ButtonType>;

    public VexelPassWindowTutorial Tutorial { get; private set; } = null!;

    public Element TrackContent => _vexelPassScrollRect.Content!;

    public Element DailyTasksContent => _tabs[(int)TabType.DailyTasks].Content;

    public Element EventTasksContent => _tabs[(int)TabType.EventTasks].Content;

    public bool HasDailyTasks
    {
        set => _noDailyTasks.Shown = !value;
    }

    /// <summary>The clock runs a second early, so that the time which it shows is never over already.</summary>
    public static string FormatTimeLeft(TextTables texts, long seconds)
    {
        // 3600 seconds become 3599 and read 59:59, and 86400 read as 23 hours and 59 minutes. Zero
        // and negative values give 00:00.
        var left = TimeSpan.FromSeconds(Math.Max(0, seconds - 1));
        return left.Days > 0 ? texts.Format("PASS_DAYS_LEFT", left.Days, left.Hours, left.Minutes)
            : left.Hours > 0 ? texts.Format("PASS_HOURS_LEFT", left.Hours, left.Minutes)
            : left.ToString(@"mm\:ss", CultureInfo.InvariantCulture);
    }

    public void SetSeason(string goldenPassProductId)
    {
        // One id serves three lookups: the title's text, the cover and the photo.
        _title.Term = goldenPassProductId;
        _book.Artwork = SeasonLook.Of(goldenPassProductId).Cover;
        _sprites.Show(_photo, goldenPassProductId, Token);
    }

    public void SetTimeLeft(long seconds) => _timerText.Text = FormatTimeLeft(Runtime.Texts, seconds);

    public void SetNextAnchorIndex(int index) => _currentAnchorText.SetTerm("PASS_NEXT_PRIZE", index);

    /// <summary>
    /// The divisor is at least 1, so a step of 0 points doesn't divide by zero; the text still
    /// shows the real maximum.
    /// </summary>
    public void SetPointsToNextAnchor(int earned, int max) =>
        (_progressText.Text, _progressSlider.Value) = ($"{earned}/{max}", (float)earned / Math.Max(1, max));

    public void UpdatedGoldenPassStatus(bool isActive) =>
        (_activateGoldenPassButton.Shown, _goldenPathActiveObject.Shown) = (!isActive, isActive);

    public void SelectTab(TabType type)
    {
        foreach (var (index, tab) in _tabs.Index())
            tab.SetSelected(index == (int)type);
        _tabs.Select(tab => tab.Button).BringToFront(_tabs[(int)type].Button);
    }

    public void SetNotificationDots(bool vexelPass, bool dailyTasks, bool eventTasks)
    {
        // The flags are matched by position and must keep the order of TabType.
        foreach (var (tab, isActive) in _tabs.Zip([vexelPass, dailyTasks, eventTasks]))
            tab.SetNotificationDotActive(isActive);
    }

    /// <param name="reached">So many steps.</param>
    public void SetAnchorsProgress(int reached)
    {
        // Needs the width set by RebuildPassRewardsLayout. The bar ends halfway between the last
        // reached step and the next. With 10 steps the width is 2104, and 3 reached give (532 +
        // 104) / 2104, about 0.30.
        var (width, end) = (TrackContent.Width!.Value, GetAnchorOffsetX(reached - 1) + RewardsOffsetX / 2);
        // No step reached gives an empty bar. At the last step the remainder is 2104 - 2092 = 12,
        // less than the end margin, so the bar is filled completely.
        _anchorsProgressSlider.Value = reached < 1 ? 0 : width - end > FirstRewardOffsetX ? end / width : 1;
    }

    /// <summary>Brings a step, counted from 1, into the middle as far as the line reaches.</summary>
    public void RebuildPassRewardsLayout(int current, int count)
    {
        var area = _vexelPassScrollRect;
        // Ten steps take 208 * 9 + 2 * 116 = 2104.
        TrackContent.Sized(RewardsOffsetX * (count - 1) + 2 * FirstRewardOffsetX, TrackHeight);
        // Size and range must reflect the new width before the offset is worked out from them.
        area.LayOutNow();
        var half = (area.Size.X - area.Padding.Total.X) / 2;
        // With 1000 visible, step 5 lies at 948 and gives the offset 448. Steps near the start
        // would give a negative offset and stay at 0, and those near the end stop at the range.
        var offset = Math.Clamp(GetAnchorOffsetX(current - 1) - half, 0, area.Range);
        // An earlier glide would go on pulling the track towards its old goal.
        Runtime.Tweens.StopFor(area);
        // The first layout after opening jumps straight to its place; later ones glide, in
        // unscaled time because the game is paused.
        if (_swaying.Count == 0)
            area.SetSilently(offset);
        else
            Runtime.Tweens.Number(area, area.Offset, offset, GlideSeconds, value => area.Offset = value).Eased(Ease.OutQuad).Unscaled();
    }

    /// <summary>
    /// Prizes hang from the rope by their top edge, while tags are centred on their point; both
    /// pivots are in the middle horizontally, so the two line up.
    /// </summary>
    public void PlaceRewardItem(VexelPassRewardItem item, int index, bool isGolden) =>
        Place(item.Root, index, isGolden ? GoldenRewardsOffsetY : FreeRewardOffsetY, Anchor.Top);

    public void PlaceAnchorTag(VexelPassAnchorTag tag, int index) => Place(tag.Root, index, AnchorsOffsetY, Anchor.Center);

    public void SetSwaying(IReadOnlyList<VexelPassRewardItem> items) => _swaying = items;

    public override Task OnPop()
    {
        this.ScaleFadeIn(_tint, _book, 0.2f);
        _pendulum.Rest(0);
        return base.OnPop();
    }

    /// <summary>
    /// Lets go of views that belong to the controller's shelf, and makes the next opening jump to
    /// its step instead of gliding.
    /// </summary>
    public override void OnPush() => _swaying = [];

    void IUpdate.Update()
    {
        // When the pendulum reports nothing to do, the prizes keep the angle they were given last.
        if (_swaying.Count == 0 || !_pendulum.Follow(_vexelPassScrollRect.Offset, Clock.UnscaledDelta))
            return;

        // The factor runs through 1, 1.12 and 1.24, so neighbours don't swing as one: an angle of
        // 10 becomes 10, 11.2 and 12.4.
        for (var i = 0; i < _swaying.Count; i++)
            _swaying[i].Sway(_pendulum.Angle * (1 + 0.12f * (i % 3)));
    }

    protected override void Build(Element root)
    {
        _tint = root.AddTint();
        _book = root.AddImage("Book", Paper.Cover).At(Anchor.Center, 0, 36).Sized(1660, 920);
        // The tabs are added before the page so that the page covers their lower edge.
        AddTab(TabType.VexelPass, 300);
        AddTab(TabType.DailyTasks, 640);
        AddTab(TabType.EventTasks, 980);
        var page = _book.AddImage("Page", Paper.Page).Filling(new Insets(32, 28, 38, 34));
        BuildHeader(page);
        BuildTrack(PageOf(TabType.VexelPass, page));
        BuildTasks(page);
        BuildCorner();
        // Added last, to lie above the whole book. PointAt needs the tab's sign from AddTab and
        // the prize page from BuildTrack, so it can't move up.
        Tutorial = root.Add<VexelPassWindowTutorial>("Tutorial").Filling();
        Tutorial.PointAt(_tabs[(int)TabType.DailyTasks].Sign, _tabs[(int)TabType.VexelPass].Root);
    }

    private static void Place(Element element, int index, float y, Vector2 pivot)
    {
        element.At(Anchor.TopLeft, GetAnchorOffsetX(index), y).Pivot = pivot;
    }

    /// <summary>
    /// The step with index 2 lies at 116 + 208 * 2 = 532.
    /// </summary>
    private static float GetAnchorOffsetX(int index) => FirstRewardOffsetX + RewardsOffsetX * index;

    private static string TermOf(TabType tab) => tab switch
    {
        TabType.VexelPass => "PASS_TAB_PRIZES",
        TabType.DailyTasks => "PASS_TAB_DAILY",
        _ => "PASS_TAB_EVENT",
    };

    private void AddTab(TabType type, float x)
    {
        var button = _book.AddControl<Button>($"{type}Tab", Paper.Slip).At(Anchor.TopLeft, x, -64).Sized(320, 110);
        button.Colors = button.Colors with { Disabled = Color.White };
        // The sign leaves out the strip hidden behind the page, so the caption sits in the visible
        // part and the tutorial's gap fits it.
        var sign = button.Add("Sign").Filling(new Insets(0, 0, 0, TabBehindPage));
        sign.AddStyled("Caption", TermOf(type), SkinText.Lettered, 34, Paper.Ink).Filling(new Insets(16, 6, 16, 12)).Wraps = false;
        // The inverse of the subtraction in the controller's OnEvent: EventTasks sends 3 + 2 = 5,
        // which is EventTasksTab.
        OnClick(button, () => this.Event1(ButtonType.VexelPassTab + (int)type));
        _tabs[(int)type] = new Tab(button, sign, button.Add<RedNotifyDotController>("Dot"));
    }

    /// <summary>
    /// Adds a new element with every call, so it is to be called once for each tab. SelectTab needs
    /// Root on all three.
    /// </summary>
    private Element PageOf(TabType type, Element page) =>
        _tabs[(int)type].Button.Page = _tabs[(int)type].Root = page.Add($"{type}").Filling(new Insets(92, 152, 26, 92));

    private void BuildHeader(Element page)
    {
        var photo = page.AddSlip("Photo", Color.White).Padded(10).At(Anchor.TopLeft, 66, -44).Sized(188, 200).Turned(-5);
        _photo = photo.AddImage("Cover").Sized(168, 168);
        photo.AddTape(7);

        var words = page.AddColumn(2).At(Anchor.TopLeft, 284, 26).Sized(640);
        _title = words.AddInkHeading(size: 50).With(label => label.Wraps = false);
        var time = words.Add("Time").LaidOut(new Row(10) { Alignment = Anchor.Left });
        time.AddIcon(Icons.Clock, 34, Paper.Pencil);
        _timerText = time.AddStyled("TimeLeft", null, SkinText.Strong, 30, Paper.Pencil).With(label => label.Wraps = false);

        var points = page.AddColumn(8).At(Anchor.TopRight, -128, 30).Sized(470);
        var row = points.AddRow(12);
        _currentAnchorText = row.AddInkHeading(size: 36).Growing().With(label => label.Wraps = false);
        row.AddIcon(Icons.GoldStar, 40);
        _progressText = row.AddStyled("Points", null, SkinText.Strong, 36, Paper.Ink).With(label => label.Wraps = false);
        _progressSlider = points.AddProgressBar(34);
    }

    private void BuildTrack(Element page)
    {
        var sides = page.Add("Lines").Spanning(Anchor.TopLeft, Anchor.BottomLeft).Sized(176);
        sides.Pivot = Anchor.Left;
        var golden = AddLineName(sides, "PASS_LINE_GOLDEN", GoldenRewardsOffsetY, SkinColors.Amber);
        _activateGoldenPassButton = golden.AddButton("Join", "PASS_JOIN", ButtonKind.Secondary).Smaller().Sized(158, 66);
        (_activateGoldenPassButton.Padded(new Insets(10, 2, 10, SkinArt.Lip)).MinSize, _activateGoldenPassButton.StandsBack) =
            (default, true);
        OnClick(_activateGoldenPassButton, () => this.Event1(ButtonType.ActivateGoldenPass));
        _goldenPathActiveObject = golden.AddIcon(Icons.Check, 56, Paper.Green);
        AddLineName(sides, "PASS_LINE_FREE", FreeRewardOffsetY, Color.Hex(0x9DB9DB));

        _vexelPassScrollRect = page.AddScrollArea("Track", horizontal: true).Filling(new Insets(180, 0, 0, 0));
        _vexelPassScrollRect.Padding = new Insets(0, 0, 0, 20);
        _vexelPassScrollRect.Thumb!.Object.Require<Image>().Color = Paper.Pencil;
        // Tags and prizes are placed by their own offsets, which an automatic layout would
        // override.
        TrackContent.Layout = null;
        var rope = SeasonArt.Rope(FirstRewardOffsetX, RewardsOffsetX);
        // The ropes and the bar are created here, before any pooled view is added, so tags and
        // prizes lie over them.
        foreach (var y in (float[])[GoldenRewardsOffsetY, FreeRewardOffsetY])
            TrackContent.AddImage("Rope", rope).Spanning(Anchor.TopLeft, Anchor.TopRight).Sized(null, 30).Position = new Vector2(0, y - 14);
        _anchorsProgressSlider = TrackContent.AddProgressBar(22).Spanning(Anchor.TopLeft, Anchor.TopRight);
        _anchorsProgressSlider.Position = new Vector2(0, AnchorsOffsetY);
    }

    private static Element AddLineName(Element sides, string term, float y, Color color)
    {
        var sign = sides.AddSlip("Line", color).At(Anchor.TopLeft, 0, y + 22).Sized(176, 170).Padded(new Insets(8, 12)).Turned(-2);
        sign.LaidOut(new Column(24, Stretches: false));
        sign.AddStyled("Name", term, SkinText.Lettered, 30, Paper.Ink).Wraps = false;
        return sign;
    }

    private void BuildTasks(Element page)
    {
        var daily = PageOf(TabType.DailyTasks, page);
        var notes = daily.Add("Notes").Filling().LaidOut(new Grid(VexelPassDailyTaskView.Size, 22, Columns: 2));
        _tabs[(int)TabType.DailyTasks].Content = notes;
        // A sibling of the notes and not one of them, so it takes no cell in the grid and stays
        // out of the pooled views.
        _noDailyTasks = daily.AddInkHeading("PASS_NO_DAILY").Filling().Aligned(Anchor.Center).Hidden();

        var area = PageOf(TabType.EventTasks, page).AddScrollArea("Notes").Filling();
        area.Thumb!.Object.Require<Image>().Color = Paper.Pencil;
        area.Content!.LaidOut(new Grid(VexelPassEventTaskView.Size, 18, Columns: 2));
        _tabs[(int)TabType.EventTasks].Content = area.Content!;
    }

    private void BuildCorner()
    {
        OnClick(_book.AddIconButton("Info", Icons.Question, size: 76).At(Anchor.TopRight, -72, -34), () => this.Event1(ButtonType.Info));
        var close = _book.AddWayOut("Close", Icons.Close, 84).At(Anchor.TopRight, 26, -34);
        close.Keys = [Key.K];
        OnClick(close, () => this.Event1(ButtonType.Back));
        // Everything below is added for developers alone; other players get no button that sends
        // AddPoints.
        if (!Runtime.IsDeveloper)
            return;

        var points = _book.AddIconButton("AddPoints", Icons.Plus, size: 60).At(Anchor.BottomRight, 20, 20);
        points.Clicked += () => this.Event1(ButtonType.AddPoints);
    }

    private sealed class Tab(Button button, Element sign, RedNotifyDotController dot)
    {
        public Button Button => button;

        /// <summary>What can be seen of the button.</summary>
        public Element Sign => sign;

        public Element Root { get; set; } = null!;

        /// <summary>Holds the tab's pooled views.</summary>
        public Element Content { get; set; } = null!;

        public void SetSelected(bool isSelected)
        {
            // The chosen tab is lighter and stands 12 higher. The others reach down to -58 + 110 =
            // 52, which is 24 below the page's top at 28, the strip set by TabBehindPage.
            button.Color = isSelected ? Paper.Cream : Paper.Cream.Darker(0.25f);
            (Root.Shown, button.Position) = (isSelected, button.Position with { Y = isSelected ? -70 : -58 });
        }

        public void SetNotificationDotActive(bool isActive) => dot.SetEnable(isActive);
    }
}
