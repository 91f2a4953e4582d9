using System.Globalization;
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Rewards.DailyBonus;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Cheats.Tabs;

/// <summary>Moves the calendar's clock. It goes on from there in the next run.</summary>
[Template(Key)]
public sealed class CheatDailyBonusTabView : TabView, IUpdate
{
    public const string Key = "CheaDailyBonusTabView";

    [Inject] private readonly CheatsSaveDataHolder _cheats = null!;
    [Inject] private readonly CustomTimeRetriever _clock = null!;
    [Inject] private readonly TimeHelper _time = null!;
    [Inject] private readonly DailyBonusProvider _dailyBonus = null!;

    private Toggle _enabled = null!;
    private Label _currentDate = null!;
    private TextField _seconds = null!;

    void IUpdate.Update() =>
        _currentDate.Text = DateTimeOffset.FromUnixTimeSeconds(_clock.GetTime())
            .ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);

    protected override void Build(Element root)
    {
        _enabled = root.AddRow(24).AddSwitch("Shift the calendar's clock", SetEnabled);
        _currentDate = root.AddCaption("");
        var steps = root.AddRow(24);
        steps.AddCheat("+1 day", () => Add(24 * 3600));
        steps.AddCheat("+6 hours", () => Add(6 * 3600));
        steps.AddCheat("+1 hour", () => Add(3600));
        var row = root.AddRow(24);
        _seconds = row.AddTextField("Seconds");
        row.AddCheat("Add seconds", AddCustom);
    }

    protected override void OnWake()
    {
        var saved = _cheats.Data.debugDailyBonus;
        _enabled.SetSilently(saved.enable);
        if (saved.enable)
            _clock.InitDebug(saved.startTime, saved.lastUpdateTime);
    }

    private void SetEnabled(bool isEnabled)
    {
        if (!isEnabled)
            _dailyBonus.ResetDailyBonus();
        _cheats.Data.debugDailyBonus.enable = isEnabled;
        KeepClock();
    }

    private void Add(int seconds)
    {
        if (!_cheats.Data.debugDailyBonus.enable)
            return;

        _clock.AddSeconds(seconds);
        KeepClock();
    }

    private void AddCustom()
    {
        if (!_cheats.Data.debugDailyBonus.enable)
            return;
        if (int.TryParse(_seconds.Value, CultureInfo.InvariantCulture, out var seconds))
            Add(seconds);
        else
            Log.Error("Seconds was not added, not valid input data!");
    }

    // At once, so that a killed run keeps it too.
    private void KeepClock()
    {
        ref var saved = ref _cheats.Data.debugDailyBonus;
        (saved.startTime, saved.lastUpdateTime) = (_clock.GetTime(), _time.NowSeconds);
    }
}
