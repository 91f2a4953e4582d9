/*
 * Chooses the level's music and the fountain's sounds from events. Initialize subscribes to the
 * player's location and the waterfall's status and starts a hum once audio is ready; Dispose ends
 * the music.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Story.Mars;

/// <summary>The theme follows the player between corridors and greenhouse, and the water's sound follows the levers.</summary>
public sealed class Level3AudioManager(
    Scene scene, TargetTriggersInteractor places, WaterfallActivationPanel panel, IAudioSystem audio, ChaseSoundController chase)
    : IInitializable, IDisposable
{
    public const string CorridorTheme = "event:/Themes/Level3/LevelThreeTheme";
    public const string GreenhouseTheme = "event:/Level3/ThemeGreenHouse";

    private IClipHolder? _waterfallClip;

    public void Initialize()
    {
        places.OnPlayerWalkToLocation += SetThemeByLocation;
        panel.OnWaterfallStatusChanged += SetWaterfallSoundByStatus;
        StartHum().Forget(scene.Runtime.Log);
    }

    public void Dispose()
    {
        // Any other theme that is playing by then is left alone.
        if (audio.CurrentThemeClip is CorridorTheme or GreenhouseTheme)
            audio.StopMusic();
    }

    private async Task StartHum()
    {
        await scene.Runtime.Scheduler.Until(() => audio.IsInit, scene.Token);
        audio.PlaySound3DAtTransform("event:/Level3/Platform", panel.BodyFountain);
    }

    private void SetThemeByLocation(TargetTriggersInteractor.Locations location)
    {
        // Other locations keep the theme that was set last. It goes through the chase controller
        // as the calm theme and isn't played directly.
        if (location is TargetTriggersInteractor.Locations.Corridor or TargetTriggersInteractor.Locations.GreenHouse)
            chase.SetCalmTheme(location == TargetTriggersInteractor.Locations.Corridor ? CorridorTheme : GreenhouseTheme);
    }

    private void SetWaterfallSoundByStatus(WaterfallStatus status)
    {
        // The old clip has to stop first, as its only handle here is overwritten below. A status
        // without a sound leaves null, and so silence.
        _waterfallClip?.Stop();
        var sound = status switch
        {
            WaterfallStatus.HighPressure => "event:/Level3/WaterFast",
            WaterfallStatus.LowPressure => MarsSounds.WaterNormal,
            _ => null,
        };
        _waterfallClip = sound is null ? null : audio.PlaySound3DAtTransform(sound, panel.BodyFountain);
    }
}
