using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.People.Markers;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Story.Basement;

/// <summary>
/// Keeps the player from losing a key. It can't be thrown, and one that was left in a machine is back at
/// its first place after a restart, with a hint that leads there.
/// </summary>
public sealed class BasementKeys(
    IReadOnlyDictionary<ItemType, SceneObject> firstPlaces, Scene scene, ItemsReferencesMediator references, ItemsHolder items,
    HintModel hints, IWindowHandler windows) : IInitializable, IDisposable
{
    private const float AtItsPlace = 1;

    public void Initialize() => references.OnPickUpItem += Keep;

    public void Dispose() => references.OnPickUpItem -= Keep;

    /// <summary>The machine, or first the place of a key that must be fetched again.</summary>
    public string WayTo(string machine, params ReadOnlySpan<ItemType> needed)
    {
        foreach (var key in needed)
        {
            if (!items.IsInInventory(key) && references.FindReferenceInScene(key) is { } view && IsBack(view))
                return firstPlaces[key].Name;
        }

        return machine;
    }

    /// <summary>The throne isn't saved, but what it has woken once stays awake.</summary>
    public void WakeStarKey()
    {
        (items.GetItem(ItemType.AlienKey) as AlienKeyItem)?.SetActivated();
        (references.FindReferenceInScene(ItemType.AlienKey) as AlienKey)?.SetState(isActivated: true);
    }

    /// <summary>Marks the key if it lies about and can be taken.</summary>
    public void Remind(ItemType key)
    {
        if (items.IsInInventory(key) || references.FindReferenceInScene(key) is not { } view || !view.Object.Require<Collider>().Enabled)
            return;
        if (IsBack(view))
            windows.OpenWindow(WindowType.PopupText, scene.Runtime.Texts.Get("BASEMENT_TIDIED_UP"));
        hints.ShowHint(new HintSettings(view.Object, HintType.AttentionIcon, HintAxis.Top)).Forget(scene.Runtime.Log);
    }

    private bool IsBack(BackpackItem view) => Vector3.Distance(view.Object.Position, firstPlaces[view.ItemType].Position) < AtItsPlace;

    private void Keep(BackpackItem view)
    {
        if (!firstPlaces.ContainsKey(view.ItemType))
            return;
        hints.HideHint(view.Object);
        items.GetItemsInInventory(view.ItemType).ForEach(static key => key.AddAttribute(ItemAttribute.Special));
    }
}
