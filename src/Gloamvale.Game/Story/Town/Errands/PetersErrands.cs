/*
 * Writes Peter's two errands. In the first the player gathers the parts of a scarecrow, the last
 * of which may need a gate key, and fetches a hay bale. In the second, open once the first is
 * complete, he cooks a cryo plant from a capsule and a pot. Conditions look at the state of the
 * gate and the stove as well as at the inventory, so steps done early or items already used still
 * count.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Props;
using Gloamvale.Game.World.Triggers;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Game.Story.Town.Errands;

public sealed class ScarecrowAtLarge() : Errand(2, NpcType.Peter, order: 10)
{
    private const string Gate = "GateLock";

    /// <summary>
    /// True only while the gate is locked and the key isn't owned. It turns false as soon as either
    /// changes.
    /// </summary>
    private static Value<bool> NeedsGateKey =>
        Named<LockBase>(Gate).Ask(static padlock => padlock.IsLocked) & !Owns(ItemType.GateKey);

    private static Value<string> WhereTheGateKeyIs =>
        ByMode("GATE_KEY_DEN", "GATE_KEY_SHOP", "GATE_KEY_SCRAPYARD", "GATE_KEY_GREENHOUSE");

    protected override void Write(QuestBuilder quest)
    {
        quest.Task(PeterChain1_Quest1_Task1).Talk(Peter);
        Find(quest.Task(PeterChain1_Quest1_Task2).Spawns(SpawnType.PeterChain1Quest1), ItemType.LegsScarecrow);
        Find(quest.Task(PeterChain1_Quest1_Task3), ItemType.BodyScarecrow);
        // Target and hint both follow NeedsGateKey. While it holds, the marker is on the key and
        // the hint says where to look; Until waits for the key or an open gate, and the second
        // EndHintWith then replaces the hint's ending. If the key isn't needed, the first branch
        // is skipped.
        Find(quest.Task(PeterChain1_Quest1_Task4), ItemType.HeadScarecrow)
            .Target(NeedsGateKey.Ask(static isFirst => isFirst ? nameof(ItemType.GateKey) : nameof(ItemType.HeadScarecrow)))
            .Meanwhile(
                If(NeedsGateKey, EndHintWith(WhereTheGateKeyIs), Until(Has(ItemType.GateKey) | Unlocked(Gate))),
                EndHintWith(new Value<string>(static () => "")));
        Fetch(quest.Task(PeterChain1_Quest1_Task5), QuestObjectType.HayBale, "Zone_Delivery_Peter", Peter);
        quest.Task(PeterChain1_Quest1_Task11).Leaves(Show("Scarecrow")).Talk(Peter)
            .Then(Take(ItemType.LegsScarecrow), Take(ItemType.BodyScarecrow), Take(ItemType.HeadScarecrow));
    }

    private static Step EndHintWith(Value<string> term) => new SetHintParametersNode([term]) { HintId = 1 };
}

public sealed class PumpkinFever() : Errand(3, NpcType.Peter, order: 11)
{
    private const string Cooker = "Pt_Stove";

    /// <summary>
    /// Covers each stage from cooking to having the plant. Without it, the tasks for capsule and
    /// pot would still ask for things that are already in the stove.
    /// </summary>
    private static Ending IsCooked => InState(Cooker, Stove.Cooking) | InState(Cooker, Stove.Done) | Has(ItemType.CryoPlant);

    protected override void Write(QuestBuilder quest)
    {
        quest.UnlockedBy(Completed(2));
        quest.Task(PeterChain1_Quest2_Task1).Spawns(SpawnType.PeterChain1Quest2).Talk(Peter);
        quest.Task(PeterChain1_Quest2_Task2).EndsWhen(Has(ItemType.CryoCapsule) | IsCooked).Reopens();
        quest.Task(PeterChain1_Quest2_Task3).EndsWhen(Has(ItemType.Pot) | IsCooked).Reopens();
        // The line about waiting comes when the stove reaches Cooking, not when the task starts.
        quest.Task(PeterChain1_Quest2_Task4).EndsWhen(Has(ItemType.CryoPlant)).Reopens().Target(Cooker)
            .Meanwhile(Work(Cooker))
            .Meanwhile(Until(InState(Cooker, Stove.Cooking)), Say("PeterChain1_Quest2_Task4_WAIT"));
        // Pot and capsule are taken from the player, and any that he doesn't own are cleared out
        // of the level, so neither is left over.
        quest.Task(PeterChain1_Quest2_Task5)
            .Then(Take(ItemType.CryoPlant), Take(ItemType.Pot), Take(ItemType.CryoCapsule), Sound("event:/Errands/Cooled", Peter))
            .Leaves(Remove("ErrandsSteam"), ClearAway(ItemType.Pot), ClearAway(ItemType.CryoCapsule))
            .Talk(Peter);
    }
}
