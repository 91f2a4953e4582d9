using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Player;

namespace Gloamvale.Game.Levels;

/// <summary>Holds a level's sound banks while it runs, and plays its theme from the moment the player sees it.</summary>
public sealed class LevelSound(string theme, Scene scene, AudioEventSystem audio, PlayerControllerNew player) : IInitializable, IDisposable
{
    private string[]? Banks => Const.LevelAudioBanks.GetValueOrDefault(scene.Name);

    public void Initialize() => Start().Forget(scene.Runtime.Log);

    public void Dispose()
    {
        if (audio.CurrentThemeClip == theme)
            audio.StopMusic();
        audio.UnloadBanks(Banks);
    }

    private async Task Start()
    {
        audio.LoadBanks(Banks).Forget(scene.Runtime.Log);
        await scene.Runtime.Scheduler.Until(() => player.MainCamera.IsLive, scene.Token);
        audio.PlayMusic(theme);
    }
}
