/*
 * Plays one trade from start to end in a single asynchronous sequence, Live, which OnStart
 * launches. It waits for the level's spawner, locks the gun, and waits for a butterfly to enter
 * the mouth. Then it destroys the butterfly, throws the gun out and shuts once the gun is in the
 * inventory.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Spawners;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.World.Props;

/// <summary>Holds the egg gun, and gives it up for a butterfly.</summary>
/// <param name="head">Leans back, the wider the trap gapes.</param>
/// <param name="mouth">On a trigger.</param>
public sealed class VenusTrap(SceneObject head, TriggerEnter mouth) : View
{
    public const string GunUid = "00510fb1-f24d-4fd2-ad98-f1c70b5e0072";

    private const float OpenSmall = -6;
    private const float OpenBig = -26;

    /// <summary>Tells what it wants, for as long as it holds the gun.</summary>
    public Component? Jaw { get; init; }

    [Inject] private readonly ItemsReferencesMediator _references = null!;
    [Inject] private readonly ItemsHolder _items = null!;
    [Inject] private readonly LevelSpawner _spawner = null!;
    [Inject] private readonly IAudioSystem _audio = null!;

    protected override void OnStart() => Live().Forget(Log);

    private async Task Live()
    {
        await Scheduler.Until(() => _spawner.IsInit, Token);
        // There is nothing to trade if the gun doesn't exist, is already in the inventory or has
        // no view in the scene. The trap then stays as it was placed.
        if (_items.GetItemByUid(GunUid, ItemType.EggGun) is not { } item || item.IsInInventory()
            || _references.FindReferenceOnScene(item) is not { } gun)
        {
            return;
        }

        gun.WorldItem.Enabled = false;
        Jaw?.Enabled = true;
        Gape(OpenSmall);
        var butterfly = await NextButterfly();
        // Held still and locked, so that it can't drift off or be taken in the second before it is
        // destroyed.
        butterfly.SetKinematic(true);
        butterfly.WorldItem.Enabled = false;
        Gape(OpenBig);
        Jaw?.Enabled = false;
        _audio.PlaySound3DAtPosition("event:/GeneralCity/VenusTrap", Object.Position);
        await Scheduler.Delay(1, Token);

        _references.Destroy(butterfly);
        gun.SetAvailableToTake();
        gun.Rigidbody.Velocity = Object.Forward * 1.5f + Vector3.UnitY;
        await Scheduler.Until(() => _items.IsInInventory(ItemType.EggGun, GunUid), Token);
        Gape(0);
    }

    /// <summary>
    /// Other things that enter are passed over. The handler may see more butterflies later;
    /// TrySetResult ignores them, where SetResult would throw.
    /// </summary>
    private Task<Butterfly> NextButterfly()
    {
        var caught = new TaskCompletionSource<Butterfly>();
        mouth.TriggerEnterEvent += other =>
        {
            if (other.Object.Get<Butterfly>() is { } butterfly)
                caught.TrySetResult(butterfly);
        };
        return caught.Task;
    }

    /// <summary>
    /// Changes only the pitch and keeps the other two angles. 0 is shut.
    /// </summary>
    private void Gape(float pitch) => head.RotateLocalTo(head.LocalAngles with { X = pitch }, 0.5f).Eased(Ease.OutBack);
}
