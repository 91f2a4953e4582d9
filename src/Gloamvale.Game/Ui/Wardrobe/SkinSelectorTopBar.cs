/*
 * Runs the wardrobe's outer frame: a backdrop with tabs on a rail, and one selector window at a
 * time to go with them. Each tab change passes through SetActiveTab, which marks the tab, closes
 * both selectors and opens the one wanted, handing the man on to the catalogue. The window
 * handler's open event then leads to LeadToCards, which links the chosen tab with the cards of the
 * selector on top. From OnPop to OnPush the world's camera is off. The tags, backdrop and icons
 * are painted from vector shapes.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Payouts;
using Gloamvale.Game.Ui.Skin;
using SkiaSharp;

namespace Gloamvale.Game.Ui.Wardrobe;

/// <summary>The open wardrobe: a rail with a tab for each man, and the selector of whichever hangs in front.</summary>
public sealed class SkinSelectorTopBar(
    SkinSelectorTopBarView view, IWindowHandler windows, IWindowControllerFactory sceneWindows, AnalyticProvider analytics)
    : Controller<SkinSelectorTopBarView>(view, windows), SkinSelectorTopBarView.IBtnClick
{
    private SkinSelectorTopBarPopupData _data;

    public override void Open(object? openData)
    {
        // The house tab is offered only where the window factory knows the house window.
        ConcreteView.ShowHouses(sceneWindows.Contains(WindowType.HouseSkin));
        // Must come before SetActiveTab, or the opening of the first selector would pass unheard.
        WindowHandler.OpenWindowEvent += LeadToCards;
        _data = openData is SkinSelectorTopBarPopupData data ? data : new(SelectSkinTab.NeighbourSkin, NpcType.Neighbor);
        SetActiveTab(_data.StartTab, _data.NpcType);
    }

    public override void OnClose()
    {
        // The order matters: stop listening, close the selectors, tell the caller, and only then
        // drop the data that holds the callback.
        WindowHandler.OpenWindowEvent -= LeadToCards;
        CloseSelectors();
        Runtime.Drawing.WantsCleaning = true;
        Runtime.Log.Raise(_data.OnClose);
        _data = default;
    }

    public void OnEvent(SkinSelectorTopBarView.BtnType button)
    {
        switch (button)
        {
            case SkinSelectorTopBarView.BtnType.Back:
                Close();
                break;
            case SkinSelectorTopBarView.BtnType.Balance:
                WindowHandler.OpenWindow(WindowType.Shop);
                analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.ApplesBalance);
                break;
            case SkinSelectorTopBarView.BtnType.NeighbourSkin:
                Choose(SelectSkinTab.NeighbourSkin, NpcType.Neighbor);
                break;
            case SkinSelectorTopBarView.BtnType.PolicemanSkin:
                Choose(SelectSkinTab.PolicemanSkin, NpcType.Policeman);
                break;
            // HouseSkin lands here. Its NpcType.None goes unused, because the house window is
            // opened without a man.
            default:
                Choose(SelectSkinTab.HouseSkin, NpcType.None);
                break;
        }
    }

    private void Choose(SelectSkinTab tab, NpcType man)
    {
        // A press on the chosen tab would only close and reopen the same selector. Open goes past
        // this check, as SelectedTab may already equal the start tab while no selector is open.
        if (tab != ConcreteView.SelectedTab)
            SetActiveTab(tab, man);
    }

    private void SetActiveTab(SelectSkinTab tab, NpcType man)
    {
        // The tab is marked before the selector opens, because LeadToCards attaches the cards to
        // SelectedTab.
        ConcreteView.SelectTab(tab);
        CloseSelectors();
        if (tab == SelectSkinTab.HouseSkin)
            WindowHandler.OpenWindow(WindowType.HouseSkin);
        else
            WindowHandler.OpenWindow(WindowType.SkinsCatalog, man);
    }

    private void LeadToCards(WindowType opened)
    {
        // The event is not limited to selectors, so the window on top is asked whether it has
        // cards; otherwise the link stays as it was.
        if (WindowHandler.GetTopWindow()?.View is ISelectorView selector)
            ConcreteView.LeadTo(selector.CardList);
    }

    private void CloseSelectors()
    {
        // Both are closed, so callers needn't know which one is in front.
        WindowHandler.CloseWindow(WindowType.SkinsCatalog);
        WindowHandler.CloseWindow(WindowType.HouseSkin);
    }
}

[WindowTemplate(WindowType.SkinSelectorTopBar, WindowAttribute.Modal)]
public sealed class SkinSelectorTopBarView : ViewUi<SkinSelectorTopBar, SkinSelectorTopBarView.IBtnClick>
{
    /// <summary>What selectors leave free at the top.</summary>
    public const float Height = 168;

    private const float Margin = 44;
    /// <summary>
    /// Goes with the rail that DrawWardrobe paints from 26 to 41 of 1080: counted from 22, that is
    /// 4 to 19 within a tag, where its hook bends over. Move one and the other must follow.
    /// </summary>
    private const float RailY = 22;

    private static readonly Artwork Backdrop = new DrawnArtwork(new Vector2(1920, 1080), DrawWardrobe);
    /// <summary>
    /// The tabs share these two pictures and only swap between them.
    /// </summary>
    private static readonly Artwork Tag = TagIn(SkinColors.Blue);
    private static readonly Artwork ChosenTag = TagIn(SkinColors.Amber);

    private readonly Dictionary<SelectSkinTab, (Button Button, Label Title)> _tabs = [];
    /// <summary>
    /// The camera that OnPop turned off, kept so that OnPush turns on the same one and not
    /// whichever is current by then.
    /// </summary>
    private Camera? _covered;

    public enum BtnType
    {
        Back = 0,
        Balance = 1,
        NeighbourSkin = 2,
        PolicemanSkin = 3,
        HouseSkin = 4,
    }

    public interface IBtnClick : IEvent<IBtnClick, BtnType>;

    public SelectSkinTab SelectedTab { get; private set; }

    public void ShowHouses(bool isShown) => _tabs[SelectSkinTab.HouseSkin].Button.Shown = isShown;

    /// <summary>Makes an arrow lead from the tab to its cards, and not to the price beside them.</summary>
    public void LeadTo(Element cards) => _tabs[SelectedTab].Button.Page = cards;

    /// <summary>Its tag hangs lower than the others, and swings for a moment.</summary>
    public void SelectTab(SelectSkinTab tab)
    {
        SelectedTab = tab;
        foreach (var (other, (button, title)) in _tabs)
        {
            var isChosen = other == tab;
            (button.Artwork, button.Position) = (isChosen ? ChosenTag : Tag, new Vector2(0, isChosen ? 12 : 0));
            (title.FontSize, title.Color) = (isChosen ? 40 : 36, isChosen ? SkinColors.Ink : SkinColors.Cream);
        }

        var chosen = _tabs[tab].Button;
        _tabs.Values.Select(each => each.Button).BringToFront(chosen);
        // A swing still running on this tag is stopped first. The new one makes five half swings
        // in 1.2 seconds, each weaker: 5 * 1 * 0.9 = 4.5 at a tenth of the time, -3.5 at three
        // tenths, and 0 at the end, so the tag comes to rest straight.
        Runtime.Tweens.StopFor(chosen.Object);
        _ = Runtime.Tweens.Number(chosen.Object, 0, 1, 1.2f, share => chosen.Turned(5 * float.SinPi(share * 5) * (1 - share))).Unscaled();
    }

    /// <summary>Nothing of the world can be seen behind the wardrobe, so none of it is drawn.</summary>
    public override Task OnPop()
    {
        _covered = Infrastructure.Camera;
        _covered?.Enabled = false;
        return Task.CompletedTask;
    }

    public override void OnPush()
    {
        _covered.OrNull()?.Enabled = true;
        _covered = null;
    }

    protected override void Build(Element root)
    {
        root.AddImage("Backdrop", Backdrop).Filling().CatchesPointer = true;
        OnClick(root.AddWayOut("Back", Icons.Left, 88).At(Anchor.TopLeft, Margin, 48), () => this.Event1(BtnType.Back));

        var rail = root.AddRow(28).At(Anchor.TopLeft, 190, RailY);
        AddTab(SelectSkinTab.HouseSkin, BtnType.HouseSkin, Icons.Home);
        AddTab(SelectSkinTab.NeighbourSkin, BtnType.NeighbourSkin, WardrobeIcons.Bucket);
        AddTab(SelectSkinTab.PolicemanSkin, BtnType.PolicemanSkin, WardrobeIcons.Helmet);

        var purse = root.AddPlateButton("Purse").At(Anchor.TopRight, -Margin, 48);
        purse.AddPurse();
        OnClick(purse, () => this.Event1(BtnType.Balance));

        void AddTab(SelectSkinTab tab, BtnType type, Artwork icon)
        {
            // The type's name goes into the text key as well, so HouseSkin asks for
            // WARDROBE_HouseSkin.
            var button = rail.AddControl<Button>($"{type}", Tag, growth: 0.03f).Sized(null, 128);
            // Turning about its top edge makes the tag swing from the hook.
            button.Pivot = Anchor.Top;
            // The 40 at the top keeps icon and title on the card, which begins 36 down.
            button.LaidOut(new Row(14)).Padded(new Insets(30, 40, 30, 8)).AddIcon(icon, 58);
            _tabs[tab] = (button, button.AddStyled("Title", $"WARDROBE_{type}", SkinText.Strong, 36, SkinColors.Cream)
                .With(title => title.Wraps = false));
            OnClick(button, () => this.Event1(type));
        }
    }

    /// <summary>A tag of card, on a hook that goes over the rail.</summary>
    private static DrawnArtwork TagIn(Color color) => new(new Vector2(260, 128), (canvas, size) =>
    {
        const float Top = 36;
        var middle = size.X / 2;
        // The hook starts 6 below the card's edge and is painted first, so the card hides its
        // foot.
        using var hook = Sketch.Path($"M{middle:0} {Top + 6} V18 C{middle:0} 4 {middle - 26:0} -8 {middle - 24:0} 12");
        using var tag = Sketch.Crooked(new Rect(0, Top, size.X, size.Y - Top), 22, 4, seed: 4);
        // One path painted twice: 13 wide in ink, then 6 in lilac, which leaves an ink edge of 3.5
        // on either side.
        canvas.Outline(hook, SkinColors.Ink, 13);
        canvas.Outline(hook, SkinColors.Lilac, 6);
        canvas.Shadow(tag, 7, 6);
        canvas.Outline(tag, SkinColors.Ink, 9);
        canvas.Fill(tag, color.Lighter(0.2f), color, color.Darker(0.15f));
    })
    { Bleed = 22 };

    private static void DrawWardrobe(SKCanvas canvas, Vector2 size)
    {
        const int Boards = 14;
        // What is scaled by unit follows the height, with 1080 as 1; the boards share the width,
        // about 137 each at 1920.
        var (board, unit) = (size.X / Boards, size.Y / 1080);
        using var wall = Sketch.Crooked(new Rect(default, size).Inset(-2), 0, 0, seed: 0);
        canvas.Fill(wall, SkinColors.Ink, SkinColors.Night, Color.Hex(0x3A2B6C));
        for (var i = 0; i < Boards; i++)
        {
            // Taking 3 off either side leaves a dark gap of 6 between boards, and 20 more at top
            // and bottom puts their crooked ends outside the picture. The index as seed gives each
            // board its own shape.
            using var plank = Sketch.Crooked(new Rect(i * board + 3, -20, board - 6, size.Y + 40), 4, 5, i);
            canvas.Fill(plank, SkinColors.Violet with { A = i % 2 == 0 ? 0.16f : 0.28f });
        }

        var (stand, light) = (size * new Vector2(0.82f, 0.5f), SkinColors.Lilac with { A = 0.4f });
        // The glow fades to the same lilac at alpha 0, and the circle drawn with it has the
        // gradient's radius, so no rim shows.
        using var shine = SKShader.CreateRadialGradient(
            new SKPoint(stand.X, stand.Y), 560 * unit, [light.ToSkia(), (light with { A = 0 }).ToSkia()], SKShaderTileMode.Clamp);
        using var lamp = new SKPaint { Shader = shine };
        canvas.DrawCircle(stand.X, stand.Y, 560 * unit, lamp);
        using var floor = Sketch.Crooked(new Rect(-4, size.Y * 0.93f, size.X + 8, size.Y * 0.1f), 0, 3, seed: 1);
        canvas.Fill(floor, SkinColors.Ember.Darker(0.72f), SkinColors.Ink);
        // Painted last, so that it lies over boards and glow. It runs 20 past both sides, which
        // keeps its ends out of sight.
        using var rail = Sketch.Crooked(new Rect(-20, 26 * unit, size.X + 40, 15 * unit), 6, 1, seed: 2);
        canvas.Shadow(rail, 10, 8);
        canvas.Outline(rail, SkinColors.Ink, 8);
        canvas.Fill(rail, SkinColors.Amber.Lighter(0.3f), SkinColors.Ember, SkinColors.Ember.Darker(0.4f));
    }
}

internal static class WardrobeIcons
{
    /// <summary>
    /// Later shapes cover earlier ones: the handle goes under the body, and the opening over the
    /// body's upper edge.
    /// </summary>
    public static readonly Artwork Bucket = Icons.Painted(
        ("M4 8Q12 -4 20 8L18.4 8Q12 0 5.6 8Z", SkinColors.Lilac),
        ("M3 7.6H21L18.6 21.4Q12 23.4 5.4 21.4Z", Color.Hex(0xB9C2D6)),
        ("M3 7.6Q12 11.4 21 7.6Q12 4.6 3 7.6Z", SkinColors.Violet));

    /// <summary>
    /// The star comes last, as it lies on the dome.
    /// </summary>
    public static readonly Artwork Helmet = Icons.Painted(
        ("M10.6 1.6H13.4V6H10.6Z", SkinColors.Amber),
        ("M4.6 18Q4 4.6 12 4.4Q20 4.6 19.4 18Z", SkinColors.Blue),
        ("M2 18.2Q12 14.6 22 18.2L20.6 21.4Q12 18.4 3.4 21.4Z", SkinColors.Night.Lighter(0.12f)),
        ("M12 8.4 13.4 11 16.2 11.3 14.1 13.2 14.7 16 12 14.6 9.3 16 9.9 13.2 7.8 11.3 10.6 11Z", SkinColors.Amber));
}
