using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Sound;

namespace Gloamvale.Engine.Timelines;

/// <summary>A short film on the objects of a scene: cues at fixed times, and camera shots that cut or blend into each other.</summary>
public sealed class Timeline(float length) : Component, IUpdate
{
    private readonly List<(float At, Action Do)> _cues = [];
    private readonly List<(float At, SceneObject Pose, float Blend)> _shots = [];
    private readonly List<(float From, float To, Action<float> Show)> _tracks = [];
    private readonly List<(float At, Action<float> Show)> _ends = [];
    private readonly List<SceneObject> _shown = [];
    private readonly List<SoundHandle> _sounds = [];
    private (Vector3 Position, Quaternion Rotation) _cameraAtStart;
    private int _nextCue;
    private int _nextEnd;

    /// <summary>At its end, and when it is stopped or switched off while it plays.</summary>
    public event Action? Stopped;

    public float Length => length;

    /// <summary>The animators that it starts run on the same time.</summary>
    public TimeKind Time { get; set; }

    /// <summary>The object that the shots move.</summary>
    public SceneObject? Camera { get; init; }

    /// <summary>The bus that its sounds play on, in place of their own.</summary>
    public string? Bus { get; init; }

    public bool IsPlaying { get; private set; }

    public float Position { get; private set; }

    public Timeline Call(float at, Action action)
    {
        _cues.Insert(_cues.FindLastIndex(cue => cue.At <= at) + 1, (at, action));
        return this;
    }

    /// <summary>Gets the share of the stretch, 0 to 1, in every frame of it, and the 1 however long the last frame is.</summary>
    public Timeline During(float from, float to, Action<float> show)
    {
        _tracks.Add((from, to, show));
        _ends.Insert(_ends.FindLastIndex(end => end.At <= to) + 1, (to, show));
        return this;
    }

    /// <summary>The object is active between the two times, and off before and after, however the timeline ends.</summary>
    public Timeline Show(float from, float to, SceneObject target)
    {
        _shown.Add(target);
        return Call(from, () => target.IsActive = true).Call(to, () => target.IsActive = false);
    }

    public Timeline Animate(float at, Animator actor, Clip clip, float blend = 0) => Call(at, () =>
    {
        actor.Time = Time;
        actor.Play(clip, blend);
    });

    /// <summary>A sound that still plays when the timeline is stopped early ends with it.</summary>
    public Timeline Sound(float at, string path) => Call(at, () => _sounds.Add(Runtime.Sounds.PlayOn(Bus, path)));

    /// <summary>From this time on the camera takes the pose of an object, which may move; without a blend it cuts.</summary>
    public Timeline Shot(float at, SceneObject pose, float blend = 0)
    {
        _shots.Insert(_shots.FindLastIndex(shot => shot.At <= at) + 1, (at, pose, blend));
        return this;
    }

    /// <summary>From the beginning; what is due at time 0 happens inside this call.</summary>
    public void Play()
    {
        HideAll();
        if (IsPlaying)
            StopSounds();
        _sounds.Clear();
        if (Camera is not null)
            _cameraAtStart = (Camera.Position, Camera.Rotation);
        IsPlaying = true;
        Position = 0;
        _nextCue = 0;
        _nextEnd = 0;
        ShowPosition();
    }

    public void Stop()
    {
        if (!IsPlaying)
            return;

        IsPlaying = false;
        if (Position < length)
            StopSounds();
        HideAll();
        Log.Raise(Stopped);
    }

    public void Update()
    {
        if (!IsPlaying)
            return;

        Position = Math.Min(Position + Clock.DeltaOf(Time), length);
        ShowPosition();
        if (Position >= length)
            Stop();
    }

    protected override void OnDisable() => Stop();

    private void HideAll() => _shown.ForEach(target => target.IsActive = false);

    private void StopSounds() => _sounds.ForEach(sound => sound.Stop());

    private void ShowPosition()
    {
        while (IsPlaying && _nextCue < _cues.Count && _cues[_nextCue].At <= Position)
        {
            FinishTracks(_cues[_nextCue].At);
            Log.Raise(_cues[_nextCue++].Do);
        }

        FinishTracks(Position);
        foreach (var (from, to, show) in _tracks)
        {
            if (IsPlaying && from <= Position && Position < to)
                Log.Raise(show, Maths.Fraction(from, to, Position));
        }

        if (IsPlaying && _shots.Count > 0 && _shots[0].At <= Position)
            ShowShots();
    }

    // In their order and in their place among the cues, so that in a long frame none overwrites what another does later.
    private void FinishTracks(float until)
    {
        while (IsPlaying && _nextEnd < _ends.Count && _ends[_nextEnd].At <= until)
            Log.Raise(_ends[_nextEnd++].Show, 1f);
    }

    private void ShowShots()
    {
        var (position, rotation) = _cameraAtStart;
        foreach (var (at, pose, blend) in _shots)
        {
            if (at > Position)
                break;

            var share = blend > 0 ? Ease.InOutSine(Maths.Fraction(at, at + blend, Position)) : 1;
            (position, rotation) = (Vector3.Lerp(position, pose.Position, share), Quaternion.Slerp(rotation, pose.Rotation, share));
        }

        Camera?.SetPose(position, rotation);
    }
}
