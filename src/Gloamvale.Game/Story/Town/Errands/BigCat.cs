/*
 * Writes the errand in which the player wakes Agatha's big robocat, and the film of its waking.
 * The tasks lead from the fuel can and the generator to the gold card, the memory chip and a
 * minigame at the computer. Putting in the chip ends the sixth task, which waits a second and then
 * plays BigCatWakes. Quest and film find the same scene objects by name, so a renamed object must
 * be changed in both.
 */
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Quests.Writing;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Game.Story.Town.Errands;

public sealed class BigCat() : Errand(AgathaRobocatGenerator.QuestId, NpcType.Agatha, order: 14)
{
    private const string Computer = "Vis_AgathaComputer";

    protected override void Write(QuestBuilder quest)
    {
        // 11 is HereKitty, so the big cat can't be reached before the kitten is home.
        quest.UnlockedBy(Completed(11));
        quest.Task(Agatha_Quest2_Task1).Talk(Agatha);
        quest.Task(Agatha_Quest2_Task2).Spawns(SpawnType.AgathaQuest2).EndsWhen(Has(ItemType.AgathaFuelCan)).OrNext().Reopens();
        // The generator's state ends the task, not the can. A can that the player no longer owns
        // is then cleared out of the level.
        quest.Task(Agatha_Quest2_Task3).EndsWhen(InState("Vis_AgathaGenerator", AgathaRobocatGenerator.HasFuel))
            .Leaves(ClearAway(ItemType.AgathaFuelCan));
        // An unlocked vault counts as well as the card, so a player who has already opened it
        // isn't sent to look for the card.
        quest.Task(Agatha_Quest2_Task4).EndsWhen(Has(ItemType.CardGold) | Unlocked("Pt_Lock_Vault"))
            .FillHint(2, ByMode("AGATHA_CARD_FLOOR_GHOST", "AGATHA_CARD_FLOOR_NORMAL", "AGATHA_CARD_FLOOR_HARD", "AGATHA_CARD_FLOOR_HARD"))
            .FillHint(3, ByMode("AGATHA_CARD_GHOST", "AGATHA_CARD_NORMAL", "AGATHA_CARD_HARD", "AGATHA_CARD_INSANE"));
        quest.Task(Agatha_Quest2_Task5).EndsWhen(Has(ItemType.AgathaMemoryChip)).OrNext().Reopens();
        // The film hides a prop of its own. This Hide acts on the lids in the scene, so that they
        // stay off afterwards.
        quest.Task(Agatha_Quest2_Task6).EndsWhen(InState(Computer, AgathaRobocatComputer.HasMemory))
            .Then(Wait(1), Play<BigCatWakes>()).Leaves(Hide("CatLids"), ClearAway(ItemType.AgathaMemoryChip));
        quest.Task(Agatha_Quest2_Task7).EndsWhen(Win(StartFacadeMinigameNode.Type.Robocat, Computer)).Marked();
        quest.Task(Agatha_Quest2_Task8).Then(Do<AgathaRobocatRoofView>("Vis_AgathaRobocatRaised", cat => cat.Sound())).Talk(Agatha);
    }
}

public sealed class BigCatWakes : CinematicScript
{
    protected override void Write(Film film)
    {
        var (screens, cat) = (Place("Vis_AgathaComputer"), Place("Vis_AgathaRobocatRaised"));
        // The scene's lids give way to a copy on the cat, which the second shot can hide one
        // second in, together with the flash.
        film.Hides("CatLids");
        var lids = film.Prop("Lids", cat, thing => ErrandProps.Dress(thing, "CatLids"));

        film.Shot(2.8f).From(screens.Ahead(3, 0.9f, 0.9f), screens.Ahead(2.2f, 0.4f, 0.8f)).LookingAt(screens.Up(0.7f))
            .Flash(Color.Hex(0xA6DCBD, 0.7f)).Sound(AgathaSounds.MemoryChip).Say("FILM_BIG_CAT_1");
        film.Shot(3.4f).From(cat.Ahead(10, 2, 5), cat.Ahead(7.5f, 1, 5.8f)).LookingAt(cat.Up(6.6f))
            .At(1).Hide(lids).Flash(Color.Hex(0x8CF5A0, 0.5f)).Shake().Sound(AgathaSounds.RobocatIdle);
        var meadow = film.Shot(3.8f).From(new Vector3(-6, 4.4f, 46), new Vector3(-6, 4.2f, 47.3f)).LookingAt(new Vector3(-6, 4.1f, 54))
            .Say("FILM_BIG_CAT_2");
        Vector3[] lairs = [new(-6.4f, 3.5f, 52), new(-3.6f, 3.5f, 53.5f), new(-9, 3.5f, 54), new(-5, 3.5f, 56), new(-7.8f, 3.5f, 57)];
        foreach (var (index, lair) in lairs.Index())
        {
            // Even places are melee and odd ones ranged, so the five lairs hold three and two.
            // Each starts hidden, or it would stand in the meadow before its turn.
            var small = film.Actor(index % 2 == 0 ? "Models/People/RobocatMelee" : "Models/People/RobocatRanged", lair, cat).Hidden();
            // They appear at 0.4, 0.9, 1.4, 1.9 and 2.4 seconds. The shot lasts 3.8, so more lairs
            // need a longer shot or a shorter step.
            meadow.At(0.4f + index * 0.5f).Show(small).Play(small, "appear").Sound(AgathaSounds.ThrowNoise);
        }
    }
}
