/*
 * Carries the player's options as plain values. GetProgress returns null because no option counts
 * as game progress.
 */
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Data.Records;

public struct SettingsData : IHasBookkeeping
{
    public float sensitivity;
    public float controlsUIOpacity;
    public float mapUIOpacity;
    public float pointerUIOpacity;
    public bool music;
    public bool sounds;
    public float musicVolume;
    public float soundsVolume;
    public bool leftHanded;
    public int countMainMenuLoad;

    public readonly object? GetProgress() => null;
}
