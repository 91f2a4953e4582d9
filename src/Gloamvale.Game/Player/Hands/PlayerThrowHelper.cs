using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Player.Hands;

/// <summary>The throw button: the longer it is held, the harder the throw.</summary>
public sealed class PlayerThrowHelper : IPublisher<IPlayerThrowEvent>
{
    public const float FullChargeSeconds = 0.6f;
    public const float ForcePerSecond = 2;

    private readonly PlayerStateHolder _state;
    private readonly PlayerInteractSystem _hands;
    private readonly ItemsReferencesMediator _references;
    private readonly AnalyticProvider _analytics;
    private Routine? _charging;
    private float _throwForce;

    public PlayerThrowHelper(
        PlayerStateHolder state, PlayerInteractSystem hands, ItemsReferencesMediator references, AnalyticProvider analytics,
        EventAggregator events)
    {
        _state = state;
        _hands = hands;
        _references = references;
        _analytics = analytics;
        events.Bind(this);
    }

    public EventAggregator? EventAggregator { get; set; }

    private PlayerControllerNew Player => _hands.PlayerController;

    public void StartPress(ThrowButtonStates button)
    {
        if (_state.HasState(PlayerState.IsCaught) || Player.IsInteractionBusy)
            return;

        _state.SetState(PlayerState.IsThrowing, true);
        _throwForce = 0;
        if (button != ThrowButtonStates.Throw)
            return;

        Player.Animation.OnWindUp(true);
        Player.AudioSystem.PlaySound(HandSounds.WindUp);
        _charging = Player.Routines.Start(Charge());
    }

    public void EndPress(ThrowButtonStates button)
    {
        CancelEffects();
        if (!_state.HasState(PlayerState.IsThrowing))
            return;

        _state.SetState(PlayerState.IsThrowing, false);
        if (button != ThrowButtonStates.Throw || _hands.ItemInHands is not { } held || !_hands.ThrowItem(_throwForce))
            return;

        if (held.Get<BackpackItem>() is { } view)
            this.Event1(_references.LetGo(view));
        _analytics.GetEvent<IPlayerThrowItemDesignAe>().Publish(SubEventId.GameWindow, held.Name);
    }

    public void CancelEffects()
    {
        _charging?.Stop();
        Player.PlayerAction.OnThrowHold?.Invoke(0);
        Player.Animation.OnWindUp(false);
    }

    private IEnumerator<Wait> Charge()
    {
        var clock = Player.Runtime.Clock;
        var pressedAt = clock.Time;
        while (true)
        {
            var held = (float)(clock.Time - pressedAt);
            _throwForce = MathF.Min(held, FullChargeSeconds) * ForcePerSecond;
            Player.PlayerAction.OnThrowHold?.Invoke(_throwForce);
            if (held >= FullChargeSeconds)
                yield break;

            yield return Wait.NextFrame;
        }
    }
}
