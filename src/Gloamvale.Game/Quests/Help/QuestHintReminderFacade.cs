using Gloamvale.Game.Ai;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Queue;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Quests.Help;

/// <summary>Offers the next hint to a player who has been at one task for a while, when nothing else is going on.</summary>
public sealed class QuestHintReminderFacade : ITickable, IDisposable
{
    private const float CalmSeconds = 15;

    private readonly IWindowHandler _windows;
    private readonly IReadOnlyList<IQuestHintStateMediator> _mediators;
    private readonly SessionDataHolder _session;
    private readonly IConfigHolder _configs;
    private readonly PlayerStateHolder _player;
    private readonly ChaseSoundController _chase;
    private readonly PromptMessageWindowValidator _prompts;
    private readonly Headway _headway;
    private readonly InputSystem _controls;
    private readonly Clock _clock;
    private IQuestHintStateMediator? _currentQuest;
    private int _currentDelayInterval;
    private double _timerTargetTime = double.PositiveInfinity;

    public QuestHintReminderFacade(
        IWindowHandler windows, IReadOnlyList<IQuestHintStateMediator> mediators, SessionDataHolder session, IConfigHolder configs,
        PlayerStateHolder player, ChaseSoundController chase, PromptMessageWindowValidator prompts, Headway headway,
        InputSystem controls, Clock clock)
    {
        (_windows, _mediators, _session, _configs) = (windows, mediators, session, configs);
        (_player, _chase, _prompts, _headway, _controls, _clock) = (player, chase, prompts, headway, controls, clock);
        foreach (var mediator in mediators)
            mediator.OnHintStateChanged += OnHintStateChanged;
        headway.Made += ResetTimer;
    }

    // Who creeps isn't stuck, and has somebody near.
    private bool IsPlayerBusy => _chase.IsChase || _prompts.IsLocked
        || _player.HasAnyState(PlayerState.IsCaught | PlayerState.IsControlDisabled | PlayerState.IsSitting);

    public void SetDisabled()
    {
        _session.Data.questReminderPopupDisabled = true;
        ResetTimer();
    }

    public string? PurchaseNextHint() => _currentQuest?.PurchaseNextHint();

    public object[]? GetHintParameters() => _currentQuest?.GetHintParameters();

    public void Tick()
    {
        if (IsPlayerBusy)
            _timerTargetTime = Math.Max(_timerTargetTime, _clock.Time + CalmSeconds);
        else if (_controls.IsSteering)
            _timerTargetTime = Math.Max(_timerTargetTime, _clock.Time + QuietMoment.SecondsAtRest);
        if (_clock.Time < _timerTargetTime || _windows.IsCovered)
            return;

        _currentDelayInterval++;
        ResetTimer();
        _windows.OpenWindow(WindowType.QuestHintPopup);
    }

    public void Dispose()
    {
        foreach (var mediator in _mediators)
            mediator.OnHintStateChanged -= OnHintStateChanged;
        _headway.Made -= ResetTimer;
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
