using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Weapons.Guns;

namespace Gloamvale.Scripting.Piloting;

/// <summary>What the test player does with his hands, by keys and mouse like all else.</summary>
public static class Handling
{
    /// <summary>Takes that kind into the hands. From the backpack it is first dragged onto the belt.</summary>
    public static IEnumerable Hold(this Pilot pilot, ItemType kind)
    {
        var (runtime, hands) = (pilot.Runtime, pilot.Runtime.Need<PlayerInteractSystem>());
        for (var tries = 0; hands.ItemInHands?.Get<BackpackItem>()?.ItemType != kind; tries++)
        {
            if (tries == 5 || !runtime.Need<ItemsHolder>().CanTakeFromInventory(kind, out var item))
                throw new ScriptException($"the player can't take a {kind} from his belt or backpack");

            var steps = item.ContainsInInventory(InventoryType.Belt)
                ? runtime.FramesOfPress(Key.Digit1 + item.Coord.x)
                : runtime.FramesOfPress(Key.Tab).Then(() => pilot.Pause(0.6f))
                    .Then(() => pilot.Drag($"Backpack{item.Coord.x + 1}", "Belt1")).Then(() => runtime.FramesOfPress(Key.Tab));
            foreach (var frame in steps.Then(() => pilot.Pause(0.9f)))
                yield return frame;
        }
    }

    /// <summary>Fires the gun, or swings the bat, from where the player stands. An empty gun is reloaded first.</summary>
    public static IEnumerable Attack(this Pilot pilot, ItemType weapon, SceneObject target)
    {
        foreach (var frame in pilot.Hold(weapon))
            yield return frame;
        if (pilot.Runtime.Need<PlayerInteractSystem>().ItemInHands?.Get<Gun>() is { ReadyToShoot: false })
        {
            foreach (var frame in pilot.Runtime.FramesOfPress(Key.R).Then(() => pilot.Pause(1.4f)))
                yield return frame;
        }

        foreach (var frame in pilot.Face(target).Then(() => pilot.Runtime.FramesOfPress(Key.MouseLeft)).Then(() => pilot.Pause(0.6f)))
            yield return frame;
    }

    /// <summary>Throws the thing in hand with full strength, aiming so many metres above the point.</summary>
    public static IEnumerable ThrowAt(this Pilot pilot, Vector3 point, float above = 0)
    {
        foreach (var frame in pilot.Face(point + Vector3.UnitY * above))
            yield return frame;
        pilot.Runtime.Input.FeedKey(Key.MouseRight, isDown: true);
        foreach (var frame in pilot.Pause(PlayerThrowHelper.FullChargeSeconds + 0.1f))
            yield return frame;
        pilot.Runtime.Input.FeedKey(Key.MouseRight, isDown: false);
        foreach (var frame in pilot.Pause(0.8f))
            yield return frame;
    }

    /// <summary>From one element of the topmost window to another, by their names.</summary>
    public static IEnumerable Drag(this Pilot pilot, string from, string to)
    {
        var input = pilot.Runtime.Input;
        Action[] steps =
        [
            () => input.FeedPointer(PointOf(from)), () => input.FeedKey(Key.MouseLeft, isDown: true),
            () => input.FeedPointer(PointOf(to)), () => input.FeedKey(Key.MouseLeft, isDown: false),
        ];
        foreach (var step in steps)
        {
            step();
            yield return Clock.FixedStep;
        }

        Vector2 PointOf(string name) => pilot.Runtime.Interface.ClickPoint(name) ?? throw new ScriptException($"\"{name}\" is not shown");
    }
}
