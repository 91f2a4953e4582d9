/*
 * Wraps delegates in nodes, with overloads for up to three parameters. Each overload passes its
 * node a description, made of the delegate, the title and the input values, and a function without
 * parameters that reads those values and calls the delegate. Function returns the node's value
 * output, to be used as an input elsewhere, while Action and Awaited return the node itself, to be
 * wired into a flow.
 */
using Gloamvale.Engine.Graphs.Nodes;
using Text = System.Runtime.CompilerServices.CallerArgumentExpressionAttribute;

namespace Gloamvale.Engine.Graphs;

/// <summary>
/// Makes a node of a method, whose parameters become its value inputs. When the method is the <c>Invoke</c> of a plain object,
/// that object is given its services: <c>Light.Function(new IsSkinEquipped().Invoke, skinId)</c>.
/// </summary>
public static class Light
{
    /// <summary>A pure function, which runs on every read.</summary>
    public static Value<T> Function<T>(Func<T> invoke, [Text(nameof(invoke))] string title = "") =>
        new LightFunctionNode<T>(new(invoke, title), invoke).Value;

    /// <summary>
    /// Unless a title is given, the compiler fills in the source text of the first argument:
    /// Function(IsOpen, door) gets "IsOpen".
    /// </summary>
    public static Value<T> Function<TA, T>(Func<TA, T> invoke, Value<TA> a, [Text(nameof(invoke))] string title = "") =>
        new LightFunctionNode<T>(new(invoke, title, a), () => invoke(a.Read())).Value;

    /// <summary>
    /// The inputs are read from left to right. If one read throws, neither the later inputs nor the
    /// method are reached.
    /// </summary>
    public static Value<T> Function<TA, TB, T>(
        Func<TA, TB, T> invoke, Value<TA> a, Value<TB> b, [Text(nameof(invoke))] string title = "") =>
        new LightFunctionNode<T>(new(invoke, title, a, b), () => invoke(a.Read(), b.Read())).Value;

    public static Value<T> Function<TA, TB, TC, T>(
        Func<TA, TB, TC, T> invoke, Value<TA> a, Value<TB> b, Value<TC> c, [Text(nameof(invoke))] string title = "") =>
        new LightFunctionNode<T>(new(invoke, title, a, b, c), () => invoke(a.Read(), b.Read(), c.Read())).Value;

    /// <summary>An action with a flow through it.</summary>
    public static ActionNode Action(Action invoke, [Text(nameof(invoke))] string title = "") =>
        new LightActionNode(new(invoke, title), invoke);

    /// <summary>
    /// The input is read when the action runs, not when the node is built, so it sees what earlier
    /// nodes in the flow have changed.
    /// </summary>
    public static ActionNode Action<TA>(Action<TA> invoke, Value<TA> a, [Text(nameof(invoke))] string title = "") =>
        new LightActionNode(new(invoke, title, a), () => invoke(a.Read()));

    public static ActionNode Action<TA, TB>(Action<TA, TB> invoke, Value<TA> a, Value<TB> b, [Text(nameof(invoke))] string title = "") =>
        new LightActionNode(new(invoke, title, a, b), () => invoke(a.Read(), b.Read()));

    public static ActionNode Action<TA, TB, TC>(
        Action<TA, TB, TC> invoke, Value<TA> a, Value<TB> b, Value<TC> c, [Text(nameof(invoke))] string title = "") =>
        new LightActionNode(new(invoke, title, a, b, c), () => invoke(a.Read(), b.Read(), c.Read()));

    /// <summary>An action whose task the flow waits for.</summary>
    public static AwaitedNode Awaited(Func<Task> invoke, [Text(nameof(invoke))] string title = "") =>
        new LightAwaitedNode(new(invoke, title), invoke);

    /// <summary>
    /// The input is read once, before the method starts; a change during the wait doesn't reach the
    /// running task.
    /// </summary>
    public static AwaitedNode Awaited<TA>(Func<TA, Task> invoke, Value<TA> a, [Text(nameof(invoke))] string title = "") =>
        new LightAwaitedNode(new(invoke, title, a), () => invoke(a.Read()));

    public static AwaitedNode Awaited<TA, TB>(
        Func<TA, TB, Task> invoke, Value<TA> a, Value<TB> b, [Text(nameof(invoke))] string title = "") =>
        new LightAwaitedNode(new(invoke, title, a, b), () => invoke(a.Read(), b.Read()));

    /// <summary>
    /// A second flow may arrive while the first still waits. Each call has its own arguments, but
    /// fields of the object behind the method are shared between them.
    /// </summary>
    public static AwaitedNode Awaited<TA, TB, TC>(
        Func<TA, TB, TC, Task> invoke, Value<TA> a, Value<TB> b, Value<TC> c, [Text(nameof(invoke))] string title = "") =>
        new LightAwaitedNode(new(invoke, title, a, b, c), () => invoke(a.Read(), b.Read(), c.Read()));
}
