/*
 * Runs quest nodes in small scripted graphs on a staged level and judges them by the words the
 * flow writes down. A test hands Stage a script, and often a scene to build. Note steps record a
 * word or value as the flow passes them, and TakeNotes gives what was recorded since its last
 * call, joined by spaces, so the order of the words proves the order of the steps. Between checks
 * the tests move the walker, press keys or let game time run. The seeker test needs no quest and
 * works on a bare TestRuntime.
 */
using Gloamvale.Engine.Behaviour;
using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Navigation;
using Gloamvale.Engine.Timelines;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Quests.Nodes.Tasks;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Blocker;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Glass;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Triggers;
using static Gloamvale.Game.Quests.Writing.QuestScript;

namespace Gloamvale.Tests.Game.Quests;

/// <summary>The nodes that no quest of the story uses, and that its runs therefore never reach.</summary>
public sealed class NodeTests
{
    [Fact]
    public void AnItemIsFoundInTheSceneForAsLongAsItIsOut()
    {
        using var stage = new Stage(
            (at, quest) =>
            {
                // The same result is asked three times in one flow, so the scene must be searched
                // anew each time: nothing before the shovel is made, the shovel under the Shelf
                // after it, nothing again once it is destroyed.
                var found = new FindBackpackItemInSceneNode { ItemType = ItemType.Shovel }.Result;
                var made = new CreateBackpackItemInWorldNode { ItemType = ItemType.Shovel, Root = Named("Shelf") };
                quest.OnLoad(
                    at.Note(found.Ask(thing => thing is null)), made,
                    at.Note(found.Ask(thing => thing?.Parent?.Name)),
                    new DestroyItem { Item = new GetItemByType { ItemType = ItemType.Shovel }.Result.As<Item>() },
                    at.Note(found.Ask(thing => thing is null)));
            },
            scene => scene.Add("Shelf", new Vector3(3, 1, 0)));

        stage.Test.Run(1);
        Assert.Equal("True Shelf True", stage.TakeNotes());
    }

    [Fact]
    public void ASpawnedViewBecomesAnItemThatIsTakenAndPutAway()
    {
        using var stage = new Stage((at, quest) =>
        {
            // The uid in the additional data is what ties the spawned view to the lookup by uid in
            // the next line, so both must name "shed".
            var pop = new PopViewNode { ViewName = "Shovel", Position = Vector3.One, AdditionalData = """{ "uid": "shed" }""" };
            var item = new GetItemByUidNode { ItemType = ItemType.Shovel, Uid = "shed" }.Result;
            // This is a step as well as a source of values. It has to stand in the flow after the
            // view has become an item and before the steps that read its Result.
            var find = new FindBackpackItemNode { Item = item.As<Item>() };
            var held = Service<PlayerInteractSystem>().Ask(hands => hands.ItemInHands is not null);
            // The value is read twice, a second after each change: True with the shovel in hand,
            // False once it is hidden. Hiding only empties the hands, so the shovel is still owned
            // and the belt still has room.
            quest.OnLoad(
                pop, new InitAsBackpackItem { View = pop.Result.As<View>() }, find,
                new SetAvailableToTakeNode { BackpackItem = find.Result },
                new PlaceWorldItemInHandsNode { WorldItem = find.Result.Ask(view => view.WorldItem) }, Wait(1), at.Note(held),
                new HideItemInHandsNode(), Wait(1), at.Note(held), at.Note(Owns(ItemType.Shovel)),
                at.Note(new HasInventorySpaceNode { InventoryType = InventoryType.Belt }.Result));
        });

        stage.Test.Run(3);
        Assert.Equal("True False True True", stage.TakeNotes());
    }

    [Fact]
    public void CheckpointsCountOnlyInTheirOrder()
    {
        // The scene callback fills this list and the script callback hands it to the node, so both
        // must use the same instance.
        List<CollisionProvider> zones = [];
        using var stage = new Stage(
            (at, quest) =>
            {
                var course = new CheckpointListNode { Checkpoints = zones };
                quest.OnLoad(course, at.Note(course.Current.Ask(next => next?.Object.Name ?? "end")));
            },
            scene => zones.AddRange(Enumerable.Range(1, 2).Select(number =>
            {
                var zone = AddZone(scene, $"Zone{number}", 10 * number);
                // Nothing in the test switches the zones on again, so the notes below come only if
                // the course does that itself.
                zone.IsActive = false;
                return zone.Add<CollisionProvider>();
            })));

        // Zone2 at 20 is too early and counts for nothing. Zone1 at 10 moves the course on to
        // Zone2, and a second visit there adds nothing. Only then does 20 count, and with no
        // checkpoint left Current is null, which is noted as "end".
        foreach (var (x, notes) in new[] { (20, ""), (10, "Zone2"), (0, ""), (10, ""), (20, "end") })
        {
            stage.Walker.Place(new Vector3(x, 0, 0));
            stage.Test.Run(0.5f);
            Assert.Equal(notes, stage.TakeNotes());
        }
    }

    [Fact]
    public void AZoneReportsWhoEntersAndLeaves()
    {
        using var stage = new Stage(
            (at, quest) =>
            {
                var zone = new ObjectTriggerNode { CollisionProvider = Named<CollisionProvider>("Zone") };
                var isInside = new IsObjectInTriggerNode { Trigger = Named("Zone"), ObjectName = "Player" }.Result;
                quest.OnLoad(From(zone.OnColliderEnter), at.Note(zone.Other.Ask(thing => thing.Name)), at.Note(isInside));
                // The count is read when the exit is reported. The expected 0 means that whoever
                // leaves is off the list before the output fires.
                quest.OnLoad(From(zone.OnColliderExit), at.Note(zone.CurrentColliders.Ask(things => things.Count)));
                quest.OnLoad(new TriggerEnterNode { Trigger = Named<ITriggerEnter>("Zone") }, at.Note("in"));
                quest.OnLoad(new TriggerExitNode { Trigger = Named<ITriggerExit>("Gate") }, at.Note("out"));
            },
            scene =>
            {
                // Two components share the Zone object, so a single entry must reach both the
                // collision node and the trigger node.
                AddZone(scene, "Zone", 10).Add<CollisionProvider>().Object.Add<TriggerEnter>();
                AddZone(scene, "Gate", 20).Add<TriggerExit>();
            });

        // The Gate's "out" is expected while the player stands at 20, inside its box: TriggerExit
        // reports an arrival at the gate, not a departure from it.
        foreach (var (x, notes) in new[] { (10, "Player True in"), (0, "0"), (20, "out") })
        {
            stage.Walker.Place(new Vector3(x, 0, 0));
            stage.Test.Run(0.5f);
            Assert.Equal(notes, stage.TakeNotes());
        }
    }

    [Fact]
    public void ALockAndAPaneAreHeardAndADoorIsThrownOpen()
    {
        using var stage = new Stage(
            (at, quest) =>
            {
                var keypad = new OnLockOpenedNode { Lock = Named<LockBase>("Keypad") };
                var isOpen = new IsDoorOpenedNode { InputTarget = Named("Door") }.Result;
                quest.OnLoad(From(keypad.StartLocked), at.Note(new GetLockCodeNode { CodeLock = Named<LockCode>("Keypad") }.Result));
                // The same value is noted on both sides of the opening step, giving False and then
                // True, so it must be read from the door at that moment.
                quest.OnLoad(
                    From(keypad.Unlocked), at.Note(isOpen), new SetOpenDoorNode { Target = Named<DoorBase>("Door") }, at.Note(isOpen));
                quest.Whenever(new IsGlassBrokenConditionNode { Target = Named<BrokenGlass>("Pane") }, at.Note("crash"));
            },
            scene =>
            {
                scene.Container.Install(new LevelSpawnerInstaller(new NpcLevelSpawnData([], [])));
                scene.Add("Door", new Vector3(5, 0, 0)).Add<DoorRegular>();
                scene.Add("Keypad").Add(new LockCode("4173") { MinOpenAngle = 0 });
                scene.Add("Pane").Add(new BrokenGlass(scene.Add("Noise")));
            });
        var scene = stage.Game.Runtime.Scenes.Active;

        // The lock and the pane are worked directly, not through the quest, so the nodes have to
        // hear of it from the components. The time between the two calls lets the lock's branch
        // finish, which keeps "crash" last.
        scene.Find("Keypad")!.Require<LockCode>().Open();
        stage.Test.Run(2);
        scene.Find("Pane")!.Require<BrokenGlass>().Break();

        Assert.Equal("4173 False True crash", stage.TakeNotes());
    }

    [Fact]
    public void SplitBranchesMeetAgainWhenTheSlowestHasArrived()
    {
        using var stage = new Stage((at, quest) =>
        {
            var (split, join) = (new SplitQuest(2), new WaitAll(2));
            quest.OnLoad(split);
            // This branch reaches the join only once the flag is set, while the other arrives at
            // once. If the join let the first arrival through, the last note would come too soon
            // and spoil the check for "early".
            quest.OnLoad(From(split.Out(0)), Until(Flag("late")), Step.Through(join.In(0)));
            quest.OnLoad(From(split.Out(1)), at.Note("early"), Step.Through(join.In(1)));
            var status = new QuestStatusNode();
            // The final note is reached only if three things hold: the property equals true, it
            // can be removed, and the quest, which has no tasks, leaves the status node by its
            // Completed output. The note is "False" because the property is gone by then.
            quest.OnLoad(
                From(join.Out), new IfEqualsNode { Bool1 = new GetPropertyNode<bool> { PropertyName = "late" }.Result, Bool2 = true },
                new RemovePropertyNode { PropertyName = "late" }, Step.Through(status.In, status.When(QuestStatus.Completed)),
                at.Note(IsSet("late")));
        });

        Assert.Equal("early", stage.TakeNotes());
        stage.Set("late");
        Assert.Equal("False", stage.TakeNotes());
    }

    [Fact]
    public void OnlyTheFirstOutcomeOfAPuzzleIsReported()
    {
        using var stage = new Stage((at, quest) =>
        {
            var start = new StartMinigameNode(WindowType.MiniGameWiresAgatha);
            var outcome = new MinigameStatusProviderNode { MinigameDataProvider = start.GameData };
            quest.OnLoad(start, outcome, at.Note("won"));
            // Closing the window notes "left", and then the branch itself reports a win on the
            // same game data. "won" must not follow, since an outcome has been given already.
            quest.OnLoad(From(outcome.OnMinigameClosed), at.Note("left"), Light.Action(
                (IMinigameDataProvider game) => game.OnComplete?.Invoke(), start.GameData));
        });

        // The window needs time to open before Escape can close it.
        stage.Test.Run(1);
        stage.Test.Press(Key.Escape);
        stage.Test.Run(1);
        Assert.Equal("left", stage.TakeNotes());
    }

    [Fact]
    public void ACutSceneAndAFadeHoldTheFlowAndThenTheLevelIsLeft()
    {
        // The cut scene is a template with a timeline of one second, registered before the level
        // loads so that the node can find it by name.
        using var stage = new Stage(
            (at, quest) => quest.OnLoad(
                new PlayCutSceneNode { CutSceneTemplate = "Short" }, at.Note("cut"), new StopPlayerNode(),
                new OpenScreenBlockerNode { Type = ScreenBlocker.Type.FadeIn }, at.Note("dark"),
                new SetPlayerAvailableLevels { LevelCount = 3 }, new SetPlayerAvailableLevels { LevelCount = 2 },
                new LoadSceneNode { SceneName = LoadSceneNode.Name.Level2, SpawnPoint = PlayerSpawnPointType.Portal }),
            before: game => game.Runtime.Content.AddTemplate("Short", root => root.Add(new CutScene(root.Add(new Timeline(1))))));

        Assert.Empty(stage.TakeNotes());
        // Two seconds outlast the cut scene but not the fade after it, so "cut" is noted and the
        // player is stopped while "dark" is still to come.
        stage.Test.Run(2);
        Assert.Equal(("cut", true), (stage.TakeNotes(), stage.Walker.State.HasState(PlayerState.IsControlDisabled)));
        stage.Test.Until(() => stage.Game.Runtime.Scenes.Active.Name != Scenes.Level1);

        var player = stage.Game.Get<PlayerDataHolder>().Data;
        Assert.Equal("dark", stage.TakeNotes());
        // The script sets three levels and then two. The result stays 3, because a lower count
        // takes no level away.
        Assert.Equal((3, PlayerSpawnPointType.Portal), (player.availableLevelsCount, player.rememberedSpawnPoint));
    }

    [Fact]
    public void TheRaycasterTellsWhatHeLooksAtAndWhenHeLooksAway()
    {
        using var stage = new Stage(
            (at, quest) =>
            {
                var eyes = new PlayerRaycasterNode();
                quest.OnLoad(eyes, at.Note(eyes.FoundTarget.Ask(thing => thing?.Name)));
                // Stopping the node after the first loss is why the last turn back to the door
                // notes nothing.
                quest.OnLoad(From(eyes.OnTargetLost), at.Note("lost"), Step.Through(eyes.Stop));
            },
            scene => scene.Add("Door", new Vector3(0, 1, 11.5f)).Add(new BoxCollider { Size = new Vector3(1, 2, 0.1f) })
                .Object.Add<DoorRegular>());

        // The door stands 1.5 ahead of the player when he faces yaw 0, and behind him at 180.
        foreach (var (yaw, notes) in new[] { (0, "Door"), (180, "lost"), (0, "") })
        {
            stage.Walker.Place(new Vector3(0, 0, 10), yaw);
            stage.Test.Run(0.5f);
            Assert.Equal(notes, stage.TakeNotes());
        }
    }

    /// <summary>
    /// The floor is at height 0. A target 5 above it is still within reach and one 9 above it is
    /// not, so the limit lies somewhere between them.
    /// </summary>
    [Theory]
    [InlineData(5, true)]
    [InlineData(9, false)]
    public void ASeekerGoesBelowATargetThatHangsWithinReachOfTheFloor(float height, bool arrives)
    {
        using var test = new TestRuntime();
        // The box is one unit thick and centred half a unit below zero, which puts its walkable
        // top at height 0.
        test.Runtime.Navigation.Mesh = NavMesh.Bake([new NavBox(new(-Vector3.UnitY / 2, new Vector3(30, 1, 30), Quaternion.Identity))]);
        var (target, seeker) = (test.Runtime.CreateObject("Target", new Vector3(6, height, 0)), test.Runtime.CreateObject("Seeker"));
        seeker.Add<NavAgent>();
        bool? result = null;
        var owner = seeker.Add(new GraphOwner(new BehaviourTree("Test", _ => new ImprovedSeek { Target = target })));
        // The listener must be in place before time runs, or the outcome could be missed. The
        // result stays null until the tree stops, with success or without.
        owner.Graph.Stopped += success => result = success;

        test.Until(() => result is not null);

        // Reaching the target means standing within one unit of its x of 6. When the seek fails,
        // the seeker must not have come that far either.
        Assert.Equal((arrives, arrives), (result, seeker.Position.X > 5));
    }

    /// <summary>The branch goes on from this output, not from the load.</summary>
    private static Step From(FlowOutput output) => new(load =>
    {
        // The incoming port serves only to find the graph. A node can be the start of several
        // branches, as the zone is for entering and leaving, and must be added only once.
        if (!load.Out.Node.Graph.Nodes.Contains(output.Node))
            load.Out.Node.Graph.Add(output.Node);
        return output;
    });

    /// <summary>
    /// The box reaches one unit to either side of x and from 0.25 to 1.75 in height. Zones placed
    /// 10 apart therefore never overlap. The object is returned so that callers can add the
    /// component under test.
    /// </summary>
    private static SceneObject AddZone(Scene scene, string name, float x) =>
        scene.Add(name, new Vector3(x, 1, 0)).Add(new BoxCollider { Size = new Vector3(2, 1.5f, 2), IsTrigger = true }).Object;
}
