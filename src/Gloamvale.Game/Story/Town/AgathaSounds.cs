/*
 * Names the sound events of Agatha's story once, so that callers share a constant instead of
 * repeating a path. The robot kitten plays ThrowNoise on its own object, and the film BigCatWakes
 * puts MemoryChip, RobocatIdle and ThrowNoise on its shots.
 */
namespace Gloamvale.Game.Story.Town;

internal static class AgathaSounds
{
    public const string PlatformKey = "event:/GeneralCity/AgataArcSounds/AgathaPlatformKey";
    public const string PlatformMove = "event:/GeneralCity/AgataArcSounds/AgathaPlatformMove";
    /// <summary>
    /// Both the kitten's mew and the arrival of each small robocat in the film use this, so another
    /// path changes both.
    /// </summary>
    public const string ThrowNoise = "event:/GeneralCity/AgataArcSounds/AgathaThrowNoise";
    public const string GeneratorFuel = "event:/GeneralCity/AgataArcSounds/AgathaGeneratorFuel";
    public const string GeneratorIdle = "event:/GeneralCity/AgataArcSounds/AgathaGeneratorIdle";
    public const string GeneratorSpark = "event:/GeneralCity/AgataArcSounds/AgathaGeneratorSpark";
    public const string RobocatIdle = "event:/GeneralCity/AgataArcSounds/AgathaRobocatIdle";
    public const string ButtonOpen = "event:/GeneralCity/AgataArcSounds/AgathaButtonOpen";
    public const string ButtonPush = "event:/GeneralCity/AgataArcSounds/AgathaButtonPush";
    public const string MemoryChip = "event:/GeneralCity/AgataArcSounds/AgathaMemoryChip";
}
