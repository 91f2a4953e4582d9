using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Cheats.Overlays;

namespace Gloamvale.Game.Ui.Cheats.Tabs;

[Template]
public sealed class CheatFpsTabView : TabView
{
    private FPSDisplay _fps = null!;
    private FrameTimingDisplay _timing = null!;
    private Toggle _checkBoxFPSLogging = null!;

    protected override void Build(Element root)
    {
        var fps = root.AddRow(24);
        fps.AddSwitch("Frames", ShowFps);
        fps.AddChoice("FramesCorner", Enum.GetNames<Corner>()).Changed += index => _fps.SetCornerPosition((Corner)index);
        _checkBoxFPSLogging = fps.AddSwitch("Logging", SetLogging);

        var timing = root.AddRow(24);
        timing.AddSwitch("CPU/GPU", isOn => _timing.Enabled = isOn);
        timing.AddChoice("TimingCorner", Enum.GetNames<Corner>()).Changed += index => _timing.SetCornerPosition((Corner)index);

        root.AddRow().AddCheat("List figures", () => GetAvailableProfilerStats.EnumerateProfilerStats(Runtime));
    }

    // Outside the panel, so that they can be watched while it is folded.
    protected override void OnWake()
    {
        _fps = Runtime.CreateObject(nameof(FPSDisplay)).Add(new FPSDisplay { Enabled = false });
        _timing = Runtime.CreateObject(nameof(FrameTimingDisplay)).Add(new FrameTimingDisplay { Enabled = false });
    }

    private void ShowFps(bool isOn)
    {
        _checkBoxFPSLogging.Value = false;
        _fps.Enabled = isOn;
    }

    private void SetLogging(bool isOn)
    {
        if (!_fps.Enabled)
            _checkBoxFPSLogging.SetSilently(false);
        else if (isOn)
            _fps.StartLogging();
        else
            _fps.StopLogging();
    }
}
