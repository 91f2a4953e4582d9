using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Queue;

namespace Gloamvale.Game.Quests.Help;

/// <summary>Offers the next hint to a player who has been at one task for a while.</summary>
public sealed class QuestHintReminderFacade : ITickable, IDisposable
{
    private const float CalmSeconds = 2;

    private readonly IWindowHandler _windows;
    private readonly IReadOnlyList<IQuestHintStateMediator> _mediators;
    private readonly SessionDataHolder _session;
    private readonly IConfigHolder _configs;
    private readonly Clock _clock;
    private readonly QuietMoment _quiet;
    private readonly IPlayerStateReader _player;
    private readonly InputSystem _input;
    private IQuestHintStateMediator? _currentQuest;
    private int _currentDelayInterval;
    private double _timerTargetTime = double.PositiveInfinity;
    private double _calmFrom;

    public QuestHintReminderFacade(
        IWindowHandler windows, IReadOnlyList<IQuestHintStateMediator> mediators,
        SessionDataHolder session, IConfigHolder configs, Clock clock, QuietMoment quiet, IPlayerStateReader player, InputSystem input)
    {
        _windows = windows;
        _mediators = mediators;
        _session = session;
        _configs = configs;
        _clock = clock;
        (_quiet, _player, _input) = (quiet, player, input);
        foreach (var mediator in mediators)
            mediator.OnHintStateChanged += OnHintStateChanged;
    }

    public void SetDisabled()
    {
        _session.Data.questReminderPopupDisabled = true;
        ResetTimer();
    }

    public string? PurchaseNextHint() => _currentQuest?.PurchaseNextHint();

    public object[]? GetHintParameters() => _currentQuest?.GetHintParameters();

    public void Tick()
    {
        // It would swallow the keys of a player who runs, and nobody is stuck while he is chased.
        if (!_quiet.IsNow || !_player.HasState(PlayerState.IsGrounded) || _input is not { JoystickX: 0, JoystickY: 0 })
            _calmFrom = _clock.Time + CalmSeconds;
        if (_clock.Time < Math.Max(_timerTargetTime, _calmFrom))
            return;

        _currentDelayInterval++;
        ResetTimer();
        _windows.OpenWindow(WindowType.QuestHintPopup);
    }

    public void Dispose()
    {
        foreach (var mediator in _mediators)
            mediator.OnHintStateChanged -= OnHintStateChanged;
    }

    private void OnHintStateChanged(IQuestHintStateMediator mediator)
    {
        _currentQuest = mediator;
        ResetTimer();
    }

    private void ResetTimer() => _timerTargetTime =
        _configs.QuestsConfigs is { hintReminderEnabled: true, hintReminderPopupDelayIntervals: [_, ..] delays }
        && !_session.Data.questReminderPopupDisabled && _currentQuest is { IsNextHintAvailable: true }
            ? _clock.Time + delays[Math.Min(_currentDelayInterval, delays.Length - 1)]
            : double.PositiveInfinity;
}
