using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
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

    /// <summary>Marks the key if it lies about and can be taken.</summary>
    public void Remind(ItemType key)
    {
        if (items.IsInInventory(key) || references.FindReferenceInScene(key)?.Object is not { } thing || !thing.Require<Collider>().Enabled)
            return;
        if (Vector3.Distance(thing.Position, firstPlaces[key].Position) < AtItsPlace)
            windows.OpenWindow(WindowType.PopupText, scene.Runtime.Texts.Get("BASEMENT_TIDIED_UP"));
        hints.ShowHint(new HintSettings(thing, HintType.AttentionIcon, HintAxis.Top)).Forget(scene.Runtime.Log);
    }

    private void Keep(BackpackItem view)
    {
        if (!firstPlaces.ContainsKey(view.ItemType))
            return;
        hints.HideHint(view.Object);
        items.GetItemsInInventory(view.ItemType).ForEach(static key => key.AddAttribute(ItemAttribute.Special));
    }
}
