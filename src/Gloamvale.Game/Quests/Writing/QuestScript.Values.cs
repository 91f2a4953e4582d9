using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Quests.Writing;

// What a quest can ask. These are worked out each time a step or a condition reads them.
public abstract partial class QuestScript
{
    public static Value<SceneObject> ThePlayer => new GetPlayerFunction<SceneObject>().Result;

    public static Value<T> ByMode<T>(T ghost, T normal, T hard, T insane) =>
        new SelectOnDifficultyNode<T> { Ghost = ghost, Normal = normal, Hard = hard, Insane = insane }.Result;

    public static Value<bool> ModeIs(params DifficultyMode[] modes) =>
        Service<DifficultyDataHolder>().Ask(difficulty => modes.Contains(difficulty.GetCurrentDifficultyMode));

    /// <summary>Also in the chest.</summary>
    public static Value<bool> Owns(ItemType item, int amount = 1) => new HasBackpackItemNode { ItemType = item, Amount = amount }.Result;

    public static Value<bool> IsSet(string flag) => new HasPropertyNode { PropertyName = flag }.Result;

    public static Value<SceneObject> Named(Value<string> name) => new FindObjectNode { Name = name }.Result;

    /// <summary>A component of the named object, or of one of its children.</summary>
    public static Value<T> Named<T>(Value<string> name)
        where T : class => Light.Function(
        static (SceneObject found) => found.GetInChildren<T>() ?? found.GetInChildren<T>(includeInactive: true)
            ?? throw new GraphException($"{found} has no {typeof(T).Name}."),
        Named(name),
        $"{name}");

    public static Value<T> Service<T>()
        where T : class => new GetServiceNode<T>().Result;

    /// <summary>Null while there is none.</summary>
    private static Value<SceneObject> Maybe(Value<string> name) => new FindObjectNode { Name = name, MayBeMissing = true }.Result;

    private static Value<SceneObject> BearerOf<T>(Value<string> name)
        where T : class => Named<T>(name).Ask(static part => ((Component)(object)part).Object);

    private static Value<T> Sensor<T>(Value<string> zone)
        where T : Component => new GetSensorNode<T> { Zone = Named(zone) }.Result;
}

public static class QuestValues
{
    /// <summary>A value that follows from another: <c>Named&lt;Lever&gt;("Vis_Lever").Ask(lever => lever.IsPulled)</c>.</summary>
    public static Value<TAnswer> Ask<T, TAnswer>(this Value<T> value, Func<T, TAnswer> question) =>
        Light.Function(question, value, $"{value}");
}

/// <summary>Gives a zone the component that a quest listens to, so that a level need not know which of its zones quests use.</summary>
internal sealed class GetSensorNode<T> : CallableFunctionNode<T>
    where T : Component
{
    [Inject] private readonly Container _container = null!;

    public required Value<SceneObject> Zone { get; init; }

    protected override T Invoke()
    {
        var zone = Zone.Read();
        zone.IsActive = true;
        if (zone.Get<T>() is { } sensor)
            return sensor;

        sensor = zone.Add(_container.Create<T>());
        zone.ReportAnew();
        return sensor;
    }
}
