/*
 * Maps tasks of the basement quest to the steps that complete them, played through a Solver. Moves
 * builds the longer steps from smaller ones: Unless skips what is already done, Await polls the
 * level until something has happened, and Then puts off the next step's checks until the one
 * before has ended. The steps read the level and the inventory instead of remembering progress, so
 * several tasks can begin with the same one, such as Turn("Sluice"), which uses the panel only if
 * that is still needed.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Story.Basement;
using Gloamvale.Game.World.Hazards;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Props;
using Gloamvale.Scripting.Piloting;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Scripting.Solving;

/// <summary>Every move first fetches what a restart may have taken from him.</summary>
public sealed class BasementSolutions : ISolutions
{
    public Dictionary<TaskId, IEnumerable[]> For(Solver player)
    {
        var he = new Moves(player);
        return new()
        {
            [Neighbor_Quest2_Task1] = [player.GoTo("Zone_Rail")],
            [Neighbor_Quest2_Task2] = [player.Use("Vis_Easel")],
            [Neighbor_Quest2_Task3] = [he.PullLever()],
            [Neighbor_Quest2_Task4] = [he.SearchCupboard()],
            [Neighbor_Quest2_Task5] = [he.EnterWard()],
            [Neighbor_Quest2_Task6] = [player.Wait(2), he.SwitchOff("Nurse")],
            [Neighbor_Quest2_Task7] = [he.Fetch(ItemType.WaterValve)],
            [Neighbor_Quest2_Task8] = [he.Turn("Float")],
            [Neighbor_Quest2_Task9] = [he.FetchStarKey()],
            [Neighbor_Quest2_Task10] = [he.Turn("Sluice"), player.GoTo("Zone_Laundry")],
            [Neighbor_Quest2_Task11] = [he.Turn("Sluice"), he.Fetch(ItemType.PrisonKey)],
            [Neighbor_Quest2_Task12] = [he.Turn("Sluice"), player.Use("Vis_PadlockDoorLock")],
            [Neighbor_Quest2_Mary_Task1] = [player.Wait(1), he.Turn("Sluice"), he.Fetch(ItemType.CardGreen), player.Use("Vis_NoteMary")],
            [Neighbor_Quest2_Task12p5] = [he.Unlatch(), he.TypeCode()],
            [Neighbor_Quest2_Task13] = [player.Wait(1), he.Fetch(ItemType.CardRed)],
            [Neighbor_Quest2_Task14] = [he.PassField()],
            [Neighbor_Quest2_Task15] = [he.WakeStarKey()],
            [Neighbor_Quest2_Task16] = [he.WakeStarKey(), he.LieLow(), player.Use("Vis_DragonLock")],
            [Neighbor_Quest2_Task17] = [he.FillPanel(), player.Wait(1.2f), player.Use("Vis_PortalButton"), player.Wait(0.5f)],
            [Neighbor_Quest2_Task18] = [he.Lurk(), he.Dash("Zone_Sill")],
        };
    }

    private sealed class Moves(Solver player)
    {
        private Runtime Runtime => player.Runtime;

        /// <summary>
        /// False as well when the holder has no such item, since the pattern doesn't match null.
        /// </summary>
        private bool IsStarKeyAwake =>
            Runtime.Need<ItemsHolder>().GetItem(ItemType.AlienKey) is AlienKeyItem { AdditionalData.isActivated: true };

        /// <summary>
        /// Height doesn't count. The point (17, 0, 16) that PassField walks to lies inside these
        /// bounds, so a second PassField does nothing once he is there.
        /// </summary>
        private bool IsInDynamoRoom => Pilot.Of(Runtime).Controls.Feet is { X: > 14, Z: > 14.5f };

        /// <summary>
        /// Needs a lever that is still off: First throws when there is none.
        /// </summary>
        public IEnumerable PullLever() =>
            player.Move(_ => player.Use(Part<LockRandomLevers>("Vis_LeverMonitor").Levers.First(lever => !lever.TurnOn).Object));

        public IEnumerable SearchCupboard() => player.Move(_ =>
        {
            // The key's position decides the rest: below a height of 3 no lift is needed, and the
            // cupboard nearest to it is the one to search.
            var key = Runtime.ObjectNamed(nameof(ItemType.MedKey)).Position;
            // The handle's name is made from the cupboard's, whose first three characters are cut
            // off: "Pt_Oak" would give "Vis_OakLeft".
            var cupboard = Runtime.Scenes.Active.GetAll<CupboardView>().MinBy(each => Vector3.Distance(each.Object.Position, key))!;
            return Unless(() => key.Y < 3, RideToShelf)
                .Then(() => Unless(() => cupboard.IsOpen, () => player.Use($"Vis_{cupboard.Object.Name["Pt_".Length..]}Left")))
                .Then(() => player.Wait(0.4f)).Then(() => Fetch(ItemType.MedKey));
        });

        /// <summary>
        /// The two seconds pass even if the door was unlocked before.
        /// </summary>
        public IEnumerable EnterWard() => Unless(() => IsUnlocked("Vis_WardDoorLock"), () => player.Use("Vis_WardDoorLock"))
            .Then(() => player.Wait(2)).Then(() => player.GoTo("Zone_WardWatchers"));

        public IEnumerable SwitchOff(string turret) =>
            Unless(() => !Part<TurrelBtn>($"Vis_{turret}Button").IsTurretActive, () => player.Use($"Vis_{turret}Button"));

        /// <summary>
        /// Relies on the scene object bearing the enum value's name: CardRed is taken as "CardRed".
        /// </summary>
        public IEnumerable Fetch(ItemType item) => Unless(() => Has(item), () => player.Take($"{item}"));

        /// <summary>After a load a used panel moves its part again, which is waited for too.</summary>
        public IEnumerable Turn(string part) => player.Move(_ =>
        {
            // A part that is still locked needs the float turned first, then the valve in hand,
            // then its panel used. The test for "Float" keeps Turn from calling itself without
            // end. The wait at the end stands outside the check, so it also runs for a part that
            // was turned earlier.
            var panel = Part<DoorVertical>($"Vis_{part}Panel");
            return Unless(
                    () => !Part<SaveComponentBase>($"Vis_{part}").IsLock,
                    () => Unless(() => part == "Float", () => Turn("Float")).Then(() => Fetch(ItemType.WaterValve))
                        .Then(() => player.Use(panel.Object)))
                .Then(() => Await(() => panel.Opened != panel.Water));
        });

        /// <summary>
        /// Both pans have to be away from the key before he reaches for it. A key that is already
        /// awake doesn't need the float.
        /// </summary>
        public IEnumerable FetchStarKey() => Unless(() => Has(ItemType.AlienKey), () => Unless(() => IsStarKeyAwake, () => Turn("Float"))
            .Then(() => Uncover("Saucepan1")).Then(() => Uncover("Saucepan2")).Then(() => Fetch(ItemType.AlienKey)));

        /// <summary>From inside only. Afterwards the way back needn't lead through the socks.</summary>
        public IEnumerable Unlatch() => player.Move(pilot => Unless(
            () => IsUnlocked("Vis_HideoutDoorLock") || pilot.Controls.Feet.Z < 14,
            () => player.Use("Vis_HideoutDoorLock").Then(() => player.Wait(1.6f))));

        /// <summary>
        /// The code is read from the lock's hint text after the keypad has been used, and that text
        /// must exist by then.
        /// </summary>
        public IEnumerable TypeCode() => player.Move(pilot =>
            player.Use("Vis_DenDoorLock").Then(() => pilot.TypeCode(Part<LockCode>("Vis_DenDoorLock").CodeHintText!.Text)));

        /// <summary>With a card there is no wiring game to wait for.</summary>
        public IEnumerable PassField() => Unless(
            () => IsInDynamoRoom,
            () => Unless(() => IsUnlocked("Vis_FieldLock"), () => player.Use("Vis_FieldLock"))
                .Then(() => player.Settle()).Then(() => Await(() => Runtime.Scenes.Active.FindActive("Vis_Field") is null, seconds: 2))
                .Then(() => player.GoTo(new Vector3(17, 0, 16))));

        /// <summary>
        /// The porch is a dead end, so the player stays in the room behind it until the neighbour has left it, or is dazed after a catch.
        /// </summary>
        public IEnumerable LieLow() => Await(
            () => !IsInDynamoRoom || IsUnguarded("Vis_FieldLock", metres: 12)
                || Runtime.Need<NpcLevelSpawner>().Neighbor?.State == EnemyState.Stunned,
            seconds: 60);

        /// <summary>
        /// The key must be in hand before the throne is used. The last fetch takes it up again if
        /// it is no longer in the inventory, and does nothing otherwise. By then the key is awake,
        /// so the float isn't turned for it.
        /// </summary>
        public IEnumerable WakeStarKey() => FetchStarKey()
            .Then(() => Unless(
                () => IsStarKeyAwake, () => PassField().Then(() => player.Use("Vis_Throne")).Then(() => Await(() => IsStarKeyAwake))))
            .Then(FetchStarKey);

        /// <summary>
        /// Key and card are both gathered before either is inserted. A slot that is already
        /// activated asks for neither its item nor another insertion.
        /// </summary>
        public IEnumerable FillPanel() => Unless(() => Part<PortalBtn>("Vis_PortalKeySlot").IsActivated, WakeStarKey)
            .Then(() => Unless(() => Part<PortalBtn>("Vis_PortalCardSlot").IsActivated, () => Fetch(ItemType.CardRed)))
            .Then(() => Insert("Vis_PortalKeySlot")).Then(() => Insert("Vis_PortalCardSlot"));

        /// <summary>
        /// After a restart the player waits on the landing until the gangway is up, and the neighbour far from the dragon.
        /// </summary>
        public IEnumerable Lurk() => player.Move(pilot => Unless(
            () => pilot.Controls.Feet.X < 14,
            () => player.Wait(3).Then(() => Await(() => IsUnguarded("Pt_Dragon", metres: 14), seconds: 45))));

        /// <summary>Over railings, if that is shorter.</summary>
        public IEnumerable Dash(string zone) =>
            player.Move(pilot => pilot.GoTo(() => Goal.Of(Runtime.ObjectNamed(zone), pilot.Terrain), comfort: 0.2f));

        /// <summary>
        /// He uses the slot from a fixed stand, and the step lasts until the panel has finished its
        /// interaction, so that the next slot isn't used in the middle of it.
        /// </summary>
        private IEnumerable Insert(string slot) => Unless(
            () => Part<PortalBtn>(slot).IsActivated,
            () => player.GoTo("Pt_PortalStand").Then(() => player.Use(slot))
                .Then(() => player.Settle(() => !Part<PortalPanelController>(nameof(PortalPanelController)).IsInteracting)));

        /// <summary>
        /// Skipped when he is already up there, above 3 and beyond Z -20. If the lift is up, the
        /// second button is used and the lift waited for; then he walks to the lift's position and
        /// rides with the first button.
        /// </summary>
        private IEnumerable RideToShelf() => player.Move(pilot => Unless(
            () => pilot.Controls.Feet is { Y: > 3, Z: < -20 },
            () => Unless(() => !Part<Lift>("Vis_LostLift").IsUp, () => Ride("Vis_LostLiftButton2"))
                .Then(() => player.GoTo(Runtime.ObjectNamed("Vis_LostLift").Position)).Then(() => Ride("Vis_LostLiftButton1"))));

        /// <summary>
        /// Await asks before its first wait, so the lift must report that it is moving by the time
        /// Use has ended.
        /// </summary>
        private IEnumerable Ride(string button) => player.Use(button).Then(() => Await(() => !Part<Lift>("Vis_LostLift").IsMoving));

        /// <summary>
        /// A pan is in the way while it is within 0.35 m of the key, measured flat: one lying 0.1 m
        /// aside but higher up still counts. He turns to the frog before the right mouse button is
        /// pressed.
        /// </summary>
        private IEnumerable Uncover(string pan) => Unless(
            () => (Runtime.ObjectNamed(pan).Position - Runtime.ObjectNamed(nameof(ItemType.AlienKey)).Position).Flat().Length() > 0.35f,
            () => player.Take(pan).Then(() => player.Face("Vis_Frog"))
                .Then(() => player.Press(Key.MouseRight, 0.3f)).Then(() => player.Wait(0.8f)));

        /// <summary>
        /// Running out of time is no failure: the frames just end, and the next step runs. With the
        /// default of 12 seconds it asks about 60 times, and not at all before its frames are first
        /// drawn.
        /// </summary>
        private IEnumerable Await(Func<bool> isDone, float seconds = 12)
        {
            for (var waited = 0f; waited < seconds && !isDone(); waited += 0.2f)
            {
                foreach (var frame in player.Wait(0.2f))
                    yield return frame;
            }
        }

        /// <summary>
        /// The check sits inside the function given to Move, together with the step it guards. When
        /// it is done, an empty array stands for a step without frames.
        /// </summary>
        private IEnumerable Unless(Func<bool> isDone, Func<IEnumerable> move) =>
            player.Move(_ => isDone() ? Array.Empty<object>() : move());

        /// <summary>
        /// Without a live neighbour the place counts as unguarded. Otherwise he must be further off
        /// than the given metres; exactly 12 of 12 isn't enough.
        /// </summary>
        private bool IsUnguarded(string place, float metres) => Runtime.Need<NpcLevelSpawner>().Neighbor is not { IsLive: true } neighbor
            || neighbor.DistanceTo(Runtime.ObjectNamed(place).Position) > metres;

        private bool Has(ItemType item) => Runtime.Need<ItemsHolder>().CanTakeFromInventory(item);

        /// <summary>Some locks are gone once they are open.</summary>
        private bool IsUnlocked(string name) => Runtime.Scenes.Active.FindActive(name)?.Get<LockBase>() is not { IsLocked: true };

        /// <summary>
        /// Looked up by name at each call, so no component is held on to when a restart replaces
        /// the scene's objects.
        /// </summary>
        private T Part<T>(string name)
            where T : class => Runtime.ObjectNamed(name).Require<T>();
    }
}
