/*
 * Builds the window of the television and repaints it on demand. Build fills the fields, so it
 * must come before ShowProgress, which sets mood, guide and sign from the count of watched clips,
 * and before ShowTimes, which sets the two clocks and the Watch button. The view decides nothing
 * about rewards: clicks leave it as BtnType events, and the ladder comes in as an argument.
 * Pictures load in tasks of their own, held to the view's token.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Ads.Local;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Payouts;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.Television;

[WindowTemplate(WindowType.VexelTV, WindowAttribute.Modal)]
public sealed class VexelTvView : ViewUi<VexelTv, VexelTvView.IBtnClick>
{
    /// <summary>
    /// The cards are made once and then shown or hidden. A longer ladder needs a higher number
    /// here, or its later rungs have no column.
    /// </summary>
    private const int MostChannels = 6;
    private const float Margin = 44;

    [Inject] private readonly StoreSpriteHolder _sprites = null!;

    private readonly ChannelCard[] _channels = new ChannelCard[MostChannels];
    private Label _reset = null!;
    private Element _programme = null!;
    private Label _programmeTitle = null!;
    private Image _reward = null!;
    private Label _count = null!;
    private Label _wait = null!;
    private Element _closeDown = null!;

    public enum BtnType
    {
        Close = 0,
        Watch = 1,
    }

    public interface IBtnClick : IEvent<IBtnClick, BtnType>;

    public LonelyTelevision Television { get; private set; } = null!;

    public Button Watch { get; private set; } = null!;

    public Element WatchRoot { get; private set; } = null!;

    public Purse Purse { get; private set; } = null!;

    /// <summary>
    /// Watched is both a count and the index of the next clip: with 2 watched, ladder[2] is
    /// announced. Trap is the item that a random trap turned out to be, or null.
    /// </summary>
    public void ShowProgress(IReadOnlyList<ItemData> ladder, int watched, string? trap)
    {
        Television.Mood = watched;
        for (var rung = 0; rung < _channels.Length; rung++)
        {
            _channels[rung].Shown = rung < ladder.Count;
            if (rung < ladder.Count)
                _channels[rung].Show(rung, watched, Revealed(ladder[rung], rung < watched), _sprites, Token).Forget(Log);
        }

        // An empty ladder counts as over too. ladder[watched] is read only when it isn't, which
        // keeps the index in range.
        var isOver = watched >= ladder.Count;
        (_programme.Shown, _closeDown.Shown) = (!isOver, isOver);
        if (!isOver)
            Announce(watched, ladder[watched], Token).Forget(Log);

        // A random trap keeps its question mark until its clip has been watched, and then shows
        // what it was. The change is made on a copy, so the ladder itself still holds the random
        // one.
        ItemData Revealed(ItemData item, bool isWatched) =>
            isWatched && trap is not null && item.id == Core.Const.RndTrap ? item with { id = trap } : item;
    }

    /// <param name="wait">Seconds until the next clip may be watched.</param>
    /// <param name="untilReset">Until the ladder begins anew.</param>
    public void ShowTimes(int wait, TimeSpan untilReset)
    {
        (Watch.Interactable, _wait.Opacity) = (wait == 0, wait == 0 ? 0 : 1);
        // A wait of 75 reads 01:15. At 0 the text is only made transparent, not hidden like the
        // signs.
        _wait.Text = TimeSpan.FromSeconds(wait).ToString(@"mm\:ss");
        // Whole days are left out of this format, so exactly at midnight, with a full day to go,
        // it reads 00:00:00.
        _reset.SetTerm("VEXEL_TV_RESET", untilReset.ToString(@"hh\:mm\:ss"));
    }

    protected override void Build(Element root)
    {
        // The hill fills the window and takes the pointer, so that clicks beside the buttons don't
        // reach what lies behind.
        root.AddImage("Hill", TelevisionArt.Hill).Filling().CatchesPointer = true;

        // A clip grows out of the tube, and shrinks back into it.
        var (x, y) = (CommercialScreen.Seed - LonelyTelevision.Tube) is var middle ? (middle.X, middle.Y) : default;
        // Tube is the offset from the set's middle to its tube. Taking it off the seed puts the
        // tube, and not the set, where the clip grows: x is the seed's plus 49.
        Television = root.Add<LonelyTelevision>("Television").At(Anchor.Center, x, y).Sized(620, 400);

        var bar = root.AddRow(34).At(Anchor.TopLeft, Margin, 32);
        OnClick(bar.AddWayOut("Back", Icons.Left, 88), () => this.Event1(BtnType.Close));
        bar.AddTitle("VEXEL_TV_TITLE").Turned(-2).With(title => (title.FontSize, title.Wraps) = (56, false));
        root.AddHudText("VEXEL_TV_TEXT").At(Anchor.TopLeft, Margin + 20, 190).Sized(420).Aligned(Anchor.Left).FontSize = 34;

        var top = root.AddRow(24).At(Anchor.TopRight, -Margin, 32);
        var clock = top.AddHudPlate("Reset");
        clock.AddIcon(Icons.Clock, 44, SkinColors.Amber);
        _reset = clock.AddHudText().With(label => (label.FontSize, label.Wraps) = (34, false));
        Purse = top.AddHudPlate("Apples").AddPurse(awaitsGains: true);

        _programme = AddSign(root, "Programme");
        _programme.AddNote("VEXEL_TV_NEXT");
        // The minimum height keeps the button below from jumping between short and long titles.
        _programmeTitle = _programme.AddHeading().With(title => title.MinSize = new Vector2(0, 100));
        WatchRoot = _programme.AddColumn(10);
        Watch = WatchRoot.AddButton("Watch", "VEXEL_TV_WATCH", icon: Icons.Play);
        // Picture and count are children of the button, so that the reward is part of what is
        // pressed.
        _reward = Watch.AddIcon(Icons.Apple, 64);
        _count = Watch.AddStyled("Count", null, SkinText.Strong, 38, SkinColors.Ink).With(label => label.Wraps = false);
        _wait = WatchRoot.AddNote().Colored(SkinColors.Cream);
        OnClick(Watch, () => this.Event1(BtnType.Watch));

        // Lies in the same place as the programme sign. ShowProgress shows one of the two and
        // hides the other.
        _closeDown = AddSign(root, "CloseDown").Hidden();
        _closeDown.AddHeading("VEXEL_TV_OVER");
        _closeDown.AddText("VEXEL_TV_OVER_TEXT");

        // Cards are added in the order of the rungs, as ShowProgress matches card and rung by
        // index.
        var guide = root.AddWell("Guide").LaidOut(new Row(10)).Padded(14).At(Anchor.Bottom, 0, -26);
        for (var i = 0; i < _channels.Length; i++)
            _channels[i] = guide.Add<ChannelCard>("Channel");
    }

    private static Element AddSign(Element root, string name) =>
        root.AddPanel(name).At(Anchor.TopRight, -60, 220).Sized(520).LaidOut(new Column(22)).Padded(new Insets(46, 44));

    /// <summary>
    /// Fills the sign for the next clip. It gets the item as the ladder has it, so a random trap
    /// isn't given away.
    /// </summary>
    private async Task Announce(int rung, ItemData item, CancellationToken token)
    {
        (_programmeTitle.Term, _count.Text) = (ChannelCard.TitleOf(rung), $"+{item.count}");
        var picture = await ChannelCard.PictureOf(item, _sprites);
        // The question mark is tinted with ink and other pictures keep their own colours under
        // white. The colour is set in both cases because the same image is used for the next
        // reward.
        if (!token.IsCancellationRequested)
            (_reward.Artwork, _reward.Color) = (picture, picture == Icons.Question ? SkinColors.Ink : Color.White);
    }
}
