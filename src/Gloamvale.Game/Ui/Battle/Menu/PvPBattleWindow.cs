/*
 * Runs the battle screen: it looks for open battles every few seconds, lets the player join one or
 * create his own, and handles weapons and skin. View events change the state kept here, and the
 * Show methods then push it to the view, ending in ShowState for the buttons and the status line.
 * Work that takes time marks the window busy and remembers the Token of its opening, so that an
 * answer arriving after the window was closed is dropped. Open resets the state, because the same
 * window can be opened again.
 */
using Gloamvale.Game.Battle;
using Gloamvale.Game.Battle.Lobbies;
using Gloamvale.Game.Battle.Menu;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Battle.Menu;

/// <summary>From the menu into a battle. It can be closed at any moment, and whatever is under way then comes to nothing.</summary>
public sealed class PvPBattleWindow : Controller<PvPBattleWindowView>
{
    /// <summary>
    /// Counted from the end of one look to the start of the next, so a slow answer makes the
    /// interval longer.
    /// </summary>
    private const float RefreshSeconds = 3;

    private readonly PvPBattleList _battles;
    private readonly PvPBattleDoor _door;
    private readonly PvPArenas _arenas;
    private readonly PvPArmoury _armoury;
    private readonly PvPConfigSource _configs;
    private readonly PvPMenuTexts _texts;
    private readonly SkinsController _skins;
    private readonly PvPLog _log;
    /// <summary>
    /// Empty until Open replaces it with one built from the current config; handlers must go
    /// through the field and not keep the object.
    /// </summary>
    private PvPNewBattleFlow _flow = new([], [], []);

    // What the status line says, as terms. The first that is set is shown: what the player waits for,
    // why the last attempt failed, the state of the list.
    private string? _waiting;
    private PvPRefusal? _refusal;
    private string? _listStatus;

    private bool _isBusy;
    /// <summary>
    /// The loadout place whose weapon is being chosen; null while the picker is closed, which Back
    /// and Pick rely on.
    /// </summary>
    private int? _pickedPlace;

    public PvPBattleWindow(
        PvPBattleWindowView view, IWindowHandler windows, PvPBattleList battles, PvPBattleDoor door, PvPArenas arenas, PvPArmoury armoury,
        PvPConfigSource configs, PvPMenuTexts texts, SkinsController skins, PvPLog log)
        : base(view, windows)
    {
        _battles = battles;
        _door = door;
        _arenas = arenas;
        _armoury = armoury;
        _configs = configs;
        _texts = texts;
        _skins = skins;
        _log = log;

        view.ClosePressed += Close;
        view.Neighbour.ChoosePressed += ChooseSkin;
        view.Neighbour.WeaponPressed += OpenPicker;
        view.Picker.Picked += weapon => Pick(weapon).Forget(Runtime.Log);
        view.Picker.ClosePressed += ClosePicker;
        view.List.RowPressed += Choose;
        view.List.Code.Changed += _ => TryAnew();
        view.List.JoinPressed += Join;
        view.List.NewBattlePressed += BeginFlow;
        view.Flow.OptionPressed += PickOption;
        view.Flow.PasswordChanged += isOn => _flow.WithPassword = isOn;
        view.Flow.BackPressed += StepBack;
        view.Flow.NextPressed += StepOn;
        arenas.Progressed += ShowState;
    }

    /// <summary>
    /// Worked out anew from the selection and the typed code with every use, so there is nothing to
    /// keep up to date.
    /// </summary>
    private bool CanJoin => PvPBattleRules.CanJoin(_battles.Selected, ConcreteView.List.Code.Text);

    /// <summary>What to do about the list; its lines have no names by which friends could be known.</summary>
    private string? Advice =>
        _battles is { Selected: null, Visible.Count: > 0 } ? "PvP/ASK_NUMBER"
        : _battles.Selected is { HasPassword: true } && !CanJoin ? "PvP/CODE_NEEDED"
        : null;

    public override void Open(object? openData)
    {
        _log.Info("battle screen: open");
        _configs.ReadRemote();
        var config = _configs.Current;
        _flow = new PvPNewBattleFlow(
            PvPModeRules.Offered(config.pvp_modes), PvPMaps.Offered(config.pvp_maps), TeamRules.OfferedTeamSizes(config.pvp_team_sizes),
            PvPMaps.Allows);

        // Not superfluous: a successful Enter leaves the window busy and its waiting term set.
        _isBusy = false;
        _waiting = null;
        _refusal = null;
        _listStatus = "PvP/LOOKING";
        _battles.Clear();
        ConcreteView.List.Code.Ask(false);
        ClosePicker();
        ShowLoadout();
        ShowSkin();
        ShowFlow();
        ShowBattles();
        // Started after the reset and the first showing, since its first look begins at once and
        // writes _listStatus.
        KeepLooking(Token).Forget(Runtime.Log);
        _arenas.Fetch();
    }

    /// <summary>First out of what has been opened in the window.</summary>
    public override void Back()
    {
        if (_isBusy)
            Close();
        else if (_pickedPlace is not null)
            ClosePicker();
        else if (_flow.Step != PvPNewBattleStep.Closed)
            StepBack();
        else
            Close();
    }

    public override void Dispose()
    {
        // The arenas come from outside and can outlive the window, which they would otherwise go
        // on calling.
        _arenas.Progressed -= ShowState;
        base.Dispose();
    }

    private async Task KeepLooking(CancellationToken opening)
    {
        do
        {
            // While the player waits, the list stays as it is, but the loop keeps running and
            // looks again once he is free.
            if (!_isBusy)
                await Look(opening);
        }
        while (await Runtime.Scheduler.Delay(RefreshSeconds, TimeKind.Real, opening).Quietly());
    }

    private async Task Look(CancellationToken opening)
    {
        var hasAnswer = await _battles.Refresh(opening);
        // The selected battle may have vanished with the refresh, and a code typed for it is worth
        // nothing then.
        if (_battles.Selected is null)
            ConcreteView.List.Code.Ask(false);
        // Null means that there are battles to see, which lets Advice or the goal of the chosen
        // battle into the status line. The player's own lobby isn't among the visible ones and
        // gets a term of its own.
        _listStatus = !hasAnswer ? "PvP/OFFLINE"
            : _battles.Visible.Count > 0 ? null
            : _battles.HasOwn ? "PvP/SAME_PLAYER" : "PvP/NO_BATTLES";
        ShowBattles();
    }

    private void Choose(string lobbyId)
    {
        _refusal = null;
        _battles.Select(lobbyId);
        // Also empties the field, so a code typed for one battle isn't carried over to the next.
        ConcreteView.List.Code.Ask(_battles.Selected is { HasPassword: true });
        ShowBattles();
    }

    private void TryAnew()
    {
        // Typing is a new attempt, so the old refusal goes.
        _refusal = null;
        ShowState();
    }

    private void Join()
    {
        // Checked here as well, because submitting the code field leads here without the Join
        // button.
        if (CanJoin && _battles.Selected is { } lobby)
            Enter("PvP/JOINING", opening => _door.Join(lobby, ConcreteView.List.Code.Text, opening)).Forget(Runtime.Log);
    }

    /// <summary>
    /// The common way through the door for joining and creating; pass returns null on success, else
    /// why it failed. Success leaves the window busy, so nothing can be pressed while the battle
    /// takes over. A second call while busy is ignored.
    /// </summary>
    private async Task Enter(string waiting, Func<CancellationToken, Task<PvPRefusal?>> pass)
    {
        if (_isBusy)
            return;

        // Taken before the wait, so that the check afterwards concerns this opening and not a
        // later one.
        var opening = Token;
        _refusal = null;
        SetBusy(true, waiting);
        var refusal = await pass(opening);
        if (refusal is null || opening.IsCancellationRequested)
            return;

        // Set before SetBusy, which shows the state and with it the refusal.
        _refusal = refusal;
        SetBusy(false);
        ConcreteView.List.Code.AwaitTyping();
        if (refusal.Term != PvPBattleDoor.Gone)
            return;

        Choose("");
        // Choose has wiped the refusal, so it is put back before Look refreshes the list and shows
        // the state.
        _refusal = refusal;
        await Look(opening);
    }

    private void BeginFlow()
    {
        _refusal = null;
        _flow.Begin();
        ShowFlow();
    }

    private void PickOption(int index)
    {
        _flow.Pick(index);
        ShowFlow();
    }

    private void StepBack()
    {
        _flow.Back();
        ShowFlow();
    }

    private void StepOn()
    {
        // True when there is no further step. Enter reads Settings and WithPassword after Close,
        // so Close must leave both intact.
        if (_flow.Next())
        {
            _flow.Close();
            Enter("PvP/CREATING", opening => _door.Create(_flow.Settings, _flow.WithPassword, opening)).Forget(Runtime.Log);
        }
        ShowFlow();
    }

    private void OpenPicker(int place)
    {
        _pickedPlace = place;
        ConcreteView.OpenPicker(_armoury.ChoiceFor(place), _texts);
    }

    private void ClosePicker()
    {
        _pickedPlace = null;
        ConcreteView.ClosePicker();
    }

    private async Task Pick(PvPWeaponId weapon)
    {
        // The place is copied here, since _pickedPlace may change during the wait.
        if (_isBusy || _pickedPlace is not { } place)
            return;

        var opening = Token;
        // No waiting term is given, so the status line goes on with what else there is to say.
        SetBusy(true);
        var hasIt = await _armoury.Pick(place, weapon);
        if (opening.IsCancellationRequested)
            return;

        SetBusy(false);
        ShowLoadout();
        // Without the weapon the picker stays open for another choice.
        if (!hasIt)
            return;

        ClosePicker();
        // Comes after ShowLoadout, which sets Held by its own rule and would override the weapon
        // just picked.
        if (_armoury.Loadout.Any(cell => cell.Weapon == weapon))
            ConcreteView.Held = weapon;
    }

    private void ChooseSkin()
    {
        WindowHandler.OpenWindow(
            WindowType.SkinSelectorTopBar,
            new SkinSelectorTopBarPopupData(SelectSkinTab.NeighbourSkin, NpcType.Neighbor, () =>
            {
                if (!Token.IsCancellationRequested)
                    ShowSkin();
            }));
        // Hidden just if the selector did open; otherwise its callback couldn't bring the figure
        // back.
        if (WindowHandler.IsOpen(WindowType.SkinSelectorTopBar))
            ConcreteView.Neighbour.Hide();
    }

    private void ShowSkin() => ConcreteView.ShowSkin(_skins.GetSelectedSkin(NpcType.Neighbor));

    private void ShowLoadout()
    {
        ConcreteView.Held = PvPWeaponId.Lightsaber;
        foreach (var (index, cell) in _armoury.Loadout.Index())
        {
            ConcreteView.Neighbour.ShowLoadout(index, cell);
            // The first cell with Clock set and a weapon other than the Lightsaber wins. If cells
            // 1 and 2 both qualify, Held is no longer the Lightsaber at cell 2, so cell 1 stays;
            // if none does, the Lightsaber remains.
            if (cell is { Weapon: { } weapon, Clock: true } && ConcreteView.Held == PvPWeaponId.Lightsaber)
                ConcreteView.Held = weapon;
        }
    }

    private void ShowFlow()
    {
        ConcreteView.ShowFlow(_flow, _texts);
        ShowState();
    }

    private void ShowBattles()
    {
        ConcreteView.List.ShowRows(_battles.Visible, _battles.Selected?.Id, _texts);
        ShowState();
    }

    private void SetBusy(bool isBusy, string? waiting = null)
    {
        (_isBusy, _waiting) = (isBusy, waiting);
        ShowState();
    }

    private void ShowState()
    {
        // The arenas report progress even while the window is closed, as the subscription lasts
        // until Dispose.
        if (Token.IsCancellationRequested)
            return;

        ConcreteView.List.Suggest(_battles.Selected is not null, CanJoin, _isBusy);
        ConcreteView.List.Invite(_listStatus == "PvP/NO_BATTLES" ? _texts.Invitation() : null);
        ConcreteView.IsBusy = _isBusy;
        // A refusal with no Until compares as false and stays until the player does something; one
        // with Until 100 goes when the clock reads 100.
        if (_refusal?.Until <= Runtime.Clock.RealTime)
            _refusal = null;
        // Download progress outranks everything. A refusal yields to a waiting term but hides the
        // list's status, and the goal of the chosen battle appears when nothing else is to be
        // said.
        ConcreteView.Status = _arenas.Progress is { } progress ? _texts.Downloading(progress)
            : _waiting is null && _refusal is not null ? _texts.Refusal(_refusal, Runtime.Clock.RealTime)
            : (_waiting ?? _listStatus ?? Advice) is { } term ? _texts.Status(term)
            : _battles.Selected?.Settings is { } chosen
                ? _texts.ModeLines(chosen.Mode, _configs.Current.ToMatchConfig(chosen.TeamSize)).Goal
            : "";
    }
}
