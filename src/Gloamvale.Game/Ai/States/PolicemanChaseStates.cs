using Gloamvale.Game.Contracts;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Blocker;

namespace Gloamvale.Game.Ai.States;

/// <summary>
/// Follows the player at any distance as long as he is outside the neighbour's yard or in its dangerous
/// zone. Once seen, the player gets away by staying out of sight.
/// </summary>
public sealed class PolicemanChasePlayerState(Policeman enemy, PlayerControllerNew player) : ChasePlayerState<Policeman>(enemy, player)
{
    private const float SafeZoneDelay = 0.2f;

    private bool IsOnHisGround => !Enemy.Territory.IsPlayerInYard || Enemy.PlayerStateHolder.HasState(PlayerState.IsDangerousZone);

    public override IEnumerator<Wait> Start()
    {
        Begin();
        var (hasSeenPlayer, unseen) = (false, 0f);
        while (IsOnHisGround && unseen < Enemy.LostSightGraceTime)
        {
            if (Enemy.IsPlayerInSafeZone)
            {
                yield return Wait.Seconds(SafeZoneDelay);
                Enemy.Idle();
                yield break;
            }

            hasSeenPlayer |= Enemy.AiSettings.enableSightBasedChase && Enemy.IsTargetInSight;
            if (hasSeenPlayer && !Enemy.IsTargetInSight)
            {
                unseen += Clock.Delta;
                RunToLastKnown();
            }
            else
            {
                unseen = 0;
                Enemy.RememberPlayer();
                if (!Pursue())
                    break;
            }

            yield return Wait.NextFrame;
        }

        yield return Wait.NextFrame;
        if (Enemy.AiSettings.enableSearch && Enemy.LastKnownPosition() is { } place)
            Enemy.Search(place);
        else
            Enemy.Idle();
    }

    private void RunToLastKnown()
    {
        if (Enemy.LastKnownPosition() is { } place)
            Enemy.TryGoToTargetPosition(place, out _);

        // Within arm's reach the policeman turns to the player, who could otherwise stay out of sight beside him.
        if (Enemy.DistanceToPlayer <= Enemy.DistToCatch)
            Enemy.TurnTo(Enemy.PlayerPosition);
    }
}

/// <summary>Watches the van. The policeman himself ends this, when the player comes out.</summary>
public sealed class PolicemanVanAmbushState(Policeman enemy) : State<Policeman>(enemy)
{
    public override StateAiType StateType => StateAiType.PolicemanVanAmbush;

    public override IEnumerator<Wait> Start()
    {
        Enemy.Halt(AnimState.Idle);
        yield break;
    }
}

/// <summary>The level starts again: there is no second chance.</summary>
public sealed class PolicemanCatchPlayerState(Policeman enemy, RebornHandler reborn, IWindowHandler windows)
    : CatchPlayerState<Policeman>(enemy)
{
    protected override void OnHeld()
    {
        // From here on nothing undoes it.
        IsHolding = false;
        windows.OpenWindow(WindowType.ScreenBlocker, new ScreenBlocker.OpenData(ScreenBlocker.Type.FadeIn, reborn.RestartLevel));
    }
}

public sealed class PolicemanStunnedState(Policeman enemy, StunType type, BaseStunVisualization looks, float? duration = null)
    : StunnedState(enemy, type, duration, looks)
{
    protected override string? Sound { get; } =
        type == StunType.BrokenNeck ? "event:/InventoryItems/MeleeAttack/Pan/PanStunPoliceman" : null;
}

public sealed class PolicemanParalyzedState(Policeman enemy, StunType type, BaseStunVisualization looks, float? duration = null)
    : ParalyzedState(enemy, type, duration, looks);

public sealed class PolicemanGrabbedState(Policeman enemy) : GrabbedState(enemy);

public sealed class PolicemanThrownState(Policeman enemy) : ThrownState(enemy);
