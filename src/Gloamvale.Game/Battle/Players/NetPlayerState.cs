/*
 * Keeps a player's battle state in replicated values and tells the rest of the game when they
 * change. InitOnHost notes the starting values; OnSpawned writes them on the host and then, on
 * every machine, turns later changes into events. On the host, Update lets hits and bubbles run
 * out, and ResetForMatchOnHost starts the player afresh. Requests to hit, fire, hold or throw work
 * on the same fields: _freeze and _bubbleSet keep the timing on the host, and the replicated
 * values carry the results to everybody.
 */
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Online.Logging;

namespace Gloamvale.Game.Battle.Players;

/// <summary>What everybody has to know of a player. The host alone writes it.</summary>
public sealed partial class NetPlayerState : NetComponent, IUpdate
{
    /// <summary>As a multiple of the letters' size. Most names of twenty letters are narrower.</summary>
    private const float WidestNickname = 12;

    private readonly Replicated<PlayerNetState> _state = new();
    private readonly Replicated<ulong> _frozenBy = new(NetworkWorld.Nobody);
    private readonly Replicated<PvPItemId> _held = new();
    private readonly Replicated<PvPInventory> _inventory = new();
    private readonly Replicated<PvPWeaponId> _weapon = new();
    private readonly Replicated<string> _skinId = new("");
    private readonly Replicated<string> _nickname = new("");
    private readonly Replicated<bool> _hasApple = new();
    private readonly Replicated<PvPBase> _base = new();
    private readonly Replicated<byte> _number = new();
    private readonly Replicated<byte> _bubbles = new();
    /// <summary>
    /// A length of time, not a moment on the clock. It is written only when a hit takes the player
    /// out, and keeps its value afterwards.
    /// </summary>
    private readonly Replicated<float> _outSeconds = new();

    private readonly BubbleSet _bubbleSet = new();
    [Inject] private readonly PvPLog _log = null!;
    [Inject] private readonly EventAggregator _events = null!;
    [Inject] private readonly PvPSpawner _spawner = null!;
    /// <summary>
    /// Made by InitOnHost, so it is null wherever that wasn't called, and Update does nothing
    /// there.
    /// </summary>
    private FreezeStateMachine? _freeze;
    private FireRateValidator _fireRate = new();
    private PvPMatchConfig _config;
    /// <summary>
    /// Waits here for OnSpawned, which copies it into the replicated values. StartInventory reads
    /// the weapons again at each reset.
    /// </summary>
    private (string SkinId, string Nickname, PvPBase Base, byte Number, ushort Weapons) _pending = ("", "", PvPBase.A, 0, 0);
    /// <summary>
    /// The raw nickname from which the cut one was made, so that Nickname measures the letters
    /// again only after a change.
    /// </summary>
    private string _cutFrom = "";
    /// <summary>
    /// The clock time from which the weapon may fire after a switch. Negative infinity means at
    /// once, as no time is below it.
    /// </summary>
    private double _weaponReadyAt = double.NegativeInfinity;
    private double _reloadReadyAt = double.NegativeInfinity;

    /// <summary>The state before, and the new one.</summary>
    public event Action<PlayerNetState, PlayerNetState>? StateChanged;

    public event Action<string>? SkinChanged;

    public event Action<PvPWeaponId>? WeaponChanged;

    public event Action<PvPItemId>? HeldChanged;

    public event Action? InventoryChanged;

    public PlayerNetState State => _state.Value;

    /// <summary>Whose hit was the last that counted.</summary>
    public ulong FrozenBy => _frozenBy.Value;

    /// <summary>How long the player is out, from the moment he was taken out.</summary>
    public float OutSeconds => _outSeconds.Value;

    /// <summary>The weapon in the player's hand, or the last one that was.</summary>
    public PvPWeaponId Weapon => _weapon.Value;

    public PvPItemId Held => _held.Value;

    public PvPInventory Inventory => _inventory.Value;

    public bool HasApple => _hasApple.Value;

    public PvPBase Base => _base.Value;

    /// <summary>
    /// The number of the seat, from 1: a player without a nickname is called by it. It stays when he comes back on a new line.
    /// </summary>
    public int Number => _number.Value;

    public int Bubbles => _bubbles.Value;

    /// <summary>Blank for anything that can't be one, since it becomes part of a key.</summary>
    public string SkinId => PvPApprovalRules.IsValidSkinId(_skinId.Value) ? _skinId.Value : "";

    /// <summary>Never markup, whatever it looks like, and never so wide that it covers what others say.</summary>
    public string Nickname
    {
        get
        {
            if (_cutFrom != _nickname.Value)
                (_cutFrom, field) = (_nickname.Value, Runtime.Interface.Fonts.Cut(_nickname.Value, WidestNickname));
            return field;
        }
    } = "";

    public int Ammo => AmmoOf(Weapon);

    /// <summary>
    /// The match's config wins over the one from InitOnHost, which stays at its default on a
    /// machine where that never ran.
    /// </summary>
    public PvPMatchConfig Config => Network.Only<PvPMatch>()?.Config ?? _config;

    public float SpeedMultiplier => Bubbles == 0 ? 1 : SlowRules.SpeedMultiplier(Bubbles, Config.SlowStep, Config.SlowMin);

    public static int CountOf(NetworkWorld network, PvPBase team)
    {
        var count = 0;
        foreach (var player in network.All<NetPlayerState>())
            count += player.Base == team ? 1 : 0;
        return count;
    }

    public int AmmoOf(PvPWeaponId weapon) => PvPInventoryRules.LoadedShots(Inventory, weapon);

    public bool IsWeaponAvailable(PvPWeaponId weapon) => PvPInventoryRules.Has(Inventory.Weapons, weapon);

    /// <summary>Before the player is spawned.</summary>
    public void InitOnHost(string skinId, PvPBase team, int slot, PvPMatchConfig config, ushort weapons, string nickname)
    {
        (_pending, _config) = ((skinId, nickname, team, TeamRoster.NumberOf(team, slot), weapons), config);
        (_freeze, _fireRate) = (new FreezeStateMachine(config.InvulnSeconds), new FireRateValidator());
    }

    /// <summary>As new, when the countdown begins.</summary>
    public void ResetForMatchOnHost()
    {
        AssertHost();
        // Reset together with the replicated state, or the timing and the state that everybody
        // sees would be at odds.
        _freeze?.Reset();
        _state.Value = PlayerNetState.Normal;
        _bubbleSet.Clear();
        _bubbles.Value = 0;
        // Goes through GiveOnHost, so that a held item which isn't in the start inventory gives
        // way to the player's weapon.
        GiveOnHost(StartInventory());
        _weaponReadyAt = _reloadReadyAt = double.NegativeInfinity;
        _hasApple.Value = false;
    }

    public void Update()
    {
        if (!IsSpawned || _freeze is null)
            return;

        if (_freeze.Tick(Clock.Time))
            _state.Value = _freeze.State;
        if (_bubbleSet.Tick(Clock.Time))
            _bubbles.Value = (byte)_bubbleSet.Count;
    }

    protected override void OnSpawned()
    {
        // The starting values are in place before the handlers below are attached. A listener that
        // comes later has to read the properties for the values so far, as the events tell only of
        // changes.
        if (Network.IsHost)
        {
            _skinId.Value = _pending.SkinId;
            _nickname.Value = PvPNameRules.Clean(_pending.Nickname);
            _base.Value = _pending.Base;
            _number.Value = _pending.Number;
            _inventory.Value = StartInventory();
            // Weapon and Held have to agree here, as TryUseShotOnHost tests Held but takes the
            // stats and the ammo of Weapon.
            _weapon.Value = PvPWeaponId.Lightsaber;
            _held.Value = PvPItemId.Lightsaber;
        }

        _state.Changed += (previous, current) =>
        {
            LogChange("state", previous, current);
            StateChanged?.Invoke(previous, current);
        };
        _weapon.Changed += (previous, current) =>
        {
            LogChange("weapon", previous, current);
            WeaponChanged?.Invoke(current);
        };
        _held.Changed += (previous, current) =>
        {
            LogChange("held", previous, current);
            HeldChanged?.Invoke(current);
        };
        _inventory.Changed += (_, current) =>
        {
            _log.Info($"inventory: owner={Owner} {current}");
            InventoryChanged?.Invoke();
        };
        // Passes on the checked SkinId and not the raw value, so that listeners get a blank for an
        // invalid one.
        _skinId.Changed += (_, _) => SkinChanged?.Invoke(SkinId);
        _hasApple.Changed += (previous, current) => LogChange("apple", previous, current);
        _bubbles.Changed += (previous, current) => LogChange("bubbles", previous, current);
        _log.Info($"state: spawn owner={Owner} base={Base} skin={SkinId} name={Nickname} state={State} held={Held} {Inventory}");
    }

    protected override void OnDespawned()
    {
        // Nothing is published when the whole network shuts down, or when it is this machine's own
        // player who goes.
        if (!Network.IsShuttingDown && !IsOwner)
            _events.Publish<IPlayerGoneEvent, NetPlayerState>(this);
    }

    /// <summary>
    /// TryHit calls it in modes with HitNotices, after the player was sent to his spawn. The
    /// argument is the client whose hit it was.
    /// </summary>
    [ClientCall]
    private void TakenOutClientRpc(ulong by)
    {
        _log.Info($"hit: notice target={Owner} by={by}");
        _events.Publish<ITakenOutEvent, NetPlayerState, ulong>(this, by);
    }

    /// <summary>
    /// Needs _pending and _config from InitOnHost. The spawn and each reset both use it, so that
    /// they begin with the same items.
    /// </summary>
    private PvPInventory StartInventory() =>
        PvPInventoryRules.Start(_pending.Weapons, _config.StartApples, _config.BatteriesPerUnlock, _config.StickyStartDarts);

    private void AssertHost()
    {
        if (!Network.IsHost)
            throw new InvalidOperationException("NetPlayerState setters are host-only");
    }

    private void LogChange<T>(string what, T previous, T current) => _log.Info($"{what}: owner={Owner} {previous}->{current}");
}
