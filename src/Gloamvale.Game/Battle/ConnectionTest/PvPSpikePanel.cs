using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Online.Relay;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Battle.ConnectionTest;

/// <summary>Shows a developer how the line stands, and lets him host, join and leave. Its texts are not translated.</summary>
public sealed class PvPSpikePanel(PvPSpikeSession session) : Component, IUpdate
{
    [Inject] private readonly PvPLog _log = null!;
    [Inject] private readonly PvPLogShare _share = null!;

    private Label _state = null!;
    private Label _code = null!;
    private Label _line = null!;
    private Label _error = null!;
    private Label _file = null!;
    private Element _away = null!;
    private Element _connected = null!;
    private Button _shareLog = null!;

    public void Update()
    {
        _state.Text = $"State: {session.State}   Role: {PvPLogWriter.RoleName(session.Line.Role)}";
        _code.Text = $"Code: {session.JoinCode}   Region: {session.Region}";
        _code.Shown = session.JoinCode is not null;
        _line.Text = $"Ping: {Shown(session.AppRttMs)}   Transport RTT: {Shown(session.Line.RttMs)}   Tick: {session.Line.Tick}";
        _error.Text = $"Error: {session.LastError}";
        _error.Shown = !string.IsNullOrEmpty(session.LastError);
        _file.Text = $"Log: {Path.GetFileName(_log.CurrentFilePath) ?? "-"}";
        (_away.Shown, _connected.Shown) = (!session.IsConnected, session.IsConnected);
        _away.Interactable = _connected.Interactable = !session.IsBusy;
        _shareLog.Interactable = _log.CurrentFilePath is not null;
    }

    protected override void OnAttach()
    {
        var panel = Object.Add(new Canvas { NeedsPointer = true }).AddPanel().At(Anchor.TopRight, -24, 24).Sized(820);
        _state = AddLine(panel);
        _code = panel.AddHeading();
        _line = AddLine(panel);
        _error = AddLine(panel);

        _connected = panel.AddRow(20);
        AddButton(_connected, "Copy code", () => Runtime.Desktop.Clipboard = session.JoinCode ?? "");
        AddButton(_connected, "Ping", session.Ping);
        AddButton(_connected, "Leave", session.Leave);

        _away = panel.AddRow(20);
        AddButton(_away, "Host", session.Host);
        var code = _away.AddTextField("Code", width: 240).With(field => field.MaxLength = PvPJoinCode.Length);
        AddButton(_away, "Join", () => session.Join(code.Value));

        _file = AddLine(panel);
        _shareLog = AddButton(panel, "Share log", () => _share.Share(_log.CurrentFilePath));
    }

    private static Label AddLine(Element panel) => panel.AddNote().With(line => line.ReadsTags = false);

    private static string Shown(int milliseconds) => milliseconds < 0 ? "-" : $"{milliseconds} ms";

    private static Button AddButton(Element parent, string caption, Action press)
    {
        var button = parent.AddButton(caption, null, ButtonKind.Secondary).Sized(null, 76).Padded(new Insets(24, 4));
        button.Caption!.Text = caption;
        button.Clicked += press;
        return button;
    }
}
