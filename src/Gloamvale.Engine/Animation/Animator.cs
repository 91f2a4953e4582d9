namespace Gloamvale.Engine.Animation;

/// <summary>
/// Plays clips on the objects below its own, by a controller's states or one clip at a time.
/// Setting a parameter that the controller lacks is an error. Switched off, it leaves the pose as it is.
/// </summary>
public sealed class Animator : Component
{
    private readonly Dictionary<string, (ParameterKind Kind, float Value)> _parameters = [];
    private readonly Dictionary<string, Clip> _replacements = [];
    private readonly List<IClipEventReceiver> _receivers = [];
    private readonly Queue<ClipEvent> _dueEvents = new(4);
    private LayerPlayer[]? _players;
    private SkinnedRenderer? _body;
    private bool _isDelivering;
    private bool _isPosed;

    /// <summary>Raised before the receivers on the object hear of it.</summary>
    public event Action<ClipEvent>? EventPassed;

    /// <summary>Setting it starts afresh.</summary>
    public AnimatorController Controller
    {
        get;
        set
        {
            field = value;
            Restart();
        }
    } = new();

    public float Speed { get; set; } = 1;

    public TimeKind Time { get; set; }

    /// <summary>
    /// False for a figure that no camera shows, once it has left the pose in which it was made. What else is animated, such as a lift,
    /// always counts.
    /// </summary>
    internal bool MayBeSeen => !_isPosed || _body.IsMissing() || Runtime.Drawing.MayShow(_body, _body.RoughBounds);

    private Skeleton Skeleton => field ??= new Skeleton(Object);

    private LayerPlayer[] Players => _players ??= CreatePlayers();

    /// <summary>For those who serve several controllers, of which some may lack a parameter.</summary>
    public bool Has(string parameter) => _parameters.ContainsKey(parameter);

    public float GetFloat(string name) => _parameters.GetValueOrDefault(name).Value;

    public int GetInt(string name) => (int)GetFloat(name);

    /// <summary>Also tells whether a trigger is set.</summary>
    public bool GetBool(string name) => GetFloat(name) != 0;

    public void SetFloat(string name, float value)
    {
        if (_parameters.TryGetValue(name, out var parameter))
            _parameters[name] = (parameter.Kind, value);
        else
            Log.ErrorOnce($"The animator of {Object} has no parameter \"{name}\".");
    }

    public void SetInt(string name, int value) => SetFloat(name, value);

    public void SetBool(string name, bool value) => SetFloat(name, value ? 1 : 0);

    /// <summary>It stays set until a transition takes it.</summary>
    public void SetTrigger(string name) => SetBool(name, true);

    public void ResetTrigger(string name) => SetBool(name, false);

    public void ResetAll(ParameterKind kind)
    {
        foreach (var (name, parameter) in _parameters)
        {
            if (parameter.Kind == kind)
                SetFloat(name, 0);
        }
    }

    /// <summary>Back to the first states, with all parameters 0.</summary>
    public void Restart()
    {
        // A player may be in the middle of its events.
        foreach (var player in _players ?? [])
            player.Enter(null, blend: 0);
        _players = null;
        _parameters.Clear();
        foreach (var (name, kind) in Controller.Parameters)
            _parameters[name] = (kind, 0);
        DeliverEvents();
    }

    /// <summary>During a transition, the state that is being left.</summary>
    public StateInfo Current(int layer = 0) => layer < Players.Length ? Players[layer].Current : default;

    /// <summary>During a transition, the state that is being entered; else none.</summary>
    public StateInfo Next(int layer = 0) => IsInTransition(layer) ? Players[layer].Playing : default;

    public bool IsInTransition(int layer = 0) => layer < Players.Length && Players[layer].IsBlending;

    /// <summary>Whether the current or the next state has this name or tag.</summary>
    public bool IsIn(string nameOrTag, int layer = 0)
    {
        return Matches(Current(layer)) || Matches(Next(layer));

        bool Matches(StateInfo state) => state.Name == nameOrTag || state.Tag == nameOrTag;
    }

    /// <summary>Enters the state of this name in whichever layer has it; false when none has.</summary>
    public bool Play(string stateName, float blend = 0, float normalizedTime = 0)
    {
        foreach (var player in Players)
        {
            for (var i = 0; i < player.Layer.States.Count; i++)
            {
                if (player.Layer.States[i].Name != stateName)
                    continue;

                Enter(player, player.Layer.States[i], blend, normalizedTime);
                return true;
            }
        }

        return false;
    }

    /// <summary>Plays a clip that need be in no state; with time 1 it jumps to its end.</summary>
    public void Play(Clip clip, float blend = 0, float normalizedTime = 0) =>
        Enter(Players[0], new AnimatorState(clip.Name, clip), blend, normalizedTime);

    /// <summary>Leaves the base layer without a state: its bones go back to rest, until a transition from any state is taken.</summary>
    public void Stop(float blend = 0) => Enter(Players[0], null, blend, 0);

    /// <summary>This animator plays another clip wherever the controller has the one of this name; null takes that back.</summary>
    public void Replace(string clipName, Clip? replacement)
    {
        if (replacement is null)
            _replacements.Remove(clipName);
        else
            _replacements[clipName] = replacement;
    }

    /// <summary>By 0 seconds it shows the present state at once.</summary>
    public void Advance(float seconds)
    {
        Play(seconds);
        Pose();
    }

    /// <summary>Goes on in its clips: events, transitions, everything but the bones.</summary>
    internal void Play(float seconds)
    {
        foreach (var player in Players)
            player.Advance(seconds * Speed);
    }

    internal void Pose()
    {
        if (IsDestroyed)
            return;

        foreach (var bone in Skeleton.Bones)
            bone.Pose = bone.Rest;
        foreach (var player in Players)
            player.Pose();
        foreach (var bone in Skeleton.Bones)
            (bone.Object.LocalPosition, bone.Object.LocalRotation, bone.Object.LocalScale) = bone.Pose;
        _isPosed = true;
    }

    internal Clip? Replaced(Clip? clip) =>
        clip is null || _replacements.Count == 0 ? clip : _replacements.GetValueOrDefault(clip.Name, clip);

    internal void Queue(ClipEvent clipEvent) => _dueEvents.Enqueue(clipEvent);

    /// <summary>What a listener causes waits until all have heard the present event, so that all hear the same order.</summary>
    internal void DeliverEvents()
    {
        if (_isDelivering)
            return;

        _isDelivering = true;
        while (!IsDestroyed && _dueEvents.TryDequeue(out var due))
            Fire(due);
        _isDelivering = false;
    }

    protected override void OnEnable() => Runtime.Animation.Animators.Add(this);

    protected override void OnDisable() => Runtime.Animation.Animators.Remove(this);

    private void Enter(LayerPlayer player, AnimatorState? state, float blend, float normalizedTime)
    {
        RefuseStandIn(state?.Clip);
        player.Enter(state, blend, normalizedTime);
        DeliverEvents();
    }

    private void RefuseStandIn(Clip? clip)
    {
        if (clip?.MissingFrom is { } model)
            Log.ErrorOnce($"The model \"{model}\" has no clip \"{clip.Name}\".");
    }

    private void Fire(ClipEvent clipEvent)
    {
        Log.Raise(EventPassed, clipEvent);
        _receivers.Clear();
        foreach (var component in Object.Components)
        {
            if (component is IClipEventReceiver receiver)
                _receivers.Add(receiver);
        }

        for (var i = 0; i < _receivers.Count; i++)
        {
            if (!_receivers[i].IsMissing())
                Log.Guard(_receivers[i], clipEvent, static (receiver, passed) => receiver.OnClipEvent(passed));
        }
    }

    private LayerPlayer[] CreatePlayers()
    {
        // Found now, and not in the middle of a walk when a clip is first played.
        foreach (var clip in Controller.Clips)
        {
            RefuseStandIn(clip);
            Skeleton.BonesOf(clip);
        }

        (_body, _isPosed) = (Object.GetInChildren<SkinnedRenderer>(includeInactive: true), false);
        return [.. Controller.Layers.Select(layer => new LayerPlayer(this, layer, Skeleton))];
    }
}
