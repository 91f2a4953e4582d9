using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.People;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Story.Town.Errands;

/// <summary>A side quest of the town, with the kinds of task that they share.</summary>
public abstract class Errand(int id, NpcType giver, int order) : QuestScript(id, giver, level: 1, order)
{
    protected const string Peter = "Pt_Peter";
    protected const string Agatha = "Pt_Agatha";
    protected const string Brancy = "Pt_Brancy";

    private string Home => $"Pt_{Giver}";

    internal override QuestBuilder Plan()
    {
        var quest = base.Plan();
        var first = quest.Tasks[0];
        foreach (var task in quest.Tasks.Where(task => !task.IsTalk && !task.HasAnswer))
            task.Meanwhile(
                EachUse(Home), OnlyIf(Named<Npc>(Home).Ask(giver => giver is { IsSpeaking: false, IsAnswering: false })),
                Say($"{first.Id}_SAY", Home));
        return quest;
    }

    /// <summary>
    /// Ends the task when the player carries the item. Nothing needs it again, so it isn't laid out anew when he loses it.
    /// </summary>
    protected static TaskBuilder Find(TaskBuilder task, ItemType item) => task.EndsWhen(Has(item)).Leaves(ClearAway(item));

    /// <summary>Takes it out of the level, where a load has put it back.</summary>
    protected static Step ClearAway(ItemType item) => If(!Owns(item), Remove($"{item}"));

    /// <summary>
    /// Ends the task when the thing is put down in the zone, or shown to its owner. If the player speaks to the owner without it, it is put
    /// back to where it was found, which he says in the task's <c>_LOST</c>.
    /// </summary>
    protected static TaskBuilder Fetch(TaskBuilder task, QuestObjectType thing, string zone, string owner)
    {
        var name = $"{thing}";
        var isAtHand = Named<Stray>(name).Ask(stray => stray.IsAtHand);
        var isShown = After(
            EachUse(owner), OnlyIf(!Named<Npc>(owner).Ask(static person => person.IsAnswering)),
            OnlyIf(isAtHand, Do<Stray>(name, stray => stray.GoBack()), Say($"{task.Id}_LOST", owner)));
        return task.EndsWhen(Bring(thing, zone) | isShown).Answers().Target(name)
            .Meanwhile(Until(Holds(thing)), Marker(zone), Teach(ScreenHintType.Throw, "ERRAND_PUT_DOWN"))
            .Then(Do<Stray>(name, stray => stray.HandOver()), Wait(1))
            .Leaves(Remove(name));
    }

    /// <summary>Meanwhile: it can be used for as long as the task is active.</summary>
    protected static Step Usable(string name) => Enable(name).UndoneBy(Enable(name, isEnabled: false));
}
