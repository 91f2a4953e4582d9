using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Inventory.Views;

/// <summary>The first thing of a kind that is out in the level or in the hands; null when there is none.</summary>
public sealed class FindBackpackItemInSceneNode : Node
{
    [Inject] private readonly ItemsReferencesMediator _references = null!;

    [Port("Item Type")]
    public required Value<ItemType> ItemType { get; init; }

    public Value<SceneObject?> Result => ValueOut(() => _references.FindReferenceInScene(ItemType.Read())?.Object);
}
