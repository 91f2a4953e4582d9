/*
 * Declares the native sound functions and the numbers passed to them; it keeps no state and checks
 * nothing itself. The alc functions open a device and make a context on it, and the al functions
 * then work on the context that is current for the calling thread. So a device and a context come
 * first, then buffers, sources, filters and effects, and they are taken down in the reverse order.
 */
using System.Runtime.InteropServices;

namespace Gloamvale.Engine.Sound.Output;

/// <summary>What we call of OpenAL Soft, its extensions for effects, loopback and a context for each thread included.</summary>
internal static unsafe partial class OpenAl
{
    /// <summary>
    /// A number has meaning only together with the function it goes to: 0x1007 is Frequency among
    /// context attributes but Looping on a source.
    /// </summary>
    public const int Frequency = 0x1007, LoopbackChannels = 0x1990, LoopbackType = 0x1991, Stereo = 0x1501, FloatSamples = 0x1406;
    public const int Mono16 = 0x1101, Stereo16 = 0x1103;
    public const int Pitch = 0x1003, Position = 0x1004, Looping = 0x1007, Buffer = 0x1009, Gain = 0x100A, Radius = 0x1031;
    public const int State = 0x1010, Playing = 0x1012, Paused = 0x1013, BuffersProcessed = 0x1016;
    public const int DirectFilter = 0x20005, SendFilter = 0x20006, FilterType = 0x8001, LowPass = 1, LowPassHighGain = 2;
    public const int SlotEffect = 1, EffectType = 0x8001, Reverb = 1;
    public const int ReverbDensity = 1, ReverbGain = 3, ReverbHighGain = 4, ReverbDecay = 5, ReverbEarlyGain = 7;

    /// <summary>
    /// The runtime adds the platform's prefix and ending, and looks for the library at the first
    /// call, so a missing one shows only then.
    /// </summary>
    private const string Library = "openal";

    /// <summary>
    /// A null name opens the default device; a result of 0 means that none could be opened.
    /// </summary>
    [LibraryImport(Library)] public static partial nint alcOpenDevice(byte* name);
    [LibraryImport(Library)] public static partial nint alcLoopbackOpenDeviceSOFT(byte* name);
    /// <summary>
    /// Counts frames, not floats: 512 stereo frames fill 1024 floats, and the caller must provide
    /// the room.
    /// </summary>
    [LibraryImport(Library)] public static partial void alcRenderSamplesSOFT(nint device, float* samples, int frames);
    [LibraryImport(Library)] public static partial byte alcCloseDevice(nint device);
    /// <summary>
    /// The span's length isn't passed on, so the list of name and value pairs has to end with a 0.
    /// </summary>
    [LibraryImport(Library)] public static partial nint alcCreateContext(nint device, ReadOnlySpan<int> attributes);
    /// <summary>
    /// Affects the calling thread only; 0 leaves it without a context of its own, which is due
    /// before that context is destroyed.
    /// </summary>
    [LibraryImport(Library)] public static partial byte alcSetThreadContext(nint context);
    [LibraryImport(Library)] public static partial void alcDestroyContext(nint context);
    [LibraryImport(Library)] public static partial void alDistanceModel(int model);

    /// <summary>
    /// There is room for a single name here and in the similar calls below, so count has to be 1.
    /// </summary>
    [LibraryImport(Library)] public static partial void alGenBuffers(int count, out int buffer);
    [LibraryImport(Library)] public static partial void alDeleteBuffers(int count, in int buffer);
    /// <summary>
    /// The size is in bytes: a second of Stereo16 at 48000 Hz takes 48000 × 2 × 2 = 192000.
    /// </summary>
    [LibraryImport(Library)]
    public static partial void alBufferData(int buffer, int format, ReadOnlySpan<byte> samples, int bytes, int rate);

    [LibraryImport(Library)] public static partial void alGenSources(int count, out int source);
    [LibraryImport(Library)] public static partial void alDeleteSources(int count, in int source);
    [LibraryImport(Library)] public static partial void alSourcei(int source, int name, int value);
    [LibraryImport(Library)] public static partial void alSourcef(int source, int name, float value);
    /// <summary>
    /// With SendFilter the three values are the effect slot, the number of the send and the filter.
    /// </summary>
    [LibraryImport(Library)] public static partial void alSource3i(int source, int name, int first, int second, int third);
    [LibraryImport(Library)] public static partial void alSource3f(int source, int name, float x, float y, float z);
    [LibraryImport(Library)] public static partial void alGetSourcei(int source, int name, out int value);
    [LibraryImport(Library)] public static partial void alSourcePlay(int source);
    [LibraryImport(Library)] public static partial void alSourcePause(int source);
    [LibraryImport(Library)] public static partial void alSourceStop(int source);
    [LibraryImport(Library)] public static partial void alSourceRewind(int source);
    [LibraryImport(Library)] public static partial void alSourceQueueBuffers(int source, int count, in int buffer);
    /// <summary>
    /// Only buffers that have been played through can be taken back, so ask for BuffersProcessed
    /// first.
    /// </summary>
    [LibraryImport(Library)] public static partial void alSourceUnqueueBuffers(int source, int count, out int buffer);

    [LibraryImport(Library)] public static partial void alGenFilters(int count, out int filter);
    [LibraryImport(Library)] public static partial void alDeleteFilters(int count, in int filter);
    [LibraryImport(Library)] public static partial void alFilteri(int filter, int name, int value);
    /// <summary>
    /// A source takes over the filter's values when it is attached; after a change it must be
    /// attached again to be heard.
    /// </summary>
    [LibraryImport(Library)] public static partial void alFilterf(int filter, int name, float value);
    [LibraryImport(Library)] public static partial void alGenEffects(int count, out int effect);
    [LibraryImport(Library)] public static partial void alDeleteEffects(int count, in int effect);
    /// <summary>
    /// EffectType goes first, since the other parameters belong to the chosen type.
    /// </summary>
    [LibraryImport(Library)] public static partial void alEffecti(int effect, int name, int value);
    [LibraryImport(Library)] public static partial void alEffectf(int effect, int name, float value);
    [LibraryImport(Library)] public static partial void alGenAuxiliaryEffectSlots(int count, out int slot);
    [LibraryImport(Library)] public static partial void alDeleteAuxiliaryEffectSlots(int count, in int slot);
    /// <summary>
    /// Loads the effect's values into the slot, so later changes to the effect need another call.
    /// </summary>
    [LibraryImport(Library)] public static partial void alAuxiliaryEffectSloti(int slot, int name, int value);
}
