/*
 * Supplies quest graphs with values from the level and the saved game: objects, components,
 * services, configs, the difficulty and the equipped skin. Most nodes are functions whose Invoke
 * fetches the value from an injected holder; one is a question that sends the flow on by the
 * answer. Nodes that depend on a name or an id written into the quest can also check it against a
 * scene through MistakesIn, before the value is needed.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Graphs.Tools;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World;
using IConfigHolder = Gloamvale.Game.Configs.IConfigHolder;

namespace Gloamvale.Game.Quests.Nodes;

/// <summary>An object of the level by its name. Reading it throws when there is none, unless that is allowed.</summary>
public sealed class FindObjectNode : CallableFunctionNode<SceneObject>, ICheckedNode
{
    [Inject] private readonly LevelObjects _objects = null!;

    public required Value<string> Name { get; init; }

    public bool MayBeMissing { get; init; }

    public override string Title => $"{Name}";

    public IEnumerable<string> MistakesIn(Scene scene) => scene.MissingObjects(Name.TypedIn());

    /// <summary>
    /// With MayBeMissing the result can be null although its type doesn't say so; the exclamation
    /// mark only quiets the compiler. Whoever reads such a node has to allow for null.
    /// </summary>
    protected override SceneObject Invoke() => MayBeMissing ? _objects.Find(Name.Read())! : _objects.Require(Name.Read());
}

/// <summary>A name that is not registered is logged.</summary>
public sealed class GetSceneObjectByName(CrossSceneObjectRef<SceneObject> reference) : CallableFunctionNode<SceneObject?>
{
    [Inject] private readonly CrossSceneObjectsHolder _objects = null!;

    /// <summary>
    /// The reference is fixed when the node is made, so there is no input to read.
    /// </summary>
    protected override SceneObject? Invoke() => _objects.Get(reference);
}

/// <summary>For what is registered only for a while.</summary>
public sealed class GetDynamicSceneObjectByName : CallableFunctionNode<SceneObject?>
{
    [Inject] private readonly CrossSceneObjectsHolder _objects = null!;

    public required Value<string> ObjectName { get; init; }

    /// <summary>
    /// Asks whether the name is registered before getting it, since absence is normal here and
    /// should simply give null.
    /// </summary>
    protected override SceneObject? Invoke() =>
        _objects.Contains<SceneObject>(ObjectName.Read()) ? _objects.Get<SceneObject>(ObjectName.Read()) : null;
}

public sealed class GetViewComponentNode : CallableFunctionNode<Component?>
{
    public required Value<string> ComponentId { get; init; }

    public required Value<View> View { get; init; }

    /// <summary>
    /// The id is looked up within the given view only, and the result can be null.
    /// </summary>
    protected override Component? Invoke() => View.Read().GetViewComponent<Component>(ComponentId.Read());
}

public sealed class SelectOnDifficultyNode<T> : CallableFunctionNode<T>
{
    [Inject] private readonly DifficultyDataHolder _difficulty = null!;

    public required Value<T> Ghost { get; init; }

    public required Value<T> Normal { get; init; }

    public required Value<T> Hard { get; init; }

    public required Value<T> Insane { get; init; }

    /// <summary>
    /// Only the input of the current mode is read, so on Hard the other three are left alone,
    /// including any lookup behind them that might throw. A mode outside the four throws instead of
    /// falling back to one of them.
    /// </summary>
    protected override T Invoke() => _difficulty.GetCurrentDifficultyMode switch
    {
        DifficultyMode.Ghost => Ghost.Read(),
        DifficultyMode.Normal => Normal.Read(),
        DifficultyMode.Hard => Hard.Read(),
        DifficultyMode.Insane => Insane.Read(),
        var other => throw new ArgumentOutOfRangeException(nameof(DifficultyMode), other, null),
    };
}

public sealed class EnumerableLastNode<T> : CallableFunctionNode<T>
{
    public required Value<IEnumerable<T>> Enumerable { get; init; }

    /// <summary>
    /// Takes the last element in the sequence's own order. An empty sequence throws.
    /// </summary>
    protected override T Invoke() => Enumerable.Read().Last();
}

/// <summary>The player's object, or one of its components.</summary>
public sealed class GetPlayerFunction<T> : CallableFunctionNode<T>
    where T : class
{
    [Inject] private readonly PlayerControllerNew _player = null!;

    /// <summary>
    /// If T is the type of the object itself, the cast succeeds and the object is the result.
    /// Otherwise a component is searched for in the object and its children, inactive ones
    /// included; when there is none, null comes back in spite of the type.
    /// </summary>
    protected override T Invoke() => _player.Object as T ?? _player.Object.GetInChildren<T>(includeInactive: true)!;
}

public sealed class GetPlayerSpawnPointNode : CallableFunctionNode<PlayerSpawnPointType>
{
    [Inject] private readonly PlayerDataHolder _player = null!;

    /// <summary>
    /// The remembered point comes from the player's saved data, not from where the player stands.
    /// </summary>
    protected override PlayerSpawnPointType Invoke() => _player.Data.rememberedSpawnPoint;
}

public sealed class IsTutorialNode : CallableFunctionNode<bool>
{
    [Inject] private readonly GlobalDataHolder _global = null!;

    /// <summary>
    /// Reads the flag in the global data, not in the player's own.
    /// </summary>
    protected override bool Invoke() => _global.Data.isTutorialActive;
}

public sealed class GetQuestsConfigNode : CallableFunctionNode<QuestsConfigs>
{
    [Inject] private readonly IConfigHolder _configs = null!;

    protected override QuestsConfigs Invoke() => _configs.QuestsConfigs;
}

/// <summary>The record is read once in a run, so this is empty until then and the same ever after.</summary>
public sealed class GetCommonConfigNode : CallableFunctionNode<CommonConfig>
{
    [Inject] private readonly IConfigHolder _configs = null!;

    protected override CommonConfig Invoke() => _configs.CommonConfig;
}

/// <summary>One of the level's services, for the functions that a quest brings along.</summary>
public sealed class GetServiceNode<T> : CallableFunctionNode<T>
    where T : class
{
    /// <summary>
    /// Injected by its type, so T has to be bound in the container that fills this node.
    /// </summary>
    [Inject] private readonly T _service = null!;

    protected override T Invoke() => _service;
}

public sealed class GetServiceWithIdNode<T>(string id) : CallableFunctionNode<T>, ICheckedNode
    where T : class
{
    [Inject] private readonly Container _container = null!;

    /// <summary>
    /// Looks for a binding with both this type and this id, so that a wrong id is reported by the
    /// check and not first by Resolve during play.
    /// </summary>
    public IEnumerable<string> MistakesIn(Scene scene) =>
        scene.Container.Has<T>(id) ? [] : [$"needs {typeof(T).Name} \"{id}\", which is not bound"];

    /// <summary>
    /// Resolved on demand and not injected, because the id is known only to this instance.
    /// </summary>
    protected override T Invoke() => _container.Resolve<T>(id);
}

public sealed class CompareWithCurrentSkinCityNode : QuestionNode
{
    [Inject] private readonly HouseSkinSavesHolder _skins = null!;

    public required Value<string> SkinCityName { get; init; }

    /// <summary>
    /// An exact comparison of ids: upper and lower case count as different. The flow leaves through
    /// True or False.
    /// </summary>
    protected override bool Ask(Flow flow) => _skins.EquippedSkin == SkinCityName.Read();
}

public sealed class EquippedSkinEqualsNode : CallableFunctionNode<bool>
{
    [Inject] private readonly HouseSkinSavesHolder _skins = null!;

    public required Value<string> SkinId { get; init; }

    /// <summary>
    /// The same comparison as in the question above, but given as a value, for inputs that take a
    /// bool.
    /// </summary>
    protected override bool Invoke() => _skins.EquippedSkin == SkinId.Read();
}
