using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Level.Hud.Bars;

/// <summary>A countdown or a short text, for which it asks its opener again and again while it is shown.</summary>
public sealed class HudTimerBar(HudTimerBarView view, IWindowHandler windows, HudHandler hud, SettingsHolder settings)
    : HudBar<HudTimerBarView>(view, windows, hud)
{
    private HudTimerBarData? _data;
    private Routine? _refresh;

    public override void Open(object? openData)
    {
        _data = openData as HudTimerBarData;
        base.Open(openData);
        OnOpacityChanged(settings.ControlsUIOpacity);
        settings.OnControlsOpacityChanged += OnOpacityChanged;
    }

    public override void OnClose()
    {
        base.OnClose();
        _refresh?.Stop();
        settings.OnControlsOpacityChanged -= OnOpacityChanged;
    }

    protected override void SetActive(bool value)
    {
        base.SetActive(value);
        _refresh?.Stop();
        if (value && _data is not null)
            _refresh = ConcreteView.Routines.Start(Refresh(_data));
    }

    private void OnOpacityChanged(float value) => ConcreteView.Transform.Opacity = Math.Clamp(value, SettingsHolder.MINOpacity, 1);

    private IEnumerator<Wait> Refresh(HudTimerBarData data)
    {
        while (true)
        {
            if (data.GetText is { } text)
                ConcreteView.Plate.ShowText(text());
            else if (data.GetTimeLeft is { } timeLeft)
                ConcreteView.Plate.ShowTime(timeLeft(), data.lowTimeLeft);
            yield return Wait.Seconds(data.updateInterval);
        }
    }
}

[WindowTemplate(WindowType.HudTimerBar, WindowAttribute.IgnoreSort)]
public sealed class HudTimerBarView : ViewUi<HudTimerBar>
{
    public override WindowCanvasConfig CanvasConfig => HudLayout.Canvas;

    public ClockPlate Plate { get; private set; } = null!;

    protected override void Build(Element root) => Plate = root.AddClock();
}
