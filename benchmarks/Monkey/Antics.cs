using System.Collections;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Weapons;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Interaction;
using Gloamvale.Game.World.Spawners;
using Gloamvale.Scripting;
using Gloamvale.Scripting.Conditions;
using Gloamvale.Scripting.Piloting;
using Gloamvale.Scripting.Solving;

namespace Gloamvale.Benchmarks.Monkey;

/// <summary>The monkey's moves. Random keys alone would never take him off the doorstep, so in a level he also has whims.</summary>
internal sealed class Antics(Runtime runtime, Random random)
{
    private const float LongestWhim = 12;

    private static readonly ItemType[] Weapons = [.. Arsenal.Kinds];

    private readonly Solver _player = new(runtime);

    public ClumsyHands Hands { get; } = new(runtime, random);

    private Pilot Pilot => Pilot.Of(runtime);

    private bool IsFree => ReadyCondition.Hindrance(runtime) is null;

    public (string What, IEnumerable Frames) Next()
    {
        // A window like the shop's has too many buttons for him to hit the way out.
        if (runtime.Need<IWindowHandler>().HasModalWindows() && random.Next(15) == 0)
            return ("has had enough", _player.Dismiss());
        if (!IsFree || random.Next(3) > 0)
            return Hands.Next();

        Hands.SoberUp();
        var (what, frames) = Whim();

        // Any whim may be broken off, and is when something takes his control.
        var end = runtime.Clock.RealTime + LongestWhim * (random.Next(4) == 0 ? random.NextSingle() / 4 : 1);
        var steps = frames.Cast<object?>().TakeWhile(_ => runtime.Clock.RealTime < end && (IsFree || what.StartsWith("fights")));
        return (what, _player.Attempt(steps, failed: _ => { }));
    }

    private (string What, IEnumerable Frames) Whim() => random.Next(10) switch
    {
        < 5 when AnyThing() is { } thing => ($"uses {thing.Name}", _player.Use(thing)),
        < 7 when Weapons[random.Next(Weapons.Length)] is var weapon => ($"fights with {weapon}", Fight(weapon)),
        < 8 => ("throws something", _player.Press(Key.Digit1 + random.Next(4)).Then(() => _player.Wait(random.NextSingle()))
            .Then(() => _player.Press(Key.MouseRight, random.NextSingle()))),
        < 9 when Neighbour is { } man => ("visits the neighbour", _player.GoTo(man.Position)),
        _ => ("runs and jumps", ScriptFrames.Once(() => runtime.Input.FeedKey(Key.W, isDown: true)).Then(() => _player.Wait(1))
            .Then(() => _player.Press(Key.Space)).Then(() => _player.Wait(2))),
    };

    private SceneObject? Neighbour => runtime.Find<NpcLevelSpawner>()?.Neighbor?.Object.OrNull();

    /// <summary>Mostly one of the nearest.</summary>
    private SceneObject? AnyThing()
    {
        var feet = Pilot.Controls.Feet;
        var things = runtime.Scenes.Active.GetAll<IInteractable>().Select(thing => thing.Object).Where(thing => thing.IsActiveInHierarchy)
            .Distinct().OrderBy(thing => Vector3.Distance(thing.Position, feet)).Take(random.Next(4) == 0 ? 60 : 10).ToList();
        return things.Count == 0 ? null : things[random.Next(things.Count)];
    }

    private IEnumerable Fight(ItemType weapon) => ScriptFrames.Once(() => Arm(weapon))
        .Then(() => Pilot.Hold(weapon))
        .Then(() => _player.Press(random.Next(4) == 0 ? Key.Q : Key.R)).Then(() => _player.Wait(1.4f))
        .Then(() => (Neighbour ?? AnyThing()) is { } target ? Pilot.Face(target.Position + Vector3.UnitY) : _player.Wait(0))
        .Then(() => _player.Press(Key.MouseLeft)).Then(() => _player.Wait(1))
        .Then(() => random.Next(2) == 0 ? _player.Press(Key.MouseRight, 0.3f) : _player.Wait(0));

    /// <summary>As a purchase would, after an older one has gone into the chest.</summary>
    private void Arm(ItemType weapon)
    {
        var (inventory, items) = (runtime.Need<IInventoryProvider>(), runtime.Need<ItemsHolder>());
        if (!items.CanTakeFromInventory(weapon))
        {
            var older = items.GetItems(item => item.CanBeTaken() && item.HasAttribute(ItemAttribute.Bought));
            if (!inventory.HasSpace(InventoryType.Backpack) && older.Find(item => !item.HasAttribute(ItemAttribute.InHands)) is { } spare)
                inventory.PlaceInInventory(spare, InventoryType.Chest);
            inventory.Payout(weapon, 1);
        }

        foreach (var kind in Tidying.Ammunition.Where(kind => !items.CanTakeFromInventory(kind) && random.Next(8) == 0))
            inventory.Payout(kind, 2);
    }
}
