using Gloamvale.Game.Battle.Menu;
using Gloamvale.Game.Battle.Pickups;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle.Menu;

/// <summary>A weapon's picture with its badges.</summary>
public sealed class PvPWeaponCell
{
    private const float LockedOpacity = 0.4f;

    private readonly Image _picture;
    private readonly Element _hint;
    private readonly Element _badge;
    private readonly Image _badgeIcon;
    private readonly Label _count;
    private readonly Element _chosenMark;
    private PvPWeaponId? _drawn;

    /// <param name="card">What is marked when the weapon is chosen.</param>
    public PvPWeaponCell(Element card, Element frame)
    {
        _chosenMark = card.AddImage("Chosen", SkinArt.ChosenFrame).Filling().Hidden();
        _picture = frame.AddImage("Weapon").Filling(10).With(picture => picture.KeepsAspect = true).Hidden();
        _hint = frame.AddImage("Hint", Icons.Plus, SkinColors.Lilac).Sized(40, 40).At(Anchor.Center);
        _badge = frame.Add("Badge").Sized(64, 32).At(Anchor.BottomRight, -6, -4);
        _badgeIcon = _badge.AddIcon(Icons.Clock, 28, SkinColors.Cream).At(Anchor.Left);
        _count = _badge.AddStyled("Count", null, SkinText.Outlined, 28, SkinColors.Cream).At(Anchor.Right);
    }

    public PvPWeaponId? Weapon { get; private set; }

    public void Show(in PvPLoadoutCell cell)
    {
        Weapon = cell.Weapon;
        (_chosenMark.Shown, _picture.Shown, _hint.Shown) = (cell.Check, cell.Weapon is not null, cell.Weapon is null);
        _picture.Opacity = cell.Ad ? LockedOpacity : 1;
        (_badge.Shown, _count.Text) = (cell.Ad || cell.Clock, cell.Count);
        (_badgeIcon.Artwork, _badgeIcon.Color) = cell.Ad ? (Icons.Video, SkinColors.Amber) : (Icons.Clock, SkinColors.Cream);
        if (cell.Weapon is not { } weapon || weapon == _drawn)
            return;

        _drawn = weapon;
        var sprite = SpritesHolder.KeyOf(PvPItemLooks.KindOf(weapon));
        _picture.Artwork = new PictureArtwork(_picture.Runtime.Content.Require<Picture>(sprite));
    }
}
