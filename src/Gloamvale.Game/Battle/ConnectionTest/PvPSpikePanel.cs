/*
 * Builds its controls once in OnStart and then copies the state of session and log into them on
 * every Update, so it needs no events from either. The buttons call the session or the log share
 * directly, and what comes of it shows at the next Update. Two rows take turns: one to host or
 * join, one for a running connection.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Online.Relay;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Battle.ConnectionTest;

/// <summary>Shows a developer how the line stands, and lets him host, join and leave. Its texts are not translated.</summary>
public sealed class PvPSpikePanel : Component, IUpdate
{
    [Inject] private readonly PvPSpikeSession _session = null!;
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

    /// <summary>
    /// Needs OnStart to have run, as the labels and rows are null until then.
    /// </summary>
    public void Update()
    {
        _state.Text = $"State: {_session.State}   Role: {PvPLogWriter.RoleName(_session.Line.Role)}";
        _code.Text = $"Code: {_session.JoinCode}   Region: {_session.Region}";
        _code.Shown = _session.JoinCode is not null;
        _line.Text = $"Ping: {Shown(_session.AppRttMs)}   Transport RTT: {Shown(_session.Line.RttMs)}   Tick: {_session.Line.Tick}";
        _error.Text = $"Error: {_session.LastError}";
        _error.Shown = !string.IsNullOrEmpty(_session.LastError);
        // GetFileName gives null for a null path, which shows as a dash while no log is open.
        _file.Text = $"Log: {Path.GetFileName(_log.CurrentFilePath) ?? "-"}";
        (_away.Shown, _connected.Shown) = (!_session.IsConnected, _session.IsConnected);
        // Locks both rows while an attempt runs, so that nobody can start a second one or leave
        // halfway.
        _away.Interactable = _connected.Interactable = !_session.IsBusy;
        _shareLog.Interactable = _log.CurrentFilePath is not null;
    }

    protected override void OnStart()
    {
        var panel = Object.Add(new Canvas { NeedsPointer = true }).AddPanel().At(Anchor.TopRight, -24, 24).Sized(820);
        _state = AddLine(panel);
        _code = panel.AddHeading();
        _line = AddLine(panel);
        _error = AddLine(panel);

        _connected = panel.AddRow(20);
        AddButton(_connected, "Copy code", () => Runtime.Desktop.Clipboard = _session.JoinCode ?? "");
        AddButton(_connected, "Ping", _session.Ping);
        AddButton(_connected, "Leave", _session.Leave);

        _away = panel.AddRow(20);
        // A click handler can't wait for the task. A failed attempt reaches the player through
        // LastError.
        AddButton(_away, "Host", () => _session.HostAsync().Forget(Log));
        // Added between the two buttons to stand between them in the row. Its value is read when
        // Join is pressed, not when the button is built.
        var code = _away.AddTextField("Code", width: 240).With(field => field.MaxLength = PvPJoinCode.Length);
        AddButton(_away, "Join", () => _session.JoinAsync(code.Value).Forget(Log));

        _file = AddLine(panel);
        _shareLog = AddButton(panel, "Share log", () => _share.Share(_log.CurrentFilePath));
    }

    /// <summary>
    /// Tags are off because these lines carry text made elsewhere, such as error messages and file
    /// names, which should appear as it is.
    /// </summary>
    private static Label AddLine(Element panel) => panel.AddNote().With(line => line.ReadsTags = false);

    /// <summary>
    /// A negative time means not known yet: -1 gives "-", while 0 gives "0 ms".
    /// </summary>
    private static string Shown(int milliseconds) => milliseconds < 0 ? "-" : $"{milliseconds} ms";

    private static Button AddButton(Element parent, string caption, Action press)
    {
        var button = parent.AddButton(caption, null, ButtonKind.Secondary).Sized(null, 76).Padded(new Insets(24, 4));
        button.MinSize = default;
        button.Caption!.Text = caption;
        button.Clicked += press;
        return button;
    }
}
