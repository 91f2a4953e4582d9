using System.Text;
using System.Text.RegularExpressions;
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Cheats.Tabs;

/// <summary>Shows the log as it was when the tab was opened or a filter changed.</summary>
[Template]
public sealed partial class CheatLogsTabView : TabView
{
    private static readonly string Separator = Environment.NewLine + new string('-', 30) + Environment.NewLine;

    [Inject]
    private readonly DebugLogReceiverHolder _receiver = null!;

    private readonly StringBuilder _text = new();
    private Toggle _defaultLogs = null!;
    private Toggle _warningLogs = null!;
    private Toggle _errorLogs = null!;
    private Toggle _showStackTrace = null!;
    private Label _logs = null!;

    protected override void Build(Element root)
    {
        var row = root.AddRow(14);
        _defaultLogs = row.AddSwitch("Info", _ => Rebuild(), isOn: true);
        _warningLogs = row.AddSwitch("Warnings", _ => Rebuild(), isOn: true);
        _errorLogs = row.AddSwitch("Errors", _ => Rebuild(), isOn: true);
        _showStackTrace = row.AddSwitch("Stack", _ => Rebuild());
        row.AddCheat("Clear", ClearLogs);
        row.AddCheat("Copy", () => Runtime.Desktop.Clipboard = Tag().Replace(_logs.Text, ""));

        // A ground on which black, yellow and red can all be read.
        var page = root.AddImage("Page", color: Color.Hex(0x9496B0)).Growing();
        _logs = page.AddScrollArea("Lines").Filling().Content!.AddLabel("Logs", fontSize: 26).Aligned(Anchor.TopLeft).Colored(Color.Black);
    }

    protected override void OnEnable() => Rebuild();

    [GeneratedRegex("<.*?>")]
    private static partial Regex Tag();

    private void ClearLogs()
    {
        _receiver.Logs.Clear();
        Rebuild();
    }

    private void Rebuild()
    {
        _text.Clear();
        foreach (var item in _receiver.Logs.Where(item => FilterOf(item.Type).Value))
            _text.Append(item.GetText(_showStackTrace.Value)).Append(Separator);
        _logs.Text = _text.ToString();
    }

    private Toggle FilterOf(LogKind kind) => kind switch
    {
        LogKind.Info => _defaultLogs,
        LogKind.Warning => _warningLogs,
        _ => _errorLogs,
    };
}
