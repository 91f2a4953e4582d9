using System.Globalization;
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>
/// Whose line has broken, and how long he is still waited for. While the host is missed, nobody can play. A player who left on purpose
/// isn't missed, unless his team is empty: then the others read how soon they win.
/// </summary>
public sealed class PvPMissedHud : Component, IUpdate, IPlayerGoneEvent
{
    private const float FontSize = 40;
    private const float Top = 330;
    private const double SecondsToBeTold = 3.5;

    private readonly List<(string Name, PvPGonePlayer Player, double Until, bool HasLeft)> _gone = [];
    [Inject] private readonly EventAggregator _events = null!;
    private Element _plate = null!;
    private Label _text = null!;
    private (string? Term, string Name, int Seconds) _shown;
    private double _hostHeardAt;

    public void OnEvent(NetPlayerState gone) => _gone.Add((
        NetPlayerNameTag.NameFor(Runtime.Texts, gone), new PvPGonePlayer(gone),
        Clock.RealTime + gone.Config.ReconnectGraceSeconds, gone.HasOwnerLeft));

    public void Update()
    {
        var match = Runtime.Network.Only<PvPMatch>();
        var isOn = match is { State: MatchState.Countdown or MatchState.Playing or MatchState.Overtime };
        for (var i = _gone.Count - 1; i >= 0; i--)
        {
            var (_, player, end, hasLeft) = _gone[i];
            if (!isOn || Clock.RealTime >= end
                || (hasLeft ? NetPlayerState.CountOf(Runtime.Network, player.Team) > 0 : player.IsBack(Runtime.Network)))
                _gone.RemoveAt(i);
        }

        // Fixed while the host is missed: its silence is measured anew with each sign of life, and the countdown would jump.
        if (match is not { IsHostMissed: true })
            _hostHeardAt = Clock.RealTime - Runtime.Network.HostSilence;

        var (term, name, until) = _gone is [.., var last]
            ? (last.HasLeft ? "PvP/WIN_IN" : "PvP/MISSED", last.Name, last.Until)
            : (null, "", 0);
        if (match is { State: not MatchState.Finished, IsHostMissed: true })
            (term, name, until) = Silent(_hostHeardAt + match.Config.ReconnectGraceSeconds);
        Show(term, name, Math.Max(0, (int)Math.Ceiling(until - Clock.RealTime)));
    }

    protected override void OnStart()
    {
        _events.Subscribe<IPlayerGoneEvent>(this);
        _plate = Object.Add(new Canvas { Order = HudLayout.Canvas.OrderRange }).AddHudPlate("Missed").At(Anchor.Top, 0, Top).Hidden();
        _plate.AddIcon(Icons.Door, FontSize, SkinColors.Amber);
        _text = _plate.AddHudText("PvP/MISSED");
        (_text.Wraps, _text.ReadsTags) = (false, false);
    }

    /// <summary>Who is silent: the host, or this player's own line. The relay needs a moment to tell which.</summary>
    private (string? Term, string Name, double Until) Silent(double until)
    {
        var network = Runtime.Network;
        if (network.IsHost)
            return ("PvP/YOU_ARE_MISSED", "", until);
        if (network.IsHostMissed)
            return ("PvP/MISSED", NetPlayerNameTag.NameFor(Runtime.Texts, network.Of<NetPlayerState>(NetworkWorld.HostId)), until);

        // The host begins to wait only when it gives this player's line up.
        return (network.HostSilence > SecondsToBeTold ? "PvP/YOU_ARE_MISSED" : null, "", until + NetworkWorld.LostAfter);
    }

    private void Show(string? term, string name, int seconds)
    {
        if (_shown == (term, name, seconds))
            return;

        _shown = (term, name, seconds);
        _plate.Shown = term is not null;
        if (term is not null)
        {
            _text.Text = term == "PvP/MISSED"
                ? Runtime.Texts.Format(term, name, seconds.ToString(CultureInfo.InvariantCulture))
                : Runtime.Texts.Format(term, seconds);
        }
    }
}
