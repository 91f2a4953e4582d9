using Gloamvale.Engine.Sound.Output;

namespace Gloamvale.Engine.Sound;

/// <summary>Plays events by path. Without a device nothing is heard, but lengths and states are the same.</summary>
public sealed class SoundMixer : IDisposable
{
    internal const int MostSounds = 96;

    private const float HighestRoof = 8;

    private readonly Random _random;
    private readonly SoundDevice? _device;
    private readonly List<Playback> _playbacks = [];
    private readonly Dictionary<string, SoundBus> _buses = [];
    private Listener _listener = new(Vector3.Zero, Quaternion.Identity, Acoustics.Outdoors, 1, null);
    private bool _isDisposed;

    internal SoundMixer(ContentCatalog content, Log log, Random random, SoundDevice? device)
    {
        _random = random;
        _device = device;
        Library = new SoundLibrary(content, log, random);
        Library.Unloading += Forget;
    }

    /// <summary>A sound has begun, near or far.</summary>
    public event Action<SoundStart>? Started;

    public SoundLibrary Library { get; }

    /// <summary>The listener's own volume, over all buses.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>The object one hears from. While there is none, the listener stays where it was.</summary>
    public Func<SceneObject?>? Ears { get; set; }

    /// <summary>From a sound to the listener. What the sound comes from within must not count.</summary>
    public SoundBlocker? IsMuffled { get; set; }

    /// <summary>Finds the roof over the listener.</summary>
    public SoundBlocker? IsRoofed { get; set; }

    public Acoustics Acoustics => _listener.Acoustics;

    internal List<SoundRoom> Rooms { get; } = [];

    /// <summary>A bus exists from the moment it is named.</summary>
    public SoundBus Bus(string path) => _buses.TryGetValue(path, out var bus) ? bus : _buses[path] = new SoundBus();

    public SoundHandle Play(string path) => Start(path, null, null);

    /// <summary>On another bus than the event's own.</summary>
    public SoundHandle PlayOn(string? bus, string path) => Start(path, null, null, bus);

    public SoundHandle Play(string path, Vector3 position) => Start(path, position, null);

    public SoundHandle Play(string path, SceneObject followed) => Start(path, followed.Position, followed);

    /// <summary>Whether any sound of this path plays, whoever started it.</summary>
    public bool IsPlaying(string path)
    {
        foreach (var playback in _playbacks)
        {
            if (playback.IsActive && playback.Event.Path == path)
                return true;
        }

        return false;
    }

    /// <summary>Fades out the sounds that follow an object: all of them, or those of one path.</summary>
    public void StopFollowing(SceneObject followed, string? path = null)
    {
        foreach (var playback in _playbacks)
        {
            if (playback.Followed == followed && (path is null || playback.Event.Path == path))
                playback.Stop(null);
        }
    }

    public void Dispose()
    {
        if (_isDisposed)
            return;

        _isDisposed = true;
        _playbacks.ForEach(playback => playback.End());
        _device?.Dispose();
    }

    internal void Update(float seconds)
    {
        Listen();
        foreach (var playback in _playbacks)
        {
            if (playback.IsActive)
                playback.Update(seconds, _listener);
        }
    }

    private SoundHandle Start(string path, Vector3? position, SceneObject? followed, string? bus = null)
    {
        if (_isDisposed || Library.Find(path) is not { } sound || Library.ChooseFile(sound) is not { } file || Vacant() is not { } playback)
            return default;

        Listen();
        playback.Start(sound, file, Bus(bus ?? sound.Bus), position, followed, _listener);
        var placeHeard = position is { } place && sound.HasPlace ? _listener.ToLocal(place) : (Vector3?)null;
        Started?.Invoke(new SoundStart(path, placeHeard, playback.Presence, playback.Muffling));
        return new SoundHandle(playback);
    }

    /// <summary>When all are taken, the faintest sound that is no loop gives way.</summary>
    private Playback? Vacant()
    {
        Playback? faintest = null;
        foreach (var playback in _playbacks)
        {
            if (!playback.IsActive)
                return playback;
            if (!playback.Event.Loop && playback.Presence < (faintest?.Presence ?? float.MaxValue))
                faintest = playback;
        }

        if (_playbacks.Count < MostSounds)
        {
            _playbacks.Add(new Playback(_device?.AddVoice(), _random));
            return _playbacks[^1];
        }

        faintest?.End();
        return faintest;
    }

    private void Listen()
    {
        var ears = Ears?.Invoke();
        var position = ears?.Position ?? _listener.Position;
        _listener = new Listener(position, ears?.Rotation ?? _listener.Rotation, AcousticsAt(position), Maths.Clamp01(Volume), IsMuffled);
        _device?.SetAcoustics(Acoustics);
    }

    private Acoustics AcousticsAt(Vector3 position)
    {
        foreach (var room in Rooms)
        {
            if (room.Contains(position))
                return room.Acoustics;
        }

        return IsRoofed?.Invoke(position, position + new Vector3(0, HighestRoof, 0)) == true ? Acoustics.Room : Acoustics.Outdoors;
    }

    private void Forget(SoundFile file)
    {
        if (_isDisposed)
            return;

        foreach (var playback in _playbacks)
        {
            if (playback.IsActive && playback.File == file)
                playback.End();
        }

        _device?.Forget(file);
    }
}
