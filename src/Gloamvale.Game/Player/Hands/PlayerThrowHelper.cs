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
    private double _pressedAt;
    private double? _releasedAt;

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

    private double Now => Player.Runtime.Clock.Time;

    public void StartPress(ThrowButtonStates button)
    {
        (_pressedAt, _releasedAt) = (Now, null);
        if (!Player.TryPutOff(CatchUp))
            WindUp(button);
    }

    public void EndPress(ThrowButtonStates button)
    {
        _releasedAt ??= Now;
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

    private void CatchUp()
    {
        var button = Player.InputSystem.ThrowButtonState;
        WindUp(button);
        if (_releasedAt is not null)
            EndPress(button);
    }

    private void WindUp(ThrowButtonStates button)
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

    // It also counts how long he pressed while the thing was on its way to his hand.
    private IEnumerator<Wait> Charge()
    {
        while (true)
        {
            var held = (float)((_releasedAt ?? Now) - _pressedAt);
            _throwForce = MathF.Min(held, FullChargeSeconds) * ForcePerSecond;
            Player.PlayerAction.OnThrowHold?.Invoke(_throwForce);
            if (held >= FullChargeSeconds)
                yield break;

            yield return Wait.NextFrame;
        }
    }
}
