using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core.Audio;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>The course of a match for the ears: who comes, the countdown, thefts and points.</summary>
public sealed class PvPMatchSounds : Component, IUpdate
{
    private const string Arrival = "event:/Battle/Arrival";
    private const string Count = "event:/MiniGames/Jumping/Count";
    private const string Go = "event:/MiniGames/Jumping/Go";
    private const string Alarm = "event:/MiniGames/Lever/LeverMinigameRed";
    private const string Thief = "event:/Battle/Thief";
    private const string Theft = "event:/Quests/TaskNew";
    private const string Grab = "event:/Battle/Grab";
    private const string Point = "event:/Battle/Point";
    private const string PointLost = "event:/Battle/PointLost";
    private const string LastSeconds = "event:/Battle/LastSeconds";

    [Inject] private readonly IAudioSystem _audio = null!;
    private IClipHolder? _ending;
    private PvPMatch? _match;
    private MatchState _state;
    private int _seconds;
    private int _players;
    private bool _hasApple;

    public void Update()
    {
        if (Runtime.Network.Only<PvPMatch>() is var match && match != _match)
            Follow(match);
        if (match is null)
            return;

        var players = Runtime.Network.All<NetPlayerState>().Count;
        if (match.State == MatchState.Countdown && (_state, _seconds) != (match.State, match.SecondsLeft))
            _audio.PlaySound(Count);
        else if (_state == MatchState.Countdown && match.State == MatchState.Playing)
            _audio.PlaySound(Go);
        HearTheEnd(match);
        if (players > _players && _players > 0)
            _audio.PlaySound(Arrival);
        (_state, _seconds, _players) = (match.State, match.SecondsLeft, players);

        var hasApple = Runtime.Network.Of<NetPlayerState>(Runtime.Network.LocalId) is { HasApple: true };
        if (hasApple && !_hasApple)
            _audio.PlaySound(Grab);
        _hasApple = hasApple;
    }

    protected override void OnDestroy() => Follow(null);

    private void Follow(PvPMatch? match)
    {
        _match?.EventRaised -= Tell;
        (_match, _state, _players) = (match, default, 0);
        _match?.EventRaised += Tell;
        _ending?.Stop();
        _ending = null;
    }

    /// <summary>It rises with the clock's last seconds. A player who joins during them doesn't hear it, as it would end too late.</summary>
    private void HearTheEnd(PvPMatch match)
    {
        var isEnding = match.IsRunning && match.SecondsLeft <= PvPScoreBoard.LastSeconds;
        if (isEnding && _ending is null && _state == match.State && _seconds > PvPScoreBoard.LastSeconds)
        {
            _ending = _audio.PlaySound(LastSeconds);
        }
        else if (!isEnding && _ending is not null)
        {
            _ending.Stop();
            _ending = null;
        }
    }

    private void Tell(PvPMatchEvent happened)
    {
        if (Runtime.Network.Of<NetPlayerState>(Runtime.Network.LocalId) is not { } player)
            return;

        var isOwn = happened.Subject == player.Base;
        var sound = happened.Type switch
        {
            PvPMatchEventType.AppleTaken => isOwn ? Thief : player.HasApple ? null : Theft,
            PvPMatchEventType.Captured => isOwn ? Point : PointLost,
            PvPMatchEventType.Overtime => Alarm,
            _ => null,
        };
        if (sound is not null)
            _audio.PlaySound(sound);
    }
}
