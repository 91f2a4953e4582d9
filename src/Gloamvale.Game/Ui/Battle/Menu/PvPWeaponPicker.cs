using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Battle.Menu;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle.Menu;

/// <summary>All weapons that can be chosen, in the battles' place, so that the neighbour who tries them on stays in view.</summary>
public sealed class PvPWeaponPicker
{
    private const int Columns = 4;

    private readonly Element _battles;
    private readonly Element _panel;
    private readonly Label _hint;
    private readonly List<(Button Card, PvPWeaponCell Cell, Label Name, Label Effect)> _cells = [];

    public PvPWeaponPicker(Element battles, Wiring wire)
    {
        _battles = battles;
        _panel = battles.Parent!.AddImage("Weapons", SkinArt.Card)
            .Filling(new Insets(-14, -14)).LaidOut(new Column(16)).Padded(34).Hidden();
        _panel.AddHeading("PvP/CHOOSE_WEAPON").FontSize = 46;
        _hint = _panel.AddNote();
        foreach (var row in PvPWeapons.Unlockable.Chunk(Columns))
        {
            var line = _panel.Add("Line").LaidOut(new Row(18, Stretches: true)).Growing();
            foreach (var weapon in row)
            {
                var card = line.AddCardButton($"{weapon}").Growing();
                var frame = card.AddWell("Frame").Padded(0).Growing();
                var name = card.AddStyled("Name", null, SkinText.Strong, 28, SkinColors.Cream).With(label => label.Wraps = false);
                var effect = card.AddStyled("Effect", null, SkinText.Body, 24, SkinColors.Lilac);
                _cells.Add((card, new PvPWeaponCell(card, frame), name, effect));
                wire(card, () => Picked?.Invoke(weapon));
            }
        }

        var close = _panel.AddIconButton("PickerClose", Icons.Close, size: 64).At(Anchor.TopRight, -14, 14);
        close.AddCornerKeyCap(Key.PadEast);
        wire(close, () => ClosePressed?.Invoke());
    }

    public event Action<PvPWeaponId>? Picked;

    public event Action? ClosePressed;

    public bool Shown
    {
        get => _panel.Shown;
        private set => (_panel.Shown, _battles.Shown) = (value, !value);
    }

    public Button First => _cells[0].Card;

    /// <summary>What the player looks at just now.</summary>
    public PvPWeaponId? Regarded
    {
        get
        {
            if (!Shown)
                return null;

            var byKeys = _panel.Runtime.Input.LastDevice != InputDevice.Mouse;
            foreach (var (card, cell, _, _) in _cells)
            {
                if (byKeys ? card.HasFocus : card.IsHovered)
                    return cell.Weapon;
            }

            return null;
        }
    }

    public void Close() => Shown = false;

    public void Open(IEnumerable<PvPLoadoutCell> choice, PvPMenuTexts texts)
    {
        (Shown, _hint.Text) = (true, texts.UnlockHint());
        foreach (var ((_, shown, name, effect), cell) in _cells.Zip(choice))
        {
            shown.Show(cell);
            (name.Text, effect.Text) = (texts.WeaponName(cell.Weapon!.Value), texts.Effect(cell.Weapon.Value));
        }
    }
}
