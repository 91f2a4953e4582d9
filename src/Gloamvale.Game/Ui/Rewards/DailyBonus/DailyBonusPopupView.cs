/*
 * Shows the daily bonus popup as a house front: six shuttered windows and a door for the days, a
 * month bar with lamps, and a countdown. Build creates the parts and keeps the changing ones in
 * fields, so it has to run before the other methods touch them. ShowProgress and ShowWait only
 * restate those parts from the numbers given. ComeIn starts an endless shadow loop, which OnPush
 * stops when it puts the days and the door back to rest.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Payouts;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.DailyBonus;

[WindowTemplate(WindowType.DailyBonusPopup, WindowAttribute.Modal)]
public sealed class DailyBonusPopupView : ViewUi<DailyBonusPopupController, IDailyItemClick, ICloseButtonClick>
{
    private const int Windows = 6;
    private const int Columns = 3;
    private const int MostLamps = 8;
    private const float BarWidth = 1100;

    private readonly List<Image> _lamps = [];
    private Image _tint = null!;
    private Element _house = null!;
    private ProgressBar _month = null!;
    private Label _opened = null!;
    private Label _wait = null!;
    private Image _shadow = null!;

    public override WindowCanvasConfig CanvasConfig => WindowCanvasConfig.Unasked;

    /// <summary>In their order; the last one is the door.</summary>
    public List<BaseDailyRewardItemView> Days { get; } = [];

    public DailyRewardSkinItemView Door { get; private set; } = null!;

    public Purse Purse { get; private set; } = null!;

    public void ComeIn()
    {
        this.ScaleFadeIn(_tint, _house);
        // A loop left from an earlier call would otherwise go on moving the same shadow beside the
        // new one.
        Runtime.Tweens.StopFor(_shadow);

        // Now and then somebody passes the dark window.
        Runtime.Tweens.Number(_shadow, 0, 1, 9, time => _shadow.Position = new Vector2(float.Lerp(-150, 700, time), 14))
            .Looped().Unscaled();
    }

    /// <summary>The bar is as full as the cycle, and each week that is over has lit its lamp.</summary>
    public void ShowProgress(int earned, int days, int daysInWeek)
    {
        // With no days the division would give NaN, so the bar is set to empty instead.
        _month.Value = days == 0 ? 0 : (float)earned / days;
        _opened.Text = $"{Runtime.Texts.Get("DAILY_BONUS_SIGN")}: {earned}/{days}";
        foreach (var (index, lamp) in _lamps.Index())
        {
            // Lamps count from zero, so with seven-day weeks lamp 0 stands for day 7 and lamp 1
            // for day 14. A lamp whose week ends beyond the cycle is hidden: 30 days show four.
            var end = (index + 1) * daysInWeek;
            (lamp.Shown, lamp.Artwork) = (end <= days, end <= earned ? HouseFront.LitLamp : HouseFront.Lamp);
            // Takes off half the lamp's width of 54 to centre it on the week's end: day 7 of 28
            // gives 1100 * 7 / 28 - 27 = 248.
            lamp.Position = new Vector2(days == 0 ? 0 : BarWidth * end / days - 27, lamp.Position.Y);
        }
    }

    /// <param name="seconds">Until the next shutters can be opened; 0 when they can.</param>
    public void ShowWait(int seconds)
    {
        _wait.Shown = seconds > 0;
        _wait.SetTerm("DAILY_BONUS_WAIT", $"{TimeSpan.FromSeconds(seconds):hh\\:mm\\:ss}");
    }

    /// <summary>
    /// Door is also in Days, so its state is reset by the loop; only its costume and camera picture
    /// need the extra calls.
    /// </summary>
    public override void OnPush()
    {
        Runtime.Tweens.StopFor(_shadow);
        Days.ForEach(day => day.SetState(BaseDailyRewardItemView.ViewState.None));
        Door.HideSkin();
        Door.Stage.Release();
    }

    protected override void Build(Element root)
    {
        _tint = root.AddTint();
        _house = root.AddImage("House", HouseFront.Wall).At(Anchor.Center, 0, 6).Sized(HouseFront.Size.X, HouseFront.Size.Y);

        // Fills the grid row by row: i = 4 is column 1, row 1, at (520, 574).
        for (var i = 0; i < Windows; i++)
            Days.Add(_house.Add<DailyRewardItemView>($"Day{i + 1}").At(Anchor.TopLeft, 135 + i % Columns * 385, 230 + i / Columns * 344));
        Days.Add(Door = _house.Add<DailyRewardSkinItemView>("Day7").At(Anchor.BottomRight, -80, -22));
        // The event carries no day. SetState leaves only an Active day's button interactable.
        foreach (var day in Days)
            OnClick(day.Button, () => this.Event1());

        var attic = _house.AddImage("Attic", HouseFront.DarkWindow).At(Anchor.TopRight, -140, 200).Sized(150, 104);
        // The mask hides the shadow outside the pane, which is far narrower than the shadow's run
        // from -150 to 700.
        var glass = attic.Add("Glass").Filling(11).With(pane => pane.Masks = true);
        _shadow = glass.AddImage("Shadow", HouseFront.Shadow).At(Anchor.BottomLeft).Sized(100, 100);

        var ribbon = _house.AddImage("Ribbon", SkinArt.Ribbon).At(Anchor.Top, 0, 20).Sized(760, 104).Turned(-1.2f);
        ribbon.AddStyled("Title", "DAILY_BONUS_TITLE", SkinText.Title, 54, SkinColors.Amber).At(Anchor.Center).Sized(680, 88).Wraps = false;
        OnClick(_house.AddWayOut("Close", Icons.Close, 80).At(Anchor.TopRight, 56, 92).Turned(5), () => this.Event2());

        var fence = _house.Add("Month").At(Anchor.Bottom, 0, 44).Sized(BarWidth, 40);
        _month = fence.AddProgressBar().Filling();
        var words = fence.AddRow(48).At(Anchor.Bottom, 0, 40);
        _opened = AddWords();
        AddWords().Term = "DAILY_BONUS_LAMPS";
        _wait = AddWords().Colored(SkinColors.Amber);
        // The lamps lie on top of each other at x = 0 until ShowProgress spreads them.
        for (var i = 0; i < MostLamps; i++)
            _lamps.Add(fence.AddImage("Lamp", HouseFront.Lamp).At(Anchor.TopLeft, 0, -26).Sized(54, 74));

        Purse = root.AddHudPlate("Apples").At(Anchor.TopRight, -48, 28).AddPurse(awaitsGains: true);

        Label AddWords() => words.AddHudText().With(label => (label.FontSize, label.Wraps) = (26, false));
    }
}
