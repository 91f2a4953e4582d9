namespace Gloamvale.Engine.Animation;

public enum ParameterKind
{
    Float,
    Int,
    Bool,
    Trigger,
}

/// <summary>The parameters, states and transitions that animators follow. It holds nothing of a running one.</summary>
public sealed class AnimatorController
{
    private readonly List<AnimatorLayer> _layers = [new(null)];
    private readonly Dictionary<string, ParameterKind> _parameters = [];

    public AnimatorLayer Base => _layers[0];

    public IReadOnlyList<AnimatorLayer> Layers => _layers;

    public IReadOnlyDictionary<string, ParameterKind> Parameters => _parameters;

    public IEnumerable<Clip> Clips => _layers.SelectMany(layer => layer.States).Select(state => state.Clip).OfType<Clip>();

    public AnimatorController With(ParameterKind kind, params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
            _parameters.Add(name, kind);
        return this;
    }

    /// <summary>A layer that overrides those before it, for one bone and all below it or for the whole body.</summary>
    public AnimatorLayer AddLayer(string? fromBone = null)
    {
        _layers.Add(new AnimatorLayer(fromBone));
        return _layers[^1];
    }
}

public sealed class AnimatorLayer(string? fromBone)
{
    private readonly List<AnimatorState> _states = [];

    public IReadOnlyList<AnimatorState> States => _states;

    internal string? FromBone => fromBone;

    internal List<Transition> FromAny { get; } = [];

    /// <summary>The layer begins in its first state. One without a clip lets the layers below show.</summary>
    public AnimatorState State(string name, Clip? clip = null, string tag = "", float speed = 1, string? speedParameter = null)
    {
        _states.Add(new AnimatorState(name, clip) { Tag = tag, Speed = speed, SpeedParameter = speedParameter });
        return _states[^1];
    }

    /// <summary>From every state; from the target itself only when a trigger asks for it.</summary>
    public Transition AnyTo(AnimatorState target, float blend = Transition.UsualBlend)
    {
        FromAny.Add(new Transition(target, blend));
        return FromAny[^1];
    }
}

public sealed class AnimatorState(string name, Clip? clip)
{
    public string Name => name;

    public Clip? Clip => clip;

    public string Tag { get; init; } = "";

    public float Speed { get; init; } = 1;

    /// <summary>A float parameter that multiplies the speed.</summary>
    public string? SpeedParameter { get; init; }

    internal List<Transition> Transitions { get; } = [];

    /// <summary>Transitions are tried in the order in which they were added, after those from any state.</summary>
    public Transition To(AnimatorState target, float blend = Transition.UsualBlend)
    {
        Transitions.Add(new Transition(target, blend));
        return Transitions[^1];
    }
}

/// <summary>Taken when all its conditions hold.</summary>
public sealed class Transition(AnimatorState target, float blend)
{
    public const float UsualBlend = 0.15f;

    private readonly List<Func<Animator, bool>> _conditions = [];
    private bool _waitsForEnd;

    internal AnimatorState Target => target;

    internal float Blend => blend;

    internal List<string> Triggers { get; } = [];

    /// <summary>Taking the transition resets the trigger.</summary>
    public Transition On(string trigger)
    {
        Triggers.Add(trigger);
        return If(trigger);
    }

    public Transition If(string flag, bool value = true) => When(animator => animator.GetBool(flag) == value);

    public Transition When(Func<Animator, bool> condition)
    {
        _conditions.Add(condition);
        return this;
    }

    /// <summary>Not before the clip has played through once, with all its events.</summary>
    public Transition AtEnd()
    {
        _waitsForEnd = true;
        return this;
    }

    internal bool IsOpen(Animator animator, bool hasEnded)
    {
        foreach (var condition in _conditions)
        {
            if (!condition(animator))
                return false;
        }

        return hasEnded || !_waitsForEnd;
    }
}
