namespace Gloamvale.Game.Ai.States;

public interface IStateAiFactory
{
    /// <summary>The constructor gets the enemy and the values by their types. In place of a null it takes its own default.</summary>
    TState Create<TState>(BaseAI enemy, object? value1 = null, object? value2 = null) where TState : State;
}

/// <summary>Makes any state from the scene's services, so that no level can forget to list one.</summary>
public sealed class StateAiFactory(Container container) : IStateAiFactory
{
    public TState Create<TState>(BaseAI enemy, object? value1 = null, object? value2 = null) where TState : State =>
        container.Create<TState>([.. new[] { enemy, value1, value2 }.OfType<object>()]);
}
