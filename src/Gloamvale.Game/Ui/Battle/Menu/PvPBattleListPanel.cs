/*
 * Builds the page with the open battles, the invitation that covers an empty list, the status line
 * and the row with code field, New Battle and Join. It decides nothing itself: presses go out as
 * events, and the window answers by calling ShowRows, Invite and Suggest. Rows are pooled, so a
 * row's battle can change between two calls.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Battle.Lobbies;
using Gloamvale.Game.Battle.Menu;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle.Menu;

/// <summary>The open battles, with all that it takes to join one.</summary>
public sealed class PvPBattleListPanel
{
    private readonly Element _page;
    private readonly Element _list;
    private readonly Element _invitation;
    private readonly Label _friends;
    /// <summary>
    /// Grows when more battles are listed than ever before; rows are hidden and reused, not
    /// removed.
    /// </summary>
    private readonly List<PvPBattleRow> _rows = [];
    private readonly Wiring _wire;

    public PvPBattleListPanel(Element parent, Wiring wire)
    {
        _wire = wire;
        _page = parent.Add("Battles").Filling().LaidOut(new Column(16));
        _page.AddHeading("PvP/AVAILABLE_BATTLES").Aligned(Anchor.Left);
        var well = _page.AddWell("List").Padded(4).Growing();
        _list = well.AddScrollArea("Rows", spacing: 12).Growing().Content!;

        _invitation = well.Add("Invitation").Filling().LaidOut(new Column(18)).Padded(new Insets(90, 30)).Hidden();
        _invitation.AddHeading("PvP/INVITE_TITLE");
        _invitation.AddText("PvP/INVITE_NOW").FontSize = 32;
        _friends = _invitation.AddText().With(text => text.FontSize = 32);

        Status = _page.AddText().With(status => (status.FontSize, status.Color) = (32, SkinColors.Amber)).Sized(null, 44);
        Code = new PvPCodeField(_page);
        NewBattle = Code.Row.AddButton("NewBattle", "PvP/NEW_BATTLE", ButtonKind.Secondary, Icons.Plus);
        Join = Code.Row.AddButton("Join", "PvP/JOIN");
        wire(Join, () => JoinPressed?.Invoke());
        // Submitting the code takes the same way as the button but doesn't pass its Interactable,
        // so the listener must check for itself whether joining is possible.
        Code.Submitted += () => JoinPressed?.Invoke();
        wire(NewBattle, () => NewBattlePressed?.Invoke());
    }

    public event Action<string>? RowPressed;

    public event Action? JoinPressed;

    public event Action? NewBattlePressed;

    public Label Status { get; }

    public Button NewBattle { get; }

    public Button Join { get; }

    public PvPCodeField Code { get; }

    public bool Shown
    {
        get => _page.Shown;
        set => _page.Shown = value;
    }

    /// <summary>A battle keeps its row while it is listed, and so the row keeps the focus.</summary>
    public void ShowRows(IReadOnlyList<PvPLobbyInfo> lobbies, string? chosenId, PvPMenuTexts texts)
    {
        var known = _rows.Where(row => row.LobbyId is not null).ToDictionary(row => row.LobbyId!);
        // Rows without a battle, or whose battle is no longer listed, may be given to new ones.
        // With rows A and B and the lobbies B and C, B keeps its row and A's row goes to C. Lobby
        // ids must be unique, or two rows would share an id and ToDictionary would throw on the
        // next call.
        var free = new Queue<PvPBattleRow>(_rows.Where(row => lobbies.All(lobby => lobby.Id != row.LobbyId)));
        foreach (var (index, lobby) in lobbies.Index())
        {
            var row = known.GetValueOrDefault(lobby.Id) ?? (free.TryDequeue(out var next) ? next : AddRow());
            row.Show(lobby, lobby.Id == chosenId, texts);
            // Moved just when out of place. The index matches because _list has no children but
            // the rows.
            if (_list.Object.Children[index] != row.Button.Object)
                row.Button.Object.SiblingIndex = index;
        }

        // What the loop above has dequeued is no longer in here, so this hides the leftovers.
        foreach (var row in free)
            row.Free();
    }

    /// <summary>How friends come in, under what to do meanwhile; null while there is somebody to play with.</summary>
    public void Invite(string? how)
    {
        _invitation.Shown = how is not null;
        _friends.Text = how ?? "";
    }

    /// <summary>Of the two buttons, the one that leads on is amber, unless the player has to wait.</summary>
    public void Suggest(bool toJoin, bool canJoin, bool isBusy)
    {
        // Independent of isBusy, which affects just the highlight; the window blocks input by
        // other means.
        Join.Interactable = canJoin;
        Join.Suggest(toJoin && !isBusy);
        NewBattle.Suggest(!toJoin && !isBusy);
    }

    private PvPBattleRow AddRow()
    {
        var row = new PvPBattleRow(_list);
        _rows.Add(row);
        // Reads LobbyId at the moment of the press, since the row may by then stand for another
        // battle than when it was wired.
        _wire(row.Button, () => RowPressed?.Invoke(row.LobbyId!));
        return row;
    }
}
