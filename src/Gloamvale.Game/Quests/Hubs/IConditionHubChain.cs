namespace Gloamvale.Game.Quests.Hubs;

/// <summary>How a condition is joined to the result of those before it.</summary>
public enum ConditionSign
{
    None = 0,
    Not = 1,
    And = 2,
    Or = 3,
    AndNot = 4,
    OrNot = 5,
}

/// <summary>What is saved is also fixed.</summary>
[Flags]
public enum ConditionHubAttribute
{
    None = 0,
    FixedOnTrue = 1,
    FixedOnFalse = 2,
    SaveOnTrue = 5,
    SaveOnFalse = 10,
    AlwaysOn = 16,
}

[Flags]
public enum HubActionAttribute
{
    StopTrackingPrevious = 1,
    StopTrackingNext = 2,
    Save = 4,
}

public interface IConditionHubStateObserver
{
    /// <param name="state">Null when the hub has been cleared.</param>
    void HubStateHandle(bool? state);
}

/// <summary>The link that a flow came out of. Actions go to it from the hubs after it, and its event goes to them.</summary>
public interface IConditionHubChain
{
    event Action<HubActionAttribute>? ConditionActionEvent;

    ConditionHubAttribute Attribute { get; }

    bool FromSavedState { get; }

    /// <summary>The result that holds now; null while there is none.</summary>
    bool? State { get; }

    void Attach(IConditionHubStateObserver observer);

    void DeAttach(IConditionHubStateObserver observer);

    void ConditionAction(HubActionAttribute action);
}

/// <summary>A link that the hubs after it can't stop.</summary>
public sealed class AlwaysOnChainWrapper(IConditionHubChain link) : IConditionHubChain
{
    public event Action<HubActionAttribute>? ConditionActionEvent
    {
        add => link.ConditionActionEvent += value;
        remove => link.ConditionActionEvent -= value;
    }

    public ConditionHubAttribute Attribute => link.Attribute;

    public bool FromSavedState => link.FromSavedState;

    public bool? State => link.State;

    public void Attach(IConditionHubStateObserver observer) => link.Attach(observer);

    public void DeAttach(IConditionHubStateObserver observer) => link.DeAttach(observer);

    public void ConditionAction(HubActionAttribute action)
    {
    }
}
