/*
 * Each method creates a node and hands it to Then, which connects the source's output to the
 * node's input and returns the node. Since the result keeps its own type, the next call can use
 * that node's outputs or go on from it. Parameters of type Value become inputs of the node, so a
 * plain constant, a variable or another node's output can be passed.
 */
using System.Runtime.CompilerServices;
using Gloamvale.Engine.Graphs.Nodes;

namespace Gloamvale.Engine.Graphs;

/// <summary>Writes a flow as a chain of calls. Each returns the node that it added, from which the chain goes on.</summary>
public static class Wiring
{
    extension(IFlowSource source)
    {
        /// <summary>Leads on to a node, or to one of a node's inputs.</summary>
        public T Then<T>(T next)
            where T : IFlowTarget
        {
            source.Out.Connect(next.In);
            return next;
        }

        // Without a title, the node gets the source text of the argument: Do(() => door.Open()) is
        // titled "() => door.Open()".
        public ActionNode Do(Action action, [CallerArgumentExpression(nameof(action))] string title = "") =>
            source.Then(Light.Action(action, title));

        public AwaitedNode Await(Func<Task> work, [CallerArgumentExpression(nameof(work))] string title = "") =>
            source.Then(Light.Awaited(work, title));

        /// <summary>The chain goes on with <see cref="BranchNode.True"/>.</summary>
        public BranchNode If(Value<bool> condition) => source.Then(new BranchNode { Condition = condition });

        public SwitchNode<T> Switch<T>(Value<T> value) => source.Then(new SwitchNode<T> { Value = value });

        public SequenceNode InTurn() => source.Then(new SequenceNode());

        public OnceNode Once() => source.Then(new OnceNode());

        // Wait(0.5f) works through the implicit conversion to a typed-in value.
        public DelayNode Wait(Value<float> seconds) => source.Then(new DelayNode { Seconds = seconds });

        public WaitUntilNode WaitUntil(Value<bool> condition) => source.Then(new WaitUntilNode { Condition = condition });

        // The variable is fixed when the node is made, while the value is an input that the node
        // can read later.
        public SetVariableNode<T> Set<T>(Variable<T> variable, Value<T> value) =>
            source.Then(new SetVariableNode<T>(variable) { Value = value });

        public SendEventNode Send(string eventName, Value<GraphOwner>? to = null) =>
            source.Then(new SendEventNode(eventName) { Target = to });

        public ActivateNode Activate(Value<SceneObject> target) => source.Then(new ActivateNode { Target = target });

        // The same node type as for Activate, with IsActive turned off.
        public ActivateNode Deactivate(Value<SceneObject> target) => source.Then(new ActivateNode { Target = target, IsActive = false });

        public ReturnNode Return(Value? result = null) => source.Then(new ReturnNode { Result = result });
    }
}
