/*
 * Writes Brancy's three errands and the film that closes the last. In TheHum the player hears a
 * tune from the boom box and repeats it on the instruments; in RunawayArcade he follows photos to
 * three runaway machines and carries them back; in PartyForMary he gathers presents, calls on the
 * guests and starts the rehearsal. TheHum unlocks the second errand, and the second helps to
 * unlock the third. Finding and fetching come from Errand, and the tune comes from Band.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.World.Triggers;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Game.Story.Town.Errands;

public sealed class TheHum() : Errand(13, NpcType.Brancy, order: 15)
{
    /// <summary>
    /// The five notes of the lullaby take 4.5 seconds at this length.
    /// </summary>
    private const int NoteMilliseconds = 900;

    protected override void Write(QuestBuilder quest)
    {
        quest.Task(Brancy_Quest1_Task1).Spawns(SpawnType.BrancyQuest1).Talk(Brancy);
        // Using the boom box isn't enough: the task ends once the lullaby that follows has played.
        // Usable switches the box on for this task and off again after it.
        quest.Task(Brancy_Quest1_Task2).EndsWhen(After(EachUse(Band.BoomBox), PlayLullaby())).Target(Band.BoomBox).Marked()
            .Meanwhile(Usable(Band.BoomBox));
        // The boom box works here too, so the player can hear the tune again while he tries to
        // repeat it.
        PlayItBack(quest.Task(Brancy_Quest1_Task3)).Target(Band.Lullaby[0].Place)
            .Meanwhile(Usable(Band.BoomBox), EachUse(Band.BoomBox), PlayLullaby())
            .Then(Set("IsMusicalInstrumentsPazzleWasDone"), Wait(1), Sound("event:/Errands/Lullaby"), Say("Brancy_Quest1_Task3_SAY"));
    }

    private static BoomBoxControllerNode PlayLullaby() => new([.. Band.Lullaby.Select(NoteOf)])
    {
        MainParticles = Sparks("BoomBoxTape"),
        InstrumentsParticles = Sparks("BoomBoxNotes"),
    };

    /// <summary>
    /// Colour and sound come from the instrument itself, which is how the player can tell which one
    /// to use.
    /// </summary>
    private static BoomBoxControllerNode.InstrumentsCombination NoteOf(Band.Instrument instrument) =>
        new(instrument.Color, instrument.Sound, NoteMilliseconds);

    /// <summary>
    /// The node takes a list, so the single emitter is wrapped in one. The names are those that
    /// Band.AddBoomBox gives.
    /// </summary>
    private static Value<List<ParticleEmitter>> Sparks(string name) =>
        Named<ParticleEmitter>(name).Ask(sparks => new List<ParticleEmitter> { sparks });

    /// <summary>
    /// Each use of an instrument stores its place and then enters the sequence, which compares that
    /// with the next place of the lullaby: 02, 04, 01, 04, 03. The right tune ends the task, and a
    /// wrong note shows a toast.
    /// </summary>
    private static TaskBuilder PlayItBack(TaskBuilder task)
    {
        // One variable for all the instruments, captured by the steps below. It is null until the
        // first use.
        string? played = null;
        var tune = new FlowConditionSequence
        {
            Conditions = [.. Band.Lullaby.Select(note => note.Place)],
            CurrentValue = new Value<string?>(() => played),
        };
        // The place must be stored before tune.In is entered. The other way round, the sequence
        // would judge the instrument used before this one.
        foreach (var place in Band.Instruments.Select(instrument => instrument.Place))
            task.Meanwhile(EachUse(place), new Step(from => from.Do(() => played = place, "Hear it")), Step.Through(tune.In));

        // Both steps enter the sequence at Reset and differ in the way out: Finish ends the task,
        // and ConditionNotMet leads to the toast while the task goes on.
        return task.EndsWhen(After(Step.Through(tune.Reset, tune.Finish)))
            .Meanwhile(Step.Through(tune.Reset, tune.ConditionNotMet), Toast("Brancy_Quest1_Task3_WRONG"));
    }
}

public sealed class RunawayArcade() : Errand(14, NpcType.Brancy, order: 16)
{
    protected override void Write(QuestBuilder quest)
    {
        quest.UnlockedBy(Completed(13));
        quest.Task(Brancy_Quest2_Task1).Talk(Brancy);
        FindPhoto(quest.Task(Brancy_Quest2_Task2).Spawns(SpawnType.BrancyQuest2), ItemType.BrancyPhoto1);
        BringBack(quest.Task(Brancy_Quest2_Task3), QuestObjectType.BrancyConsole, SpawnType.BrancyQuest2Console);
        FindPhoto(quest.Task(Brancy_Quest2_Task4), ItemType.BrancyPhoto2);
        BringBack(quest.Task(Brancy_Quest2_Task5), QuestObjectType.BrancyVrHeadSet, SpawnType.BrancyQuest2VrHeadSet);
        FindPhoto(quest.Task(Brancy_Quest2_Task6), ItemType.BrancyPhoto3);
        BringBack(quest.Task(Brancy_Quest2_Task7), QuestObjectType.BrancyTv, SpawnType.BrancyQuest2Tv);
        FindPhoto(quest.Task(Brancy_Quest2_Task8), ItemType.BrancyPhoto4);
        quest.Task(Brancy_Quest2_Task9).Talk(Brancy)
            .Then(Take(ItemType.BrancyPhoto1), Take(ItemType.BrancyPhoto2), Take(ItemType.BrancyPhoto3), Take(ItemType.BrancyPhoto4));
    }

    /// <summary>
    /// The text key comes from the task, as in Brancy_Quest2_Task2_SHOWS, so a new photo task needs
    /// a text of that name.
    /// </summary>
    private static void FindPhoto(TaskBuilder task, ItemType photo) => Find(task, photo).Then(Say($"{task.Id}_SHOWS"));

    /// <summary>
    /// Fetch removes the thing that was carried, and the spawn then puts one on show in its place.
    /// The task needs two texts: _SAY for the return, and _LOST, which Fetch uses.
    /// </summary>
    private static void BringBack(TaskBuilder task, QuestObjectType runaway, SpawnType onTheTable) =>
        Fetch(task, runaway, "Zone_Delivery_Cafe", Brancy).Leaves(Spawn(onTheTable)).Then(Say($"{task.Id}_SAY", Brancy));
}

public sealed class PartyForMary() : Errand(15, NpcType.Brancy, order: 17)
{
    /// <summary>
    /// Serves both as the number to collect and as the number taken away, so the two can't drift
    /// apart.
    /// </summary>
    private const int Presents = 5;
    private const float PettingSeconds = 6.5f;

    protected override void Write(QuestBuilder quest)
    {
        // Both errands must be complete, in whichever order. 14 is RunawayArcade.
        quest.UnlockedBy(Completed(14) & Completed(16));
        quest.Task(Brancy_Quest3_Task14).Talk(Brancy).Leaves(Spawn(SpawnType.BrancyQuest3));
        quest.Task(Brancy_Quest3_Task15).Spawns(SpawnType.GiftBox).EndsWhen(Collects(Presents, ItemType.GiftBox))
            .Then(Wait(1), Take(ItemType.GiftBox, Presents), Say("Brancy_Quest3_Task15_SAY")).Leaves(Despawn(SpawnType.GiftBox));
        quest.Task(Brancy_Quest3_Task16).Talk(Peter);
        quest.Task(Brancy_Quest3_Task17).Talk(Agatha);
        // Brancy_Quest3_Task18_SAY is held back until 6.5 seconds after the cat is used.
        quest.Task(Brancy_Quest3_Task18).EndsWhen(Use("Pt_AlienCat")).Then(Wait(PettingSeconds), Say("Brancy_Quest3_Task18_SAY"));
        quest.Task(Brancy_Quest3_Task19).EndsWhen(At("Zone_TaskDoor_Front"))
            .Leaves(Show("Invitation")).Then(Say("Brancy_Quest3_Task19_SAY"));
        quest.Task(Brancy_Quest3_Task20).EndsWhen(Use(Band.BoomBox)).Marked().Meanwhile(Usable(Band.BoomBox)).Then(Play<Rehearsal>());
    }
}

public sealed class Rehearsal : CinematicScript
{
    protected override void Write(Film film)
    {
        // The door is a fixed point in the world, while the rest is measured from the boom box. If
        // the bandstand moves, band, audience and chair follow, but the door shots don't.
        var (stage, door) = (Place(Band.BoomBox), new Vector3(0, 0, -1.3f));
        var (audience, chair) = (stage.Plus(0, 0, 6), stage.Plus(2.3f, 0.75f, 2.7f));
        // Actors play these three people, who would otherwise be seen twice.
        film.Hides("Pt_Brancy", "Pt_Peter", "Pt_Agatha", "Invitation");
        Actor[] band =
        [
            film.Actor("Models/People/Peter", stage.Plus(-1.25f, 0, -1.75f), audience),
            film.Actor("Models/People/Brancy", stage.Plus(0, 0, -1.2f), audience),
            film.Actor("Models/People/Agatha", stage.Plus(1.25f, 0, -1.75f), audience),
        ];
        var cat = film.Actor("Models/People/AlienCat", stage.Plus(-1.1f, 0, 0.8f), audience);
        var neighbour = film.Actor("Models/People/Neighbor", door, door - Vector3.UnitZ);

        var playing = film.Shot(4.5f).From(stage.Plus(-1.5f, 1.5f, 7), stage.Plus(0.5f, 1.4f, 4.2f)).LookingAt(stage.Plus(0, 1.45f, -1))
            .Sound("event:/Errands/Party").Play(cat, "purr", loops: true);
        // Starts at 0, 0.15 and 0.3 seconds keep the three loops from moving in step.
        foreach (var (index, player) in band.Index())
            playing.At(index * 0.15f).Play(player, "happy", loops: true);

        film.Shot(3.7f).From(chair.Plus(-0.3f, 0.4f, 2.6f), chair.Plus(-0.4f, 0.25f, 1.7f)).LookingAt(chair).Say("FILM_REHEARSAL_1");
        film.Shot(4.3f).From(door + new Vector3(1.6f, 1.5f, -5), door + new Vector3(1, 1.6f, -3.4f)).LookingAt(neighbour.Up(1.5f))
            .Play(neighbour, "watching", loops: true).At(0.8f).Sound("event:/Errands/Lullaby").Say("FILM_REHEARSAL_2");
    }
}
