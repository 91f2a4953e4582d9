using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Battle.Menu;
using Gloamvale.Game.Battle.Progress;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Skins.Previews;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle.Menu;

/// <summary>The player as the others will see him, and below him the weapons that he takes along.</summary>
public sealed class PvPNeighbourPanel
{
    private const float Width = 400;
    private const float CellSize = 91;
    private const float TurnedBy = -48;

    private readonly Picture _picture = Picture.ForCamera(400, 600);
    private readonly Element _column;
    private readonly Image _figure;
    private readonly Label _name;
    private readonly List<PvPWeaponCell> _cells = [];
    private CancellationTokenSource? _showing;
    private ArmedNeighbour? _neighbour;

    public PvPNeighbourPanel(Element parent, Wiring wire)
    {
        _column = parent.Add("You").Sized(Width).LaidOut(new Column(14));
        var well = _column.AddWell("Stage").Padded(0).Growing();
        well.AddImage("Sky", SkinArt.Dusk).Filling(4);
        _figure = well.AddImage("Figure", new PictureArtwork(_picture)).Filling(4);
        _figure.KeepsAspect = true;
        _name = well.AddHudText().At(Anchor.Top, 0, 16).With(name => name.FontSize = 32);

        var choose = _column.AddButton("Choose", "PvP/CHOOSE", ButtonKind.Secondary).Smaller();
        wire(choose, () => ChoosePressed?.Invoke());

        var row = _column.AddRow(12);

        // The saber can't be changed, so that its place is no button.
        var saber = row.Add("Saber").Sized(CellSize, CellSize);
        _cells.Add(new PvPWeaponCell(saber, saber));
        for (var place = 0; place < PvPLoadoutRules.SlotCount; place++)
        {
            var (button, pressed) =
                (row.AddControl<Button>($"Weapon{place + 1}", SkinArt.Well, growth: 0.05f).Sized(CellSize, CellSize), place);
            _cells.Add(new PvPWeaponCell(button, button));
            wire(button, () => WeaponPressed?.Invoke(pressed));
        }
    }

    public event Action? ChoosePressed;

    /// <summary>The place that the player wants to fill.</summary>
    public event Action<int>? WeaponPressed;

    public bool Interactable
    {
        set => _column.Interactable = value;
    }

    public void ShowLoadout(int index, in PvPLoadoutCell cell) => _cells[index].Show(cell);

    /// <summary>Shows the weapon in the neighbour's hand from the next frame on.</summary>
    public void Hold(PvPWeaponId weapon) => _neighbour?.Weapon = weapon;

    /// <summary>Ends with the opening, or with <see cref="Hide"/>.</summary>
    public async Task Show(ViewPool pool, Skins.Skin skin, CancellationToken opening)
    {
        Hide();
        _showing = CancellationTokenSource.CreateLinkedTokenSource(opening);
        var token = _showing.Token;
        _name.Term = skin.Id;
        var stage = await pool.PopPreview(SkinStage.BattlePlace, _picture, token);
        stage.Root.LocalAngles = new Vector3(0, TurnedBy, 0);
        _neighbour = stage.Object.AddChild("Weapon").Add(new ArmedNeighbour(stage));
        token.Register(_neighbour.Object.Destroy);
        await stage.CreateSkin(skin);
        _figure.Opacity = 1;
    }

    public void Hide()
    {
        _showing?.Cancel();
        (_showing, _neighbour, _figure.Opacity) = (null, null, 0);
    }

    /// <summary>Frees the picture's memory until the panel is shown again.</summary>
    public void Release()
    {
        Hide();
        _picture.Release();
    }
}
