using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Props;
using Gloamvale.Scripting.Commands;
using Gloamvale.Scripting.Piloting;
using Gloamvale.Tests.Game.Inventory;
using Gloamvale.Tests.Game.Levels;

namespace Gloamvale.Tests.Game.World;

/// <summary>Level 1's doors and locks, as a player meets them.</summary>
public sealed class Level1LockTests
{
    private const int AllLocks = 14;

    [Fact]
    public void EveryLockOpensByKeysAndMouseStaysOpenAfterARestartAndIsLockedAgainInANewGame()
    {
        using var folder = new TempFolder();
        using (var level = new WalkedLevel(isLocked: true, folder.Path))
        {
            var (game, pilot) = (level.Game, level.Game.Pilot);
            Assert.Equal(AllLocks, Locks(game).Count(each => each.IsLocked));
            Open("Gate", "GateKey");
            Open("Front", "SilverKey");
            Open("Back");
            Open("Wicket");
            game.Inventory.Payout(ItemType.CardSilver, 1);
            Open("SculleryOuter");
            game.Play(pilot.Unlock(Lock(game, "Study"), "4173"));
            Open("Bath");
            Open("ServerRoom", "CardBlue");
            Take("GoldKey");
            game.Play(pilot.Use(((LockRandomLevers)Lock(game, "PassageToIronRoom")).Levers.Single(lever => !lever.TurnOn).Object));
            Take("CardGold");
            level.Level["Vis_GarageDoor"].Object.IsActive = false;
            Open("Garage", "ElectronicCard");
            Open("Vault");
            level.Walker.Place(new Vector3(12, 3.5f, 8));
            Open("ScaffoldBoards");
            level.Walker.Place(new Vector3(-24, -7, 36));
            Open("Culvert");
            level.Node<DoorNextLevel>("Vis_Door_Iron").Object.Require<MetalDoor>().IsLockedForStory = true;
            Open("Iron");
            Assert.DoesNotContain(Locks(game), each => each.IsLocked);
            Assert.False(game.Items.IsInInventory(ItemType.GoldKey));

            void Take(string kind)
            {
                game.Play(pilot.Use(game.Get<ItemsReferencesMediator>().FindReferenceInScene(Enum.Parse<ItemType>(kind))!.Object));
                game.Test.Run(1.2f);
            }

            void Open(string name, string? key = null)
            {
                if (key is not null)
                    Take(key);
                game.Play(pilot.Unlock(Lock(game, name)));
            }
        }

        using var again = new WalkedLevel(isLocked: true, folder.Path);
        Assert.DoesNotContain(Locks(again.Game), each => each.IsLocked);
        Assert.Null(again.Game.Get<ItemsReferencesMediator>().FindReferenceInScene(ItemType.GateKey));
        foreach (var door in again.Game.Runtime.Scenes.Active.GetAll<DoorRegular>().Where(door => door is not MetalDoor))
        {
            var frame = again.Level.Find(door.Object.Name.Replace("Vis_", "Pt_"))?.Object ?? door.Object;
            again.Walker.Place(frame.Position + frame.Forward * 0.9f);
            again.Game.Play(again.Game.Pilot.Face(door.Object));
            again.Game.Test.Press(Key.E);
            again.Game.Test.Run(0.7f);
            Assert.True(door.IsOpened, door.Object.Name);
        }

        var before = again.Game.Runtime.Scenes.Active;
        again.Game.Get<GameProgressCtrl>().StartNewGame();
        again.Game.Test.Until(() => again.Game.Runtime.Scenes.Active is { Name: Scenes.Level1 } scene && scene != before);
        Assert.Equal(AllLocks, Locks(again.Game).Count(each => each.IsLocked));
    }

    [Fact]
    public void EveryLockedRoomCanBeLeftWithoutAKey()
    {
        using var level = new WalkedLevel(isLocked: true);
        foreach (var room in new[] { "ServerRoom", "Study", "Garage", "IronRoom" })
        {
            level.Walker.Place(level.Level[$"Pt_View_{room}"].Object.Position);
            level.Game.Test.Run(0.3f);
            if (room == "ServerRoom")
                level.Use(level.Level["Pt_ServiceLiftButton_02"].Object);
            else if (room == "Study")
                level.Game.Play(level.Game.Pilot.Unlock(Lock(level.Game, "Bath")));
            else if (room == "Garage")
                level.Game.Play("use Vis_GarageLeverHandle\nwait 2.5");
            if (room != "ServerRoom")
                Assert.Null(level.Try(level.Game.Pilot.GoTo(level.Home)));
        }

        Assert.False(level.Node<Lift>("Vis_ServiceLift").IsUp);
    }

    [Fact]
    public void TheNeighborOpensTheDoorsOnHisRoundAndShutsThemBehindHim()
    {
        using var game = new TestGame();
        game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        NoStoryCommand.LeaveOutStory(game.Runtime);
        game.Test.Load(Scenes.Level1);
        var kitchen = game.Get<LevelModel>()["Vis_Door_Kitchen"].Object.Require<DoorRegular>();

        game.Test.Until(() => kitchen.IsOpened, seconds: 120);
        game.Test.Until(() => !kitchen.IsOpened, seconds: 60);
        Assert.Equal(AllLocks, Locks(game).Count(each => each.IsLocked));
    }

    [Theory]
    [InlineData("Front", -1, "LOCK_NEEDS_SILVER_KEY")]
    [InlineData("Back", -1, "LOCK_LATCHED")]
    [InlineData("Bath", 1, "LOCK_LATCHED")]
    [InlineData("PassageToIronRoom", -1, "LOCK_NEEDS_LEVERS")]
    [InlineData("PassageToIronRoom", 1, "LOCK_NEEDS_LEVERS")]
    public void ALockedDoorSaysWhyAndStopsAgentsAndSight(string name, int side, string reason)
    {
        using var level = new WalkedLevel(isLocked: true);
        var (frame, door) = (level.Level[$"Pt_Door_{name}"].Object, level.Node<DoorRegular>($"Vis_Door_{name}"));
        level.Walker.Place(frame.Position + frame.Forward * side);
        level.Game.Play(level.Game.Pilot.Face(frame.Position + Vector3.UnitY * 1.7f));
        level.Game.Test.Press(Key.E);
        level.Game.Test.Run(1.5f);

        Assert.Single(level.Game.Test.Texts(reason));
        Assert.False(door.IsOpened);
        Assert.True(door.NavMeshObstacle!.Enabled);
        Assert.False(level.Game.Runtime.Drawing.Rooms.FindPortal($"Door_{name}")!.IsOpen);
        Assert.True(level.Game.Runtime.Physics.IsWallBetween(
            frame.Position + Vector3.UnitY + frame.Forward, frame.Position + Vector3.UnitY - frame.Forward));
    }

    [Fact]
    public void ADoorThatIsPressedWildlyNeverMovesWhoStandsInItAndNeverStaysHalfOpen()
    {
        using var level = new WalkedLevel(isLocked: true);
        var (door, frame, chance) = (level.Node<DoorRegular>("Vis_Door_Kitchen"), level.Level["Pt_Door_Kitchen"].Object, new Random(3));
        var shut = door.Object.Rotation;
        for (var round = 0; round < 25; round++)
        {
            door.SetOpen();
            level.Walker.Place(frame.ToWorld(new Vector3(chance.Between(-0.25f, 0.25f), 0, chance.Between(-0.7f, 0.7f))));
            door.Close();
            level.Game.Test.Step(3);
            var feet = level.Walker.Feet;
            for (var press = chance.Next(8); press > 0; press--)
            {
                door.Interact();
                level.Game.Test.Step(chance.Next(30));
            }

            level.Game.Test.Run(0.7f);
            Assert.InRange((level.Walker.Feet - feet).Flat().Length(), 0, 0.05f);
            Assert.False(door.IsProcessOpen);
            Assert.Equal(door.IsOpened ? 90 : 0, Rotations.Between(shut, door.Object.Rotation), tolerance: 0.5);
        }
    }

    [Fact]
    public void APressOnAnOpenDoorShutsItAtOnceButNoneStopsOneThatOpens()
    {
        using var level = new WalkedLevel(isLocked: true);
        var (door, frame) = (level.Node<DoorRegular>("Vis_Door_Kitchen"), level.Level["Pt_Door_Kitchen"].Object);
        level.Walker.Place(frame.Position + frame.Forward);
        door.Interact();
        level.Game.Test.Run(0.3f);
        door.Interact();
        level.Game.Test.Run(0.3f);
        Assert.True(door.IsOpened);
        door.Interact();
        level.Game.Test.Run(0.6f);
        Assert.False(door.IsOpened);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void DoorsOfBothHandsSwingAwayFromThePlayer(int side)
    {
        using var level = new WalkedLevel(isLocked: true);
        foreach (var name in new[] { "Kitchen", "LivingRoom" })
        {
            var (door, frame) = (level.Node<DoorRegular>($"Vis_Door_{name}"), level.Level[$"Pt_Door_{name}"].Object);
            level.Walker.Place(frame.Position + frame.Forward * side);
            level.Game.Test.Step(2);
            door.Interact();
            level.Game.Test.Run(0.6f);
            Assert.InRange(frame.ToLocal(door.Object.Require<Collider>().Bounds.Center).Z * side, -0.7f, -0.5f);
        }
    }

    [Fact]
    public void OpeningTheFieldForGoodDuringItsPauseLastsAndAPauseAloneEnds()
    {
        using var level = new WalkedLevel(isLocked: true);
        var (field, button) = (Lock(level.Game, "Garage"), level.Node<InteractableFlow>("Pt_ElectricFieldButton"));
        var barrier = ((Component)field.LockTarget!).Object;
        button.Interact();
        Assert.False(barrier.IsActive);
        level.Game.Test.Run(15.5f);
        Assert.True(barrier.IsActive);

        button.Interact();
        level.Game.Inventory.Payout(ItemType.ElectronicCard, 2);
        field.Interact();
        field.Interact();
        level.Game.Test.Run(16);
        Assert.False(barrier.IsActive);
        Assert.Equal(1, level.Game.Inventory.GetInventoryItemsCount(ItemType.ElectronicCard));
    }

    [Fact]
    public void AListenerThatThrowsKeepsNoDoorShut()
    {
        using var level = new WalkedLevel(isLocked: true);
        var (game, front) = (level.Game, Lock(level.Game, "Front"));
        front.OnInteracted += Fail;
        front.OnLockOpen += Fail;
        game.Inventory.Payout(ItemType.SilverKey, 1);
        level.Walker.Place(level.Level["Pt_Door_Front"].Object.Position + front.Object.Forward);
        game.Play(game.Pilot.Face(front.Object));

        game.Test.Press(Key.E);
        game.Test.Run(1.2f);

        Assert.True(level.Node<DoorRegular>("Vis_Door_Front").IsOpened);
        Assert.True(game.Get<LockDataHolder>().IsUnlocked(front.Uid));
        Assert.Equal(2, game.Test.TakeExceptions().Count);

        static void Fail() => throw new InvalidOperationException("A quest is broken.");
    }

    [Fact]
    public void AWrongCodesTimerDoesNotWipeWhatIsTypedAfterTheKeypadWasOpenedAgain()
    {
        using var level = new WalkedLevel(isLocked: true);
        var (test, keypad) = (level.Game.Test, (LockCode)Lock(level.Game, "Study"));
        keypad.Interact();
        level.Game.Play(level.Game.Pilot.TypeCode("1739"));
        Assert.Contains("WRONG", test.Texts());
        test.Press(Key.Escape);
        keypad.Interact();
        test.Run(0.5f);
        test.Click("Digit4");
        test.Press(Key.Digit1);
        test.Run(2.5f);
        Assert.Equal([4, 1], keypad.EnteredCode);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ACodeTurnsTheDoorThatItFindsButNotOneThatAQuestOpens(bool isOpen)
    {
        using var level = new WalkedLevel(isLocked: true);
        var (door, keypad) = (level.Node<DoorRegular>("Vis_Door_Study"), (LockCode)Lock(level.Game, "Study"));
        if (isOpen)
        {
            door.SetOpen();
            keypad.EnteredCode.AddRange(keypad.Code);
            keypad.EnterCode();
        }
        else
        {
            door.ForceUnlockAndOpen();
        }

        level.Game.Test.Run(2);
        Assert.Equal(!isOpen, door.IsOpened);
    }

    private static List<LockBase> Locks(TestGame game) => game.Runtime.Scenes.Active.Root.GetAllInChildren<LockBase>(includeInactive: true);

    private static LockBase Lock(TestGame game, string name) => Locks(game).Single(each => each.Object.Name == $"Pt_Lock_{name}");
}
