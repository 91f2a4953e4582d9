/*
 * Runs a turret round from its rules to its result. StartGame borrows the gun, puts the player at
 * it and starts the waves; each enemy's attack goes through Barrage, which calls Hurt when it
 * lands. A cleared last wave, lost health, a scene load and CloseGame all lead to End, which acts
 * once per round. The field _round marks a round in preparation or in play, and its token stops a
 * gun that is still being fetched.
 */
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Minigames.Turrets;

/// <summary>The player mans a turret against waves of enemies, until all are gone or he has no health left.</summary>
/// <param name="props">What stands where the turret does, or in its view.</param>
public abstract class TurretFacade(SpawnType gunGroup, WindowType hudWindow, params SceneObject[] props)
    : IMinigameFacade, IInitializable, IDisposable
{
    [Inject] private readonly Gunner _gunner = null!;
    [Inject] private readonly WaveLoop _waves = null!;
    [Inject] private readonly Barrage _barrage = null!;
    [Inject] private readonly TurretStage _stage = null!;
    [Inject] private readonly SpawnProvider _spawns = null!;
    [Inject] private readonly ViewPool _viewPool = null!;
    [Inject] private readonly PlayerStateHolder _player = null!;
    [Inject] private readonly SceneController _scenes = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly Log _log = null!;

    private CancellationTokenSource? _round;
    private GunView? _turret;
    private int _fullHealth;

    public event Action? WonEvent;

    public event Action<EndGameReason>? EndGameEvent;

    public abstract MiniGameType Type { get; }

    public bool IsSeparated { get; set; }

    public int PlayerHealth { get; private set; }

    public void Initialize() => _scenes.LoadSceneEvent += CloseGame;

    public async Task StartGame()
    {
        if (_round is not null)
            return;

        var rules = ReadRules();
        if (rules.Flaw is not null)
            _log.Error($"The mini-game {Type} can't start: {rules.Flaw}.");
        // No round exists yet and End would return at once, so the event is raised here to tell
        // listeners that nothing started.
        if (rules.Flaw is not null || _player.HasState(PlayerState.IsCaught))
        {
            _log.Raise(EndGameEvent, EndGameReason.Close);
            return;
        }

        // Set before the first await, so a second call during loading returns at the check above.
        _round = new CancellationTokenSource();
        // The group's first point gives both the gun's template name and its pose, so the group
        // needs at least one.
        var post = _spawns.GetSpawnData(gunGroup)[0];
        // If the round ends during this await, PopFor gives the gun back and throws, and nothing
        // below runs.
        var turret = await _viewPool.PopFor<GunView>(post.name, post.position, Rotations.FromAngles(post.rotation), _round.Token);
        (_turret, PlayerHealth, _fullHealth) = (turret, rules.PlayerHealth, rules.PlayerHealth);
        _gunner.Man(turret, rules.Volley, rules.RotationSpeed, rules.RotationSpeedTouch);
        // OfType drops null entries. Entries and lookups both use this filtered array, so for A,
        // null, B the index 1 means B in both.
        Wave[] waves = [.. rules.Waves.OfType<Wave>()];
        _waves.Start<TurretEnemyView>(
            [.. waves.Select(wave => wave.Entry)],
            spawned: (enemy, index) => enemy.Init(waves[index], turret, thrown => _barrage.Attack(turret, waves[index], thrown, Hurt)),
            cleared: () => End(EndGameReason.Win));
        _stage.Enter(hudWindow, props);
    }

    /// <summary>
    /// Does nothing outside a round.
    /// </summary>
    public void CloseGame() => End(EndGameReason.Close);

    public void Dispose() => _scenes.LoadSceneEvent -= CloseGame;

    protected abstract TurretRules ReadRules();

    private void Hurt(int damage)
    {
        // Stops at 0, which the test below depends on: 3 health less 5 damage gives 0, not -2.
        PlayerHealth = Math.Max(0, PlayerHealth - damage);
        _turret!.ShowDamage(PlayerHealth, _fullHealth);
        _audio.PlaySound("event:/MiniGames/Shooting/Hurt");
        if (PlayerHealth == 0)
            End(EndGameReason.Lose);
    }

    private void End(EndGameReason reason)
    {
        if (_round is not { } round)
            return;

        // Cleared before any event is raised, so a handler that calls CloseGame can't end the same
        // round twice.
        _round = null;
        round.Cancel();
        // Comes before the clean-up, while EndGameEvent comes after it.
        if (reason == EndGameReason.Win)
            _log.Raise(WonEvent);
        _gunner.Leave();
        // Clear drops its callback before it pushes the enemies, so this can't count as a win.
        // Projectiles still in the air go next, or they could hurt after the end.
        _waves.Clear();
        _barrage.Clear();
        _audio.PlayOutcome(reason);
        // Closing always takes the turret and stage away, and a win does so unless the game is
        // separated. After a loss both stay in place.
        if (reason == EndGameReason.Close || (reason == EndGameReason.Win && !IsSeparated))
        {
            _stage.Leave();
            _turret?.Push();
            _turret = null;
        }
        if (reason == EndGameReason.Lose && !IsSeparated)
            _stage.RestartTheStory();
        // Raised last, when _round is empty and the enemies are gone, so a handler may start the
        // next round.
        _log.Raise(EndGameEvent, reason);
    }
}
