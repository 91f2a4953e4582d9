using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;

namespace Gloamvale.Game.Ai;

/// <summary>Plays the pursuit theme while anybody is after the player. Nothing else may switch to it.</summary>
public sealed class ChaseSoundController(IAudioSystem audio, Lazy<NpcLevelSpawner> characters, Clock clock)
    : IPursuit, INpcLevelSpawnEvent, IDisposable
{
    public const string PursuitTheme = "event:/Themes/PursuitTheme";

    private const string Sting = "event:/Themes/PursuitSting";
    private const float SecondsBetweenStings = 6;

    private readonly List<object> _chasers = [];
    private string? _prevClip;
    private double _nextSting;

    public bool IsChase => _chasers.Count > 0;

    public IReadOnlyList<object> Chasers => _chasers;

    /// <summary>The theme that plays, or the one that a pursuit has pushed aside.</summary>
    public string? CalmTheme => audio.CurrentThemeClip == PursuitTheme ? _prevClip : audio.CurrentThemeClip;

    /// <summary>It plays now, or once the pursuit is over.</summary>
    public void SetCalmTheme(string theme)
    {
        if (audio.CurrentThemeClip == PursuitTheme)
            _prevClip = theme;
        else
            audio.PlayMusic(theme);
    }

    public void StartChase(object chaser)
    {
        if (_chasers.Contains(chaser))
            return;

        _chasers.Add(chaser);
        if (_chasers.Count > 1)
            return;

        _prevClip = audio.CurrentThemeClip;
        audio.PlayMusic(PursuitTheme);
        if (clock.Time < _nextSting)
            return;

        _nextSting = clock.Time + SecondsBetweenStings;
        audio.PlaySound(Sting);
    }

    public void StopChase(object chaser)
    {
        // A theme that somebody has put on meanwhile stays.
        if (!_chasers.Remove(chaser) || _chasers.Count > 0 || audio.CurrentThemeClip != PursuitTheme)
            return;

        if (string.IsNullOrEmpty(_prevClip))
            audio.StopMusic();
        else
            audio.PlayMusic(_prevClip);
    }

    public void OnEvent()
    {
        characters.Value.Neighbor?.OnStateChanged += Follow;
        characters.Value.Policeman?.OnStateChanged += Follow;
    }

    public void Dispose()
    {
        if (audio.CurrentThemeClip == PursuitTheme)
            audio.StopMusic();
    }

    private void Follow(BaseAI enemy, State state)
    {
        if (state.StateType == StateAiType.ChasePlayer || enemy.IsChasing)
            StartChase(enemy);
        else
            StopChase(enemy);
    }
}
