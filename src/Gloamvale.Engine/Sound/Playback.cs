using Gloamvale.Engine.Sound.Output;

namespace Gloamvale.Engine.Sound;

/// <summary>
/// One playing event: its place, fades and parameters, turned into what a voice needs. Without a voice it only keeps time.
/// It is reused, and <see cref="Serial"/> tells handles whether it is still theirs.
/// </summary>
internal sealed class Playback(Voice? voice, Random random)
{
    private const float MuffledVolume = 0.45f;
    private const float MuffledBrightness = 0.04f;

    // A floor or ceiling counts for more than a wall, so that one hears on which storey somebody walks.
    private const float FloorMuffling = 1.4f;
    private const float StoreyMiddle = -0.9f;
    private const float StoreyReach = 2.1f;

    private const float GlideSeconds = 0.25f;
    private const float WallTestSeconds = 0.1f;

    // A sound often comes from the hinge or the foot of a solid thing. A test that starts a little before it starts within that thing.
    private const float OwnBodyReach = 0.3f;

    private readonly List<(float Now, float Wanted)> _parameters = [];
    private SoundBus _bus = null!;
    private Vector3? _position;
    private float _secondsLeft;
    private float _fade;
    private float? _fadeOut;
    private float _nextWallTest;
    private float _wallMuffling;

    public long Serial { get; private set; }
    public bool IsActive { get; private set; }
    public SoundEvent Event { get; private set; } = null!;
    public SoundFile File { get; private set; } = null!;
    public SceneObject? Followed { get; private set; }
    public bool Paused { get; set; }
    public float Volume { get; set; }

    /// <summary>How loud it is at the listener, before buses and fades.</summary>
    public float Presence { get; private set; }

    /// <summary>0 in the open, 1 behind a wall, more on another storey.</summary>
    public float Muffling { get; private set; }

    private bool IsWaiting => Paused || _bus.Paused;

    public void Start(SoundEvent sound, SoundFile file, SoundBus bus, Vector3? position, SceneObject? followed, in Listener listener)
    {
        Event = sound;
        File = file;
        _bus = bus;
        Followed = followed;
        (IsActive, Paused, Volume) = (true, false, 1);
        _position = sound.HasPlace ? position : null;
        _fade = sound.FadeIn > 0 ? 0 : 1;
        _fadeOut = null;
        _nextWallTest = 0;
        Muffling = WantedMuffling(0, listener);
        _parameters.Clear();
        foreach (var _ in sound.Parameters)
            _parameters.Add(default);

        float pitch = 1 + random.Between(-sound.PitchSpread, sound.PitchSpread);
        _secondsLeft = file.Length / pitch;
        voice?.Load(file, sound.Loop, pitch, echoes: sound.Echoes || _position != null);
        Apply(listener);
    }

    public void Update(float seconds, in Listener listener)
    {
        Follow();
        _secondsLeft -= IsWaiting ? 0 : seconds;
        _fade = _fadeOut is { } fadeOut ? _fade - seconds / fadeOut : Event.FadeIn > 0 ? MathF.Min(1, _fade + seconds / Event.FadeIn) : 1;
        if ((_fadeOut != null && _fade <= 0) || (!Event.Loop && _secondsLeft <= 0 && voice?.HasEnded != false))
            End();
        if (!IsActive)
            return;

        float glide = seconds / GlideSeconds;
        Muffling = Maths.MoveTowards(Muffling, WantedMuffling(seconds, listener), glide);
        for (int i = 0; i < _parameters.Count; i++)
            _parameters[i] = _parameters[i] with { Now = Maths.MoveTowards(_parameters[i].Now, _parameters[i].Wanted, glide) };
        Apply(listener);
    }

    public void SetParameter(string name, float value)
    {
        for (int i = 0; i < _parameters.Count; i++)
        {
            if (Event.Parameters[i].Name == name)
                _parameters[i] = (_parameters[i].Now, Maths.Clamp01(value));
        }
    }

    public void Stop(float? fade)
    {
        _fadeOut = fade ?? Event.FadeOut;
        if (_fadeOut <= 0 || IsWaiting)
            End();
    }

    public void End()
    {
        voice?.Stop();
        IsActive = false;
        Followed = null;
        Serial++;
    }

    /// <summary>When its object is gone a sound rings out where it was, and a loop fades.</summary>
    private void Follow()
    {
        if (Followed is { IsDestroyed: true })
        {
            Followed = null;
            if (Event.Loop)
                Stop(_fadeOut);
        }
        else if (Followed != null && Event.HasPlace)
        {
            _position = Followed.Position;
        }
    }

    private float WantedMuffling(float seconds, in Listener listener)
    {
        if (_position is not { } position)
            return Event.Outdoors && listener.Acoustics != Acoustics.Outdoors ? 1 : 0;

        _nextWallTest -= seconds;
        if (_nextWallTest <= 0)
        {
            _nextWallTest = WallTestSeconds;
            float distance = Vector3.Distance(position, listener.Position);
            var start = Maths.MoveTowards(position + new Vector3(0, OwnBodyReach, 0), listener.Position, OwnBodyReach);
            bool isWorthTesting = distance > 4 * OwnBodyReach && distance < Event.Far;
            bool isBehindWall = isWorthTesting && listener.IsMuffled?.Invoke(start, listener.Position) == true;
            bool isOnOtherStorey = MathF.Abs(position.Y - listener.Position.Y - StoreyMiddle) > StoreyReach;
            _wallMuffling = !isBehindWall ? 0 : isOnOtherStorey ? FloorMuffling : 1;
        }

        return _wallMuffling;
    }

    private void Apply(in Listener listener)
    {
        var place = _position is { } position ? listener.ToLocal(position) : Vector3.Zero;
        float gain = Event.Volume * Volume * Falloff(place.Length()) * MathF.Pow(MuffledVolume, Muffling);
        float brightness = MathF.Pow(MuffledBrightness, Muffling);
        for (int i = 0; i < _parameters.Count; i++)
        {
            gain *= float.Lerp(1, Event.Parameters[i].Volume, _parameters[i].Now);
            brightness *= MathF.Pow(Event.Parameters[i].Brightness, _parameters[i].Now);
        }

        Presence = gain;
        voice?.Apply(gain * _fade * _bus.Gain * listener.Gain, brightness, place, IsWaiting);
    }

    /// <summary>Half as strong at twice the distance, bent down so that it reaches silence; or a straight line.</summary>
    private float Falloff(float distance)
    {
        if (distance <= Event.Near)
            return 1;

        float way = Maths.Fraction(Event.Near, Event.Far, distance);
        return Event.FadesEvenly ? 1 - way : Event.Near / distance * (1 - way * way);
    }
}
