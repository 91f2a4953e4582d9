/*
 * Waits in the background until the player's main camera is live, then plays the theme; the
 * scene's token ends the wait.
 */
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Player;

namespace Gloamvale.Game.Levels;

/// <summary>Plays a level's theme from the moment the player sees it.</summary>
public sealed class LevelSound(string theme, Scene scene, IAudioSystem audio, PlayerControllerNew player) : IInitializable, IDisposable
{
    public void Initialize() => Start().Forget(scene.Runtime.Log);

    public void Dispose()
    {
        // Another theme may have taken over by now, and that one is left playing.
        if (audio.CurrentThemeClip == theme)
            audio.StopMusic();
    }

    private async Task Start()
    {
        await scene.Runtime.Scheduler.Until(() => player.MainCamera.IsLive, scene.Token);
        audio.PlayMusic(theme);
    }
}
