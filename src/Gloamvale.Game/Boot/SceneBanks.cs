using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;

namespace Gloamvale.Game.Boot;

/// <summary>A scene's sound banks are loaded before it is activated. Bound in the scene, this lets them go at its end.</summary>
public sealed class SceneBanks(Scene scene, AudioEventSystem audio) : IDisposable
{
    public static Task Load(string scene, AudioEventSystem audio) => audio.LoadBanks(Const.LevelAudioBanks.GetValueOrDefault(scene));

    public static async Task LoadAndActivate(SceneLoad load, AudioEventSystem audio)
    {
        try
        {
            await Load(load.Name, audio);
        }
        finally
        {
            load.Activate();
        }
    }

    public void Dispose() => audio.UnloadBanks(Const.LevelAudioBanks.GetValueOrDefault(scene.Name));
}
