using Gloamvale.Engine.Interface.Typography;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Battle.Weapons;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>Tells a player what has happened, one thing after the other. Who was taken out is told at once.</summary>
/// <param name="line">Where it stands.</param>
/// <param name="events">The arena's.</param>
public sealed class PvPNews(Label line, EventAggregator events) : Component, IUpdate, ITakenOutEvent
{
    private const double SecondsOfEach = 2.5;

    /// <summary>Red letters would be lost on a brown wall.</summary>
    private static readonly TextStyle BadNews = SkinText.Outlined with { OutlineColor = SkinColors.Cream };

    private readonly Queue<(string Text, Color Color)> _waiting = [];
    private PvPHudTexts _texts = null!;
    private PvPMatch? _match;
    private NetPlayerState? _player;
    private MatchState _lastState;
    private double _until;

    public bool IsTelling => line.Text != "";

    public void Update()
    {
        var network = Runtime.Network;
        var player = network.IsListening ? network.Of<NetPlayerState>(network.LocalId) : null;
        if (player != _player)
            Follow(player);
        if (network.Only<PvPMatch>() is var match && match != _match)
            Follow(match);
        if (match is not null && player is not null)
            TellOfBeginning(match, player);

        if (Clock.UnscaledTime < _until)
            return;

        if (_waiting.TryDequeue(out var next))
        {
            (line.Text, line.Color, _until) = (next.Text, next.Color, Clock.UnscaledTime + SecondsOfEach);
            line.Style = next.Color == PvPHudTexts.BadColor ? BadNews : SkinText.Outlined;
        }
        else if (IsTelling)
        {
            line.Text = "";
        }
    }

    public void OnEvent(NetPlayerState target, ulong shooter)
    {
        if (target != _player && shooter != Runtime.Network.LocalId)
            return;

        Clear();
        if (target == _player)
            Tell("PvP/TAKEN_OUT_BY", Runtime.Network.Of<NetPlayerState>(shooter), PvPHudTexts.BadColor);
        else
            Tell("PvP/YOU_TOOK_OUT", target, PvPHudTexts.GoodColor);
    }

    protected override void OnStart()
    {
        _texts = new PvPHudTexts(Runtime.Texts);
        events.Subscribe<ITakenOutEvent>(this);
    }

    protected override void OnDestroy() => _match?.EventRaised -= Tell;

    private void Follow(PvPMatch? match)
    {
        _match?.EventRaised -= Tell;
        (_match, _lastState) = (match, default);
        Clear();
        _match?.EventRaised += Tell;
    }

    private void Follow(NetPlayerState? player)
    {
        _player?.Object.Get<IceGun>()?.Rejected -= TellNoAmmo;
        _player = player;
        _player?.Object.Require<IceGun>().Rejected += TellNoAmmo;
    }

    private void Clear()
    {
        _waiting.Clear();
        _until = 0;
    }

    private void Tell(string term, NetPlayerState? player, Color color) =>
        _waiting.Enqueue((Runtime.Texts.Format(term, NetPlayerNameTag.NameFor(Runtime.Texts, player)), color));

    private void Tell(PvPMatchEvent happened)
    {
        if (_player is { } player && _texts.Event(happened, player.Base) is { Length: > 0 } text)
            _waiting.Enqueue((text, PvPHudTexts.EventColor(happened, player.Base)));
    }

    /// <summary>Told once for any number of presses, as the news of the match would wait behind it.</summary>
    private void TellNoAmmo(FireReject reject)
    {
        var news = (_texts.NoAmmo(_player!.Weapon), PvPHudTexts.BadColor);
        if (line.Text != news.Item1 && !_waiting.Contains(news))
            _waiting.Enqueue(news);
    }

    private void TellOfBeginning(PvPMatch match, NetPlayerState player)
    {
        if (_lastState == MatchState.Countdown && match is { State: MatchState.Playing, Settings.Mode: PvPModeId.Siege })
            _waiting.Enqueue((_texts.SiegeTask(player.Base), Color.White));
        _lastState = match.State;
    }
}
