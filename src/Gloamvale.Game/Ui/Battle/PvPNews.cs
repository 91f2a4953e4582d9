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

    private readonly List<News> _waiting = [];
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

        if (_waiting is [var next, ..])
        {
            _waiting.RemoveAt(0);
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
        _waiting.Add(new(Runtime.Texts.Format(term, NetPlayerNameTag.NameFor(Runtime.Texts, player)), color));

    private void Tell(PvPMatchEvent happened)
    {
        if (_player is not { } player || _texts.Event(happened, player.Base) is not { Length: > 0 } text)
            return;

        // In a brawl an apple changes hands faster than that can be told, and what still waits is no longer true.
        PvPBase? apple = happened.Type is PvPMatchEventType.AppleTaken or PvPMatchEventType.AppleDropped or PvPMatchEventType.AppleReturned
            ? happened.Subject
            : null;
        _waiting.RemoveAll(news => news.Apple is not null && news.Apple == apple && news.Since < Clock.UnscaledTime);
        _waiting.Add(new(text, PvPHudTexts.EventColor(happened, player.Base), apple, Clock.UnscaledTime));
    }

    /// <summary>Told once for any number of presses, as the news of the match would wait behind it.</summary>
    private void TellNoAmmo(FireReject reject)
    {
        var news = new News(_texts.NoAmmo(_player!.Weapon), PvPHudTexts.BadColor);
        if (line.Text != news.Text && !_waiting.Contains(news))
            _waiting.Add(news);
    }

    private void TellOfBeginning(PvPMatch match, NetPlayerState player)
    {
        if (_lastState == MatchState.Countdown && match is { State: MatchState.Playing, Settings.Mode: PvPModeId.Siege })
            _waiting.Add(new(_texts.SiegeTask(player.Base), Color.White));
        _lastState = match.State;
    }

    /// <param name="Apple">Whose apple it is about, if about one.</param>
    private readonly record struct News(string Text, Color Color, PvPBase? Apple = null, double Since = 0);
}
