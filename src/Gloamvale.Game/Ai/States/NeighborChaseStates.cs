/*
 * Runs the neighbour's chase and what follows it. The chase opens the mesh links, pursues the
 * player frame by frame, and hands over to a search when it gives up, or to a run or Idle if there
 * is nothing to search from. The catch state offers a second chance once the player is held, and
 * taking it leads to the stunned state.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ai.States;

/// <summary>Follows a player who is near, within reach and trespassing, whether he is in sight or not.</summary>
public sealed class NeighborChasePlayerState(Neighbor enemy, PlayerControllerNew player) : ChasePlayerState<Neighbor>(enemy, player)
{
    public override IEnumerator<Wait> Start()
    {
        if (Enemy.IsIgnoringPlayer)
        {
            Enemy.Idle();
            yield break;
        }

        // Makes the player a target at once: a neighbour who was called and hasn't seen him must be able to catch him too.
        Enemy.SetTarget(Player);
        // After a jump the old memory stands, until a frame of real pursuit renews it.
        if (Enemy.PreviousEnemyState != EnemyState.Jumping)
            Enemy.RememberPlayer();
        Enemy.OnActivateMeshLinks();
        Begin();
        yield return Wait.NextFrame;

        var offHisGround = 0f;
        while (offHisGround < Enemy.LostSightGraceTime && !Enemy.IsIgnoringPlayer)
        {
            // While this fails, Pursue isn't called and the time adds up. Only a successful
            // pursuit sets it back to 0.
            if (!Enemy.CanSeePlayer())
            {
                offHisGround += Clock.Delta;
            }
            else if (Enemy.DistanceToPlayer < Enemy.DistToDetect && Pursue())
            {
                Enemy.RememberPlayer();
                offHisGround = 0;
            }
            else
            {
                // Too far away, or balked for too long: this gives up at once, because Pursue has
                // already allowed its own grace time.
                if (!TryStartSearch())
                    Enemy.RunTo(Enemy.NoiseLocation);
                yield break;
            }

            yield return Wait.NextFrame;
        }

        if (!TryStartSearch())
            Enemy.Idle();
    }

    private bool TryStartSearch()
    {
        // Cleared before the search begins, because a search that is cut off reports a find if
        // there is a target: one left over from the chase would count.
        Enemy.SetTarget(null);
        Enemy.OnDisableMeshLinksEvent();
        if (!Enemy.TrySearchFromMemory())
            return false;

        if (Enemy.AiSettings.enableCoordination)
            Enemy.Publish<IEnemyLostTargetEvent, Vector3>(Enemy.SearchCenter);
        return true;
    }
}

/// <summary>Holds the player until he takes his second chance, which stuns the neighbour, or until the level starts again.</summary>
public sealed class NeighborCatchPlayerState(Neighbor enemy, IWindowHandler windows) : CatchPlayerState<Neighbor>(enemy)
{
    public override void Dispose()
    {
        // The offer goes before the base frees the player. If IsHolding is false, somebody else
        // had caught him, and an open offer isn't this state's to close.
        foreach (var offer in (ReadOnlySpan<WindowType>)[WindowType.PopupReborn, WindowType.PopupRebornV2])
        {
            if (IsHolding && windows.IsOpen(offer))
                windows.CloseWindow(offer);
        }

        base.Dispose();
    }

    protected override void OnHeld() => windows.OpenWindow(WindowType.PopupReborn, new RebornOpenData(
        OnTimeOutCanceledAdditional: () => Enemy.SetState<NeighborStunnedState, StunType>(EnemyState.Stunned, StunType.Catch),
        Source: Enemy));
}

/// <summary>
/// The catch state supplies only the stun type. The duration then stays null and is left to the
/// base.
/// </summary>
public sealed class NeighborStunnedState(Neighbor enemy, StunType type, BaseStunVisualization looks, float? duration = null)
    : StunnedState(enemy, type, duration, looks);

public sealed class NeighborParalyzedState(Neighbor enemy, StunType type, BaseStunVisualization looks, float? duration = null)
    : ParalyzedState(enemy, type, duration, looks);

public sealed class NeighborGrabbedState(Neighbor enemy) : GrabbedState(enemy);

public sealed class NeighborThrownState(Neighbor enemy) : ThrownState(enemy);
