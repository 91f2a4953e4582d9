/*
 * Shows one battle as a card with number, map, mode, the two team counts and a lock. The row is
 * made once by the list panel, filled by Show as often as the list is refreshed, and put aside by
 * Free. LobbyId ties the two together: the panel uses it to find the row of a battle again and to
 * tell which rows are free.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Battle.Lobbies;
using Gloamvale.Game.Battle.Menu;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle.Menu;

/// <summary>A battle in the list.</summary>
public sealed class PvPBattleRow
{
    private readonly Element _chosenMark;
    private readonly Element _lock;
    private readonly Label _number;
    private readonly Label _map;
    private readonly Label _mode;
    private readonly Label _red;
    private readonly Label _green;

    public PvPBattleRow(Element list)
    {
        Button = list.AddCardButton("Battle").Sized(null, 78).LaidOut(new Row(20)).Padded(new Insets(26, 4));
        _chosenMark = Button.AddImage("Chosen", SkinArt.ChosenFrame).Filling();
        _number = Add(SkinColors.Lilac, 76);
        _map = Add(SkinColors.Cream).Growing(5);
        _mode = Add(SkinColors.Lilac).Growing(4);
        // Added before _red and therefore standing before it in the row; the text is green's
        // count, the colour PvPHudTexts.BlueTeam. The minimum widths keep the counts of different
        // rows in line.
        _green = Add(PvPHudTexts.BlueTeam).With(green => green.MinSize = new Vector2(150, 0));
        _red = Add(PvPHudTexts.RedTeam).With(red => red.MinSize = new Vector2(124, 0));
        _lock = Button.Add("Private").Sized(36, 36);
        _lock.AddImage("Lock", Icons.Lock, SkinColors.Amber).Filling();

        Label Add(Color color, float? width = null) => Button.AddStyled("Text", null, SkinText.Strong, 30, color)
            .Aligned(Anchor.Left).Sized(width).With(label => label.Wraps = false);
    }

    public Button Button { get; }

    /// <summary>Null while the row is free.</summary>
    public string? LobbyId { get; private set; }

    public void Show(PvPLobbyInfo lobby, bool isChosen, PvPMenuTexts texts)
    {
        // A lobby may come without settings; it is then described by the default ones.
        var settings = lobby.Settings ?? PvPBattleSettings.Default;
        var (red, green) = PvPBattleRules.Teams(lobby);
        (LobbyId, Button.Shown, _chosenMark.Shown) = (lobby.Id, true, isChosen);
        // Opacity instead of Shown, so that the lock keeps its place and the columns don't shift
        // between open and private battles.
        _lock.Opacity = lobby.HasPassword ? 1 : 0;
        _number.Text = lobby.Number;
        (_map.Text, _mode.Text) = (texts.MapNameOf(settings.Map), texts.ModeName(settings.Mode));
        (_red.Text, _green.Text) = (texts.RedTeam(red, settings.TeamSize), texts.GreenTeam(green, settings.TeamSize));
    }

    /// <summary>
    /// A null id equals no listed lobby's, which is how ShowRows recognises the row as free.
    /// </summary>
    public void Free() => (LobbyId, Button.Shown) = (null, false);
}
