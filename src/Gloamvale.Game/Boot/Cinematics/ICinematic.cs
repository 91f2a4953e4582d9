namespace Gloamvale.Game.Boot.Cinematics;

public interface ICinematic
{
    event Action? OnCinematicComplete;

    string Id { get; }

    /// <summary>False once it has been destroyed.</summary>
    bool IsEnabled { get; }

    void Play();

    bool IsPlaying();
}
