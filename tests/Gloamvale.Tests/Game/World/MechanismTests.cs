/*
 * Plays the doors, locks, valves, water and smoke of the scene "Gallery/World" in a running game.
 * The constructor starts a game and a walking player for each test case, and Dispose ends it, so
 * no case sees what another has opened or saved. A test finds its piece by the name of the bay it
 * stands in, acts on it, lets game time pass with Run and then looks at the state. The times are
 * part of the checks, since each is chosen to fall before or after something has happened.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Effects;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Props;
using Gloamvale.Scripting.Piloting;
using Gloamvale.Tests.Game.Inventory;
using Gloamvale.Tests.Game.Player;

namespace Gloamvale.Tests.Game.World;

/// <summary>Mechanisms that only the later levels have, tried out in the gallery.</summary>
public sealed class MechanismTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly Scene _scene;
    private readonly Walker _walker;

    public MechanismTests()
    {
        // The tutorial is switched off before the scene loads, so that the scene already starts
        // without it.
        _game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        _scene = _game.Test.Load("Gallery/World");
        _walker = new Walker(_game);
        _game.Test.Run(1);
    }

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("DoorAutomatic")]
    [InlineData("DoorAutomaticVertical")]
    public void AnAutomaticDoorLetsThePlayerThroughAndShutsBehindHim(string name)
    {
        var door = In<DoorBase>(name);
        _walker.Place(Bay(name).Position - Vector3.UnitZ * 1.5f);
        _game.Test.Run(1.6f);
        Assert.True(door.IsOpened);
        // The door is open by now, so 1.5 seconds of W carry him through, and the next 1.6 give it
        // time to shut.
        _walker.Walk(1.5f, Key.W);
        _game.Test.Run(1.6f);
        Assert.True(_walker.Feet.Z > 2, $"He stands at {_walker.Feet}. Shown: {_game.ShownWindows()}");
        Assert.False(door.IsOpened);
    }

    [Theory]
    [InlineData("DoorRegular")]
    [InlineData("DoorGate")]
    [InlineData("DoorAutomatic")]
    public void ADoorShutsBehindAnEnemyWhoVanishesInIt(string name)
    {
        // The enemy is put together by hand, with a layer, a collider, a kinematic body and the
        // IEnemy component, and stands one unit before the door.
        var (door, enemy) = (In<DoorBase>(name), _scene.Add("Enemy", Bay(name).Position - Vector3.UnitZ));
        enemy.Layer = Layers.Enemy;
        enemy.Add(new CapsuleCollider { Center = Vector3.UnitY });
        enemy.Add(new Body { IsKinematic = true });
        enemy.Add<Visitor>();
        _game.Test.Run(1.6f);
        Assert.True(door.IsOpened);

        // Switched off where he stands, he never walks out of the door's reach, so the door has to
        // notice by itself that he is gone.
        enemy.IsActive = false;
        _game.Test.Run(1.6f);
        Assert.False(door.IsOpened);
    }

    [Theory]
    [InlineData("MetalDoor")]
    [InlineData("DoorWithAnimation")]
    public void ADoorWithAMechanismTellsOnceThatItIsOpen(string name)
    {
        var (door, openings) = (In<DoorBase>(name), 0);
        door.DoorOpen += () => openings++;
        door.Interact();
        _game.Test.Run(3);
        // Three seconds cover the whole movement. A door that told it both at the start and at the
        // end would count 2.
        Assert.Equal(1, openings);
    }

    [Theory]
    [InlineData("SpawnableLock")]
    [InlineData("SetDoorLockedStateNode")]
    public void ADoorThatIsLockedLaterStaysShut(string name)
    {
        var door = In<DoorBase>(name);
        // The flow in the same bay does the locking, so it has to come before the door is tried.
        In<InteractableFlow>(name).Interact();
        door.Interact();
        _game.Test.Run(2);
        Assert.False(door.IsOpened);
    }

    [Fact]
    public void AGraphOpensOneLidAndAnotherFollowsIt()
    {
        var flows = Bay("FlowNodes").GetAllInChildren<InteractableFlow>();
        // The order of the children counts: the third flow sets the graph going, and the first two
        // are the lids that are compared.
        flows[2].Interact();
        _game.Test.Run(1);
        Assert.All(flows[..2], lid => Assert.Equal(InteractableFlowStateNames.Opened, lid.State));
        Assert.Equal(flows[0].Object.LocalRotation.X, flows[1].Object.LocalRotation.X, 0.001f);
    }

    [Fact]
    public void OneValveServesBothPanelsAndEachGateStopsExactly()
    {
        var (water, gate) = _game.Get<WaterValveRefs>();
        var heights = Bay("DoorVertical").GetAllInChildren<SaveComponentBase>().ConvertAll(part => part.Object);
        // Only one valve is handed out. It leaves the inventory at the water panel, is used again
        // after the water has had its 4.5 seconds, and only then is the gate panel tried.
        _game.Inventory.Payout(ItemType.WaterValve, 1);
        water.Interact();
        water.Interact();
        var valve = water.Object.GetInChildren<ValveInteract>()!;
        valve.Interact();
        Assert.False(_game.Items.IsInInventory(ItemType.WaterValve));

        _game.Test.Run(4.5f);
        valve.Interact();
        _game.Test.Run(1);
        gate.Interact();
        _game.Test.Run(4.5f);
        // The heights are rounded to three decimals, so a gate that overshoots by even a hundredth
        // fails.
        Assert.Equal([-1f, 3f], heights.Select(part => MathF.Round(part.Position.Y, 3)));
        Assert.All(_game.Get<SaveComponentDataHolder>().Load(DifficultyMode.Normal).locks!, saved => Assert.False(saved.isLocked));
    }

    [Fact]
    public void WaterThatIsSwitchedOnAgainAtOnceIsNotHidden()
    {
        var flow = In<WaterFlowRendererController>("WaterFlow");
        flow.SetOffFlow();
        _game.Test.Run(0.5f);
        flow.SetLowFlow();
        // Two seconds are enough for a hiding that was put off by SetOffFlow to strike, if
        // SetLowFlow had not called it off.
        _game.Test.Run(2);
        Assert.True(Bay("WaterFlow").Find("Fall")!.Require<MeshRenderer>().Enabled);
    }

    [Theory]
    [InlineData(4, false)]
    [InlineData(5.5f, true)]
    public void SmokeEndsTheAttemptAfterFiveSeconds(float seconds, bool isOver)
    {
        _walker.Place(Bay("ToxicSmoke").Position);
        _game.Test.Run(seconds);
        // He leaves the smoke before the check. In the first case 4 + 1.5 seconds make 5.5, more
        // than the limit, so the case also proves that time outside doesn't count.
        _walker.Place(Bay("ToxicSmoke").Position - Vector3.UnitZ * 6);
        _game.Test.Run(1.5f);
        Assert.Equal(isOver, _walker.State.HasState(PlayerState.IsControlDisabled));
    }

    [Theory]
    [InlineData(3)]
    [InlineData(5.5f)]
    public void WhoIsCaughtInTheSmokeAndPaysHasHisWholeBreathAgain(float seconds)
    {
        // One case is caught before the five seconds are over and the other after them, and both
        // must go on alike.
        _walker.Place(Bay("ToxicSmoke").Position);
        _game.Test.Run(seconds);
        _game.Get<RebornHandler>().RebornStart();
        _game.Test.Run(8);
        Assert.False(_game.Windows().IsOpen(WindowType.ScreenBlocker));

        _game.Get<RebornHandler>().Reborn();
        // Four seconds after Reborn he is still free. Had the 3 seconds from before been kept, he
        // would stand at 7 and be over the limit. Two more make 6, and the blocker opens.
        _game.Test.Run(4);
        Assert.False(_walker.State.HasState(PlayerState.IsControlDisabled));
        _game.Test.Run(2);
        Assert.True(_game.Windows().IsOpen(WindowType.ScreenBlocker));
    }

    [Fact]
    public void AFlowWithACodeOpensOnlyForTheRightOne()
    {
        // Single throws unless exactly one flow in the bay starts locked, so a second locked one
        // there breaks this test.
        var safe = Bay("InteractableFlow").GetAllInChildren<InteractableFlow>().Single(flow => flow.State == "Locked");
        safe.Interact();
        _game.Play(_game.Pilot.TypeCode("12"));
        Assert.Equal("Locked", safe.State);
        // The safe isn't touched again, so the right code has to be accepted straight after the
        // wrong one.
        _game.Play(_game.Pilot.TypeCode("123"));
        _game.Test.Run(1);
        Assert.Equal("Opened", safe.State);
    }

    [Fact]
    public void ALockThatWasRestoredBeforeItKnewItsDoorUnlocksItWhenTheyAreLinked()
    {
        // The order is the point here: the record is saved first, the padlock with the same Uid is
        // injected next, and it learns of its door only at Link.
        _game.Get<LockDataHolder>().SaveLock("spawned", isUnlocked: true);
        var (door, padlock) = (In<DoorBase>("DoorSecretBasement"), _scene.Add("Padlock").Add(new LockKey { Uid = "spawned" }));
        _scene.Container.Inject(padlock);
        padlock.Link(door);
        Assert.Null(door.Lock);
    }

    private SceneObject Bay(string name) => _scene.Root.Find(name)!;

    /// <summary>
    /// Takes the first T below the bay, so a bay with several of them needs GetAllInChildren
    /// instead.
    /// </summary>
    private T In<T>(string bay) where T : class => Bay(bay).GetInChildren<T>()!;

    private sealed class Visitor : Component, IEnemy;
}
