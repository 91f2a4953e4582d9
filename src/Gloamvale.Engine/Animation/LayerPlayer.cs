/*
 * Plays one layer's states and writes the result into the bones that all layers share. Advance
 * moves the time, has the animator deliver the clip events just passed, then tries transitions
 * until one is taken. Pose later samples the clip at the time reached and blends it with the poses
 * kept by the last Enter. It relies on the bones holding their rest pose or what earlier layers
 * made of them. Listeners may call Enter in the middle of Advance, so the entry count tells the
 * running code that its state has been left.
 */
namespace Gloamvale.Engine.Animation;

/// <summary>Plays one layer of an animator: its state, the time in it, and the blend out of the pose it had before.</summary>
internal sealed class LayerPlayer(Animator animator, AnimatorLayer layer, Skeleton skeleton)
{
    private readonly SceneObject? _mask = layer.FromBone is null ? null : skeleton.Root.Find(layer.FromBone);
    /// <summary>
    /// Holds the whole skeleton, even bones outside the mask, so that its indexes match
    /// skeleton.Bones.
    /// </summary>
    private readonly List<BonePose> _shown = new(skeleton.Bones.Count);
    private readonly List<BonePose> _blendStart = new(skeleton.Bones.Count);
    private AnimatorState? _state = layer.States.Count > 0 ? layer.States[0] : null;
    private StateInfo _left;
    /// <summary>
    /// Not wrapped when a clip loops: 5 in a loop of 2 seconds is 1 second into the third round.
    /// </summary>
    private double _time;
    private bool _isAtStart = true;
    private float _blendLength;
    private float _blended;
    /// <summary>
    /// A count and not the state itself, because the same state may be entered anew.
    /// </summary>
    private int _entries;
    private int? _firing;

    public AnimatorLayer Layer => layer;

    public bool IsBlending => _blended < _blendLength;

    /// <summary>During a blend, the state that is being left.</summary>
    public StateInfo Current => IsBlending ? _left : Playing;

    public StateInfo Playing => _state is null
        ? default
        : new StateInfo(_state.Name, _state.Tag, Length, Length > 0 ? (float)(_time / Length) : 1, Clip is { Loops: true });

    private Clip? Clip => animator.Replaced(_state?.Clip);

    /// <summary>
    /// Without a clip it is 0, so the state counts as ended at once and AtEnd holds nothing back.
    /// </summary>
    private float Length => Clip?.Length ?? 0;

    /// <summary>
    /// A speed parameter that the controller lacks reads as 0 and holds the clip still.
    /// </summary>
    private float Speed => _state is null ? 0 : _state.Speed * (_state.SpeedParameter is { } name ? animator.GetFloat(name) : 1);

    /// <summary>The sure events of the clip that is left wait in the animator until it delivers them.</summary>
    public void Enter(AnimatorState? state, float blend, float normalizedTime = 0)
    {
        // This and Playing read the old state and time, so both must come before those change.
        QueueSureEvents();
        _left = Playing;
        _blendStart.Clear();
        _blendStart.AddRange(_shown);
        (_blendLength, _blended) = (blend, 0);
        _state = state;
        _time = normalizedTime * Length;
        (_isAtStart, _firing) = (true, null);
        _entries++;
    }

    public void Advance(float seconds)
    {
        // The state's own speed doesn't count here, so a blend also completes into a state that
        // stands still.
        _blended += seconds;
        var (before, entry) = (_time, _entries);
        // A negative speed holds the time; it never runs backwards.
        _time += Math.Max(seconds * Speed, 0);
        if (_time > before && Clip is { Events.Count: > 0 } clip)
            FireEvents(clip, before, _time);

        // If a listener has entered another state, that one gets no transition before the next
        // Advance.
        if (entry == _entries && !TryTransitions(layer.FromAny) && _state is not null)
            TryTransitions(_state.Transitions);
        animator.DeliverEvents();
    }

    public void Pose()
    {
        var clip = Clip;
        if (clip is not null)
            Sample(clip);

        // 0.06 seconds into a blend of 0.15 gives 0.4; a blend of 0 never divides, as IsBlending
        // is false.
        var share = IsBlending ? _blended / _blendLength : 1;
        _shown.Clear();
        for (var i = 0; i < skeleton.Bones.Count; i++)
        {
            var bone = skeleton.Bones[i];
            // Sampling may have added bones since the blend began; they have no kept pose and
            // start from rest.
            if (share < 1 && Covers(bone))
                bone.Pose = BonePose.Blend(i < _blendStart.Count ? _blendStart[i] : bone.Rest, bone.Pose, share);
            _shown.Add(bone.Pose);
        }
    }

    private void FireEvents(Clip clip, double from, double to)
    {
        var entry = _entries;
        var includesStart = _isAtStart;
        _isAtStart = false;
        var loops = clip is { Loops: true, Length: > 0 };
        // In a loop of 2 seconds, going from 3.5 to 4.5 tries the rounds starting at 2 and 4, so
        // an event at 0.25 fires once, at 4.25.
        for (var start = loops ? Math.Floor(from / clip.Length) * clip.Length : 0; start <= to; start += clip.Length)
        {
            // A listener may start another state or destroy the animator.
            for (var i = 0; i < clip.Events.Count && entry == _entries && !animator.IsDestroyed; i++)
            {
                var at = start + clip.Events[i].Time;
                if (!IsAhead(at, from, includesStart) || at > to)
                    continue;

                // Tells QueueSureEvents, should the listener call Enter, which events are already
                // out.
                _firing = i;
                animator.Queue(clip.Events[i]);
                animator.DeliverEvents();
                _firing = null;
            }

            // This also ends the walk for a clip of length 0, whose start would never move on.
            if (!loops)
                break;
        }
    }

    private static bool IsAhead(double moment, double now, bool includesNow) => moment > now || (includesNow && moment == now);

    /// <summary>Those that the clip, or this round of its loop, has yet to pass.</summary>
    private void QueueSureEvents()
    {
        if (Clip is not { } clip)
            return;

        var now = clip is { Loops: true, Length: > 0 } ? _time % clip.Length : _time;
        for (var i = 0; i < clip.Events.Count; i++)
        {
            // While a listener runs, the time is already that of the frame's end.
            if (clip.Events[i].IsSure && (_firing is { } firing ? i > firing : IsAhead(clip.Events[i].Time, now, _isAtStart)))
                animator.Queue(clip.Events[i]);
        }
    }

    private bool TryTransitions(List<Transition> transitions)
    {
        foreach (var transition in transitions)
        {
            // Without a trigger to use up, the condition could hold on and restart the state in
            // every frame.
            var wouldRestart = transitions == layer.FromAny && transition.Target == _state && transition.Triggers.Count == 0;
            if (wouldRestart || !transition.IsOpen(animator, hasEnded: _time >= Length))
                continue;

            foreach (var trigger in transition.Triggers)
                animator.ResetTrigger(trigger);
            Enter(transition.Target, transition.Blend);
            return true;
        }

        return false;
    }

    private void Sample(Clip clip)
    {
        var time = (float)(clip is { Loops: true, Length: > 0 } ? _time % clip.Length : Math.Min(_time, clip.Length));
        clip.Show?.Invoke(skeleton.Root, clip.Length > 0 ? time / clip.Length : 1);

        var bones = skeleton.BonesOf(clip);
        for (var i = 0; i < bones.Length; i++)
        {
            if (bones[i] is not { } bone || !Covers(bone))
                continue;

            var track = clip.Tracks[i];
            // A channel without keys goes to rest, not to what the layers below made of it.
            bone.Pose = new BonePose(
                track.Position?.At(time, Vector3.Lerp) ?? bone.Rest.Position,
                track.Rotation?.At(time, Quaternion.Lerp) ?? bone.Rest.Rotation,
                track.Scale?.At(time, Vector3.Lerp) ?? bone.Rest.Scale);
        }
    }

    /// <summary>
    /// A layer whose bone isn't found covers nothing, rather than the whole body.
    /// </summary>
    private bool Covers(Skeleton.Bone bone) => layer.FromBone is null || (_mask is not null && bone.Object.IsWithin(_mask));
}
