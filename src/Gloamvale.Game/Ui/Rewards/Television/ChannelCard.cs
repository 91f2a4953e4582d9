/*
 * Paints one column of the guide: a title, a picture of the reward, its count, and a tick or a
 * highlight. OnAttach builds the parts, so it has to run before Show, which may then be called
 * again whenever progress changes. TitleOf, PictureOf and ItemOf keep no state. The window or its
 * view calls them too, so that sign, reward panel and guide agree on a reward.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.Television;

/// <summary>A programme, and what it pays: a column of the guide, and no card, as it can't be chosen.</summary>
public sealed class ChannelCard : Element
{
    private Label _programme = null!;
    private Image _reward = null!;
    private Label _count = null!;
    private Image _check = null!;
    private Element _next = null!;

    /// <summary>
    /// Rungs count from 0 and terms from 1, so rung 0 is VEXEL_TV_1.
    /// </summary>
    public static string TitleOf(int rung) => $"VEXEL_TV_{rung + 1}";

    public static async Task<Artwork> PictureOf(ItemData item, StoreSpriteHolder sprites) => item.id switch
    {
        nameof(ItemType.Apple) => Icons.Apple,
        nameof(ItemType.SkinBox) => await sprites.GetSprite(nameof(PayoutId.NeighborSkinBox)) ?? Icons.Gift,
        Const.RndTrap => Icons.Question,
        _ => await sprites.GetSprite(item.id) ?? Icons.Gift,
    };

    /// <summary>None for apples, which are golden ones here.</summary>
    public static ItemType ItemOf(ItemData item) =>
        item.id != nameof(ItemType.Apple) && EnumNames.TryParse(item.id, out ItemType type) ? type : ItemType.None;

    /// <param name="watched">How many programmes the player has seen today.</param>
    public async Task Show(int rung, int watched, ItemData item, StoreSpriteHolder sprites, CancellationToken token)
    {
        (_programme.Term, _count.Text) = (TitleOf(rung), $"+{item.count}");
        (_check.Shown, _next.Shown, Opacity) = (rung < watched, rung == watched, rung < watched ? 0.7f : 1);
        // With 2 watched, rungs 0 and 1 are ticked and faded, rung 2 is amber, and later ones are
        // plain.
        _programme.Color = rung == watched ? SkinColors.Amber : SkinColors.Cream;

        // The sprite may come late, so texts and marks are set before the wait, and a cancelled
        // token leaves the picture alone.
        var picture = await PictureOf(item, sprites);
        if (!token.IsCancellationRequested)
            _reward.Artwork = picture;
    }

    protected override void OnAttach()
    {
        this.Sized(292, 250).LaidOut(new Column(6) { Alignment = Anchor.Top }).Padded(new Insets(14, 12));
        _next = this.AddImage("Next", SkinArt.Bar, SkinColors.Amber with { A = 0.2f }).Filling();
        _programme = this.AddHudText().Sized(260, 78).With(label => label.FontSize = 29);
        _reward = this.AddIcon(Icons.Gift, 112);
        _count = this.AddHudText().With(label => label.FontSize = 34);
        _check = this.AddIcon(Icons.Check, 84, SkinColors.Moss.Lighter(0.4f)).At(Anchor.BottomRight, -10, -10);
    }
}
