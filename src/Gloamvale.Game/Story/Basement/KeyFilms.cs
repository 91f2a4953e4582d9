using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Hands;

namespace Gloamvale.Game.Story.Basement;

/// <summary>What the throne and the portal's panel share: a key leaves the player's pockets, and a film shows where it goes.</summary>
public sealed class KeyFilms(Scene scene, ItemsReferencesMediator references, PlayerInteractSystem hands, PlayerControllerNew player)
{
    /// <summary>Its view is switched off, for the caller to place.</summary>
    public async Task<BackpackItem> Take(ItemType key)
    {
        hands.HideItemInHands();
        var view = await references.FindReferenceAsync(references.GetItemByTypeFromInventory(key)!);
        references.RemoveFromInventory(view, createNewItem: true).Disable();
        return view;
    }

    /// <summary>Ends when the level is back. If its owner is switched off before, the film goes and gives the game back.</summary>
    public async Task<bool> Play<TFilm>(Component owner)
        where TFilm : CinematicScript
    {
        var film = scene.Runtime.Content.Require<Template>(CinematicScript.KeyOf<TFilm>()).Instantiate(scene.Container);
        var (cinematic, isOver) = (film.Require<BaseCinematic>(), false);
        cinematic.Ending += () => isOver = true;
        cinematic.CinematicEnd += film.Destroy;
        cinematic.Play(CinematicSource.QuestCustom);
        await scene.Runtime.Scheduler.Until(() => isOver || !owner.Enabled || !owner.Object.IsActiveInHierarchy, owner.Token);
        if (!isOver)
            film.Destroy();
        return isOver;
    }

    /// <summary>Puts the player on the stand after the film, looking so many degrees down, at the key.</summary>
    public void Place(SceneObject stand, float pitch)
    {
        player.MainCameraContainer.LocalAngles = new Vector3(pitch, 0, 0);
        player.SetPositionAndRotation(stand.Position, stand.Rotation);
    }

    /// <summary>There it stays, and can't be taken.</summary>
    public static void Seat(BackpackItem key, SceneObject place)
    {
        key.InsertIntoParent(place, makeColliderTrigger: false);
        key.Object.SetLayerOfTree(Layers.Default);
        key.Object.SetCollidersEnabled(false);
    }
}
