/*
 * Lays out the shop's window and turns presses into events for Shop. Build makes the bar, the
 * scroll area and the row of dots, and hands them to ShopPages, which fills them later. Initialize
 * adds the restore button where the store needs one, into a row that Build has made. The rest are
 * setters through which Shop shows its name, gems and balance.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Store.Shops.Views;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Payouts;
using Gloamvale.Game.Ui.Skin;
using SkiaSharp;

namespace Gloamvale.Game.Store.Shops;

[WindowTemplate(WindowType.Shop, WindowAttribute.Modal)]
public sealed class ShopView : ViewUi<Shop, IShopBtnClick, IShopPageBtnClick>
{
    private const float Margin = 44;
    private const float BarHeight = 150;

    private static readonly Artwork Backdrop = new DrawnArtwork(new Vector2(1920, 1080), DrawBackdrop);

    [Inject] private readonly IStoreProvider _store = null!;
    [Inject] private readonly ViewPool _pool = null!;

    private Label _name = null!;
    private Element _gemPurse = null!;
    private Label _gems = null!;
    private Element _restoreRoot = null!;

    public ShopPages Pages { get; private set; } = null!;

    public Purse Purse { get; private set; } = null!;

    public override async Task Initialize()
    {
        // Without the need for it, the row in the corner stays empty.
        if (!_store.NeedRestoreButton())
            return;
        var restore = await _pool.Place<RestoreButton>(Const.SHOP_RESTORE_BUTTON, _restoreRoot);
        OnClick(restore.Button, () => this.Event1(ShopBtn.Restore));
    }

    /// <summary>
    /// The shop "Summer" looks for "SHOP_NAME_Summer"; a shop without such a term gets the main
    /// page's title.
    /// </summary>
    public void SetShopName(string shopName) =>
        _name.Term = Runtime.Texts.Has("SHOP_NAME_" + shopName) ? "SHOP_NAME_" + shopName : "SHOP_PAGE_MAIN";

    public void SetGemCount(int count) => _gems.Text = $"{count}";

    public void ShowGems(bool isShown) => _gemPurse.Shown = isShown;

    /// <summary>
    /// For buttons that this view doesn't build, such as the one that ShopShelves places, so that
    /// they sound and report like the rest.
    /// </summary>
    public void OnButtonClick(ShopBtn button)
    {
        Infrastructure.AudioSystem.PlaySound(UiSounds.Button);
        this.Event1(button);
    }

    protected override void Build(Element root)
    {
        // The backdrop takes the presses that miss the controls, so they don't reach what lies
        // beneath the window.
        root.AddImage("Backdrop", Backdrop).Filling().CatchesPointer = true;

        var bar = root.AddRow(24).Spanning(Anchor.TopLeft, Anchor.TopRight, new Insets(Margin, 0)).Sized(null, BarHeight);
        bar.Pivot = Anchor.Top;
        var back = bar.AddWayOut("Back", Icons.Left, 88);
        // The keys that open the shop and the vending machine also close them.
        back.Keys = [Key.B, Key.N];
        OnClick(back, () => this.Event1(ShopBtn.Back));
        _name = bar.AddTitle().Turned(-2).With(title => (title.FontSize, title.MaxSize) = (56, new(310, 100)));
        var tabs = bar.AddRow(14).Growing();

        // ShowGems hides the whole plate, icon and count together, when nothing here is sold for
        // gems.
        _gemPurse = bar.AddHudPlate("Gems");
        _gemPurse.AddIcon(Icons.Gem, 52);
        _gems = _gemPurse.AddHudText().With(label => label.Wraps = false);
        var purse = bar.AddPlateButton("Purse");
        OnClick(purse, () => this.Event1(ShopBtn.ApplesBalance));
        Purse = purse.AddPurse(awaitsGains: true);

        // Starts 150 + 6 = 156 below the top, clear of the bar, and leaves 68 at the bottom for
        // the dots, the note and the restore button.
        var area = root.AddScrollArea("Shelves", horizontal: true).Filling(new Insets(0, BarHeight + 6, 0, 68));
        area.Padding = new Insets(Margin, 14, Margin, 34);
        var dots = root.AddRow(14).At(Anchor.Bottom, 0, -4);
        root.Add<WareNote>("About").At(Anchor.Bottom, 0, -30).Sized(1720, 38);
        _restoreRoot = root.AddRow().At(Anchor.BottomRight, -Margin, -4);

        // Adding it to the object attaches it, which creates the panels that Shop uses through
        // Pages.
        Pages = Object.Add(new ShopPages(area, tabs, dots));
        Pages.TabClicked += page =>
        {
            Infrastructure.AudioSystem.PlaySound(UiSounds.Button);
            // A page without a key is reported as an empty string, as the event carries no null.
            this.Event2(page.key ?? "");
        };
    }

    /// <summary>A wall of boards under a striped awning.</summary>
    private static void DrawBackdrop(SKCanvas canvas, Vector2 size)
    {
        const int Stripes = 24;
        // At 1920 by 1080 a stripe is 80 wide and the hem is 150, the bar's height. The smaller of
        // the two ratios counts: 960 by 1080 gives a hem of 75.
        var (stripe, hem) = (size.X / Stripes, BarHeight * Math.Min(size.X / 1920, size.Y / 1080));
        using var wall = Sketch.Crooked(new Rect(default, size).Inset(-2), 0, 0, seed: 0);
        canvas.Fill(wall, SkinColors.Ink, SkinColors.Night, Color.Hex(0x3A2B6C));
        // Each board spans two stripes, so 24 stripes make 12 boards. Opacity alternates: boards 0
        // and 4 have 0.2, boards 2 and 6 have 0.3.
        for (var board = 0; board < Stripes; board += 2)
        {
            // Each plank is 6 narrower than its two stripes, which leaves a gap, and it runs 20
            // past the top and bottom so that its ends don't show.
            using var plank = Sketch.Crooked(new Rect(board * stripe + 3, -20, 2 * stripe - 6, size.Y + 40), 4, 5, board);
            canvas.Fill(plank, SkinColors.Violet with { A = board % 4 == 0 ? 0.2f : 0.3f });
        }

        // Drawn last, so that it hangs over the boards. The factor takes it a little below the
        // bar, to 168 at full size.
        canvas.DrawAwning(size.X, hem * 1.12f, Stripes);
    }
}
