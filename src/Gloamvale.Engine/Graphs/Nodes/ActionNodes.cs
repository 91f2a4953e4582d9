/*
 * Actions that a flow sets off: writing a variable, switching a scene object, playing a clip or
 * particles, setting an animator parameter, logging a text. Each node overrides Run and reads its
 * value inputs there, so a computed input is evaluated anew for each flow and not when the graph
 * is built. No node here keeps state between runs or changes the flow it is handed.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Drawing.Effects;

namespace Gloamvale.Engine.Graphs.Nodes;

public sealed class SetVariableNode<T>(Variable<T> variable) : ActionNode
{
    public required Value<T> Value { get; init; }

    public override string Title => $"Set {variable} to {Value}";

    // Null is a value like any other here.
    protected override void RegisterPorts()
    {
        // Reading the two properties declares their ports. This override doesn't call the base,
        // which would find them, and RebuildPorts has just unlisted every port.
        _ = (In, Out);
        ValueIn(Value, nameof(Value), isRequired: false);
    }

    protected override void Run(ref Flow flow) => variable.Write(Value.Read());
}

public sealed class ActivateNode : ActionNode
{
    public required Value<SceneObject> Target { get; init; }

    public Value<bool> IsActive { get; init; } = true;

    /// <summary>
    /// Without a getter the input is a constant, so it can be read for the title: true gives
    /// "Activate", false "Deactivate". A computed input is only named, since reading it would run
    /// its getter.
    /// </summary>
    public override string Title =>
        IsActive.Getter is null ? $"{(IsActive.Read() ? "Activate" : "Deactivate")} {Target}" : $"Activate {Target} if {IsActive}";

    protected override void Run(ref Flow flow) => Target.Read().IsActive = IsActive.Read();
}

/// <summary>Goes on at once; what follows the clip waits for its length or for one of its events.</summary>
public sealed class PlayClipNode : ActionNode
{
    public required Value<Animator> Animator { get; init; }

    public required Value<Clip> Clip { get; init; }

    public Value<float> Blend { get; init; } = 0;

    public override string Title => "Play clip";

    protected override void Run(ref Flow flow) => Animator.Read().Play(Clip.Read(), Blend.Read());
}

/// <summary>For a float, an int or a bool; true sets a trigger.</summary>
public sealed class SetAnimatorParameterNode<T>(string name) : ActionNode
    where T : struct, IConvertible
{
    public required Value<Animator> Animator { get; init; }

    public required Value<T> Value { get; init; }

    public override string Title => $"Animator: {name} = {Value}";

    /// <summary>
    /// One float call serves each type: 3 becomes 3f, true 1f and false 0f. The null is the format
    /// provider.
    /// </summary>
    protected override void Run(ref Flow flow) => Animator.Read().SetFloat(name, Value.Read().ToSingle(null));
}

public sealed class PlayParticlesNode : ActionNode
{
    public required Value<ParticleEmitter> Particles { get; init; }

    public override string Title => "Play particles";

    protected override void Run(ref Flow flow) => Particles.Read().Play();
}

public sealed class LogNode : ActionNode
{
    public required Value<string> Text { get; init; }

    public override string Title => $"Log {Text}";

    protected override void Run(ref Flow flow) => Runtime.Log.Info(Text.Read());
}
