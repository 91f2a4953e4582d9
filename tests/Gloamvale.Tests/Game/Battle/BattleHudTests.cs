using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Battle;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Ui.Battle;

namespace Gloamvale.Tests.Game.Battle;

public sealed class BattleHudTests
{
    private const string Advice = "PvP/THROW_IT";

    [Theory]
    [InlineData(500, 300, 1, 500, 300)]
    [InlineData(1990, 540, 1, 1860, 540)]
    [InlineData(960, 540, -1, 960, 1020)] // Straight behind the camera.
    [InlineData(960, 0, -1, 960, 1020)]
    [InlineData(960, 900, -1, 960, 1020)] // Behind, and higher up.
    public void AMarkerSticksToTheEdgeTowardsWhatIsElsewhere(float x, float y, float z, float expectedX, float expectedY) =>
        Assert.Equal(new Vector2(expectedX, expectedY), PvPScreenMarker.Place(new Vector3(x, y, z), new Vector2(1920, 1080), 60));

    [Fact]
    public void AMatchCanBePlayedByKeysAndRead()
    {
        using var battle = new TestBattle();
        var me = battle.Net.Test(1);
        battle.Net.Until(() => battle.Match(1).State == MatchState.Countdown);
        battle.Net.Step(2);
        Assert.Contains("5", me.Texts());
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        battle.Net.Run(1.2f);
        Assert.Contains("4:59", me.Texts());

        Press(battle, Key.Digit2);
        battle.Net.Run(0.6f);
        Assert.Equal(PvPItemId.AppleGun, battle.Player(1, seenBy: 1).Held);
        Press(battle, Key.MouseLeft);
        battle.Net.Run(0.2f);
        Assert.Equal(9, battle.Player(1, seenBy: 1).Inventory.Apples);
        Assert.Contains("9", me.Texts());

        battle.Player(1, seenBy: 0).TryHitOnHost(0, PvPWeaponId.CryoBlaster);
        battle.Match(0).CaptureOnHost(PvPBase.A);
        battle.Net.Run(0.2f);
        Assert.Contains(me.Text("PvP/FROZEN"), me.Texts());
        Assert.Contains(me.Text("PvP/EV_ENEMY_CAPTURED"), me.Texts());

        battle.Match(0).ForfeitOnHost(PvPBase.B);
        battle.Net.Run(0.2f);
        Assert.Contains(me.Texts(), text => text == $"{me.Text("PvP/YOU_LOSE")}\nOpponent left\nYOU 0 : 1 THEM");
    }

    [Theory]
    [InlineData(PvPModeId.CaptureConsole, "PvP/TASK_FETCH", "PvP/TASK_FETCH")]
    [InlineData(PvPModeId.TeamFight, "PvP/TASK_FIGHT", "PvP/TASK_FIGHT")]
    [InlineData(PvPModeId.Siege, "PvP/SIEGE_DEFEND", "PvP/SIEGE_ATTACK")]
    public void BeforeItBeginsEverybodyReadsWhatToDoAndHowTheOthersCallHim(PvPModeId mode, string red, string blue)
    {
        using var battle = new TestBattle(settings: new(1, mode, PvPMapId.City));
        battle.Net.Until(() => battle.Match(1).State == MatchState.Countdown);
        battle.Net.Step(2);
        AssertReads(0, red);
        AssertReads(1, blue);

        void AssertReads(int player, string task)
        {
            var test = battle.Net.Test(player);
            Assert.Contains($"{test.Text(task)}\n{test.Text("PvP/YOU_ARE", $"Player {player}")}", test.Texts());
        }
    }

    /// <summary>Only where apples are stolen does the task change during the match.</summary>
    [Theory]
    [InlineData(PvPModeId.CaptureConsole, "PvP/TASK_FETCH", true)]
    [InlineData(PvPModeId.TeamFight, "PvP/TASK_FIGHT", false)]
    public void ATaskThatNeverChangesGoesOnceItWasRead(PvPModeId mode, string task, bool stays)
    {
        using var battle = new TestBattle(settings: new(1, mode, PvPMapId.City));
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        battle.Net.Run(5);
        Assert.Single(battle.Net.Test(1).Texts(task));
        battle.Net.Run(5);
        Assert.Equal(stays, battle.Net.Test(1).Texts(task) is not []);
    }

    [Fact]
    public void APointIsSeenToArriveBeforeItIsCounted()
    {
        using var battle = new TestBattle(settings: new(1, PvPModeId.Siege, PvPMapId.City));
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        battle.Net.Run(1);
        Assert.Equal((false, "0"), Board());
        battle.Match(0).CaptureOnHost(PvPBase.B);
        battle.Net.Run(0.3f);
        Assert.Equal((true, "0"), Board());
        battle.Net.Run(0.5f);
        Assert.Equal((false, "1"), Board());

        // The guards' side has a shield in place of a score, so there is only one.
        (bool IsUnderWay, string Score) Board()
        {
            var board = battle.Net[0].Scenes.Active.Root.GetAllInChildren<PvPScoreBoard>().Single();
            var score = Assert.Single(board.Object.GetAllInChildren<Label>(), label =>
                label.Object is { Name: "Score", IsActiveInHierarchy: true });
            return (board.Object.Find("Flying")!.IsActive, score.Text);
        }
    }

    /// <summary>The host sets the goal. A guest's game must not draw an apple for each of thousands of points.</summary>
    [Theory]
    [InlineData(PvPModeId.Siege)]
    [InlineData(PvPModeId.TeamFight)]
    public void AGoalOfManyPointsIsANumber(PvPModeId mode)
    {
        using var battle = new TestBattle(settings: new(1, mode, PvPMapId.City), joins: false);
        var record = battle.Get<PvPConfigSource>(0).LoadDefault();
        (record.pvp_siege_captures_by_team_size, record.pvp_tf_score_to_win) = ([5000], 5000);
        battle.Get<PvPConfigSource>(0).Set(record);
        battle.Join(0);
        battle.Join(1);
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        battle.Net.Run(0.2f);

        Assert.Contains("0/5000", battle.Net.Test(1).Texts());
        Assert.InRange(battle.Net[1].Scenes.Active.Root.GetAllInChildren<PvPScoreBoard>()
            .Single().Object.GetAllInChildren<Image>(includeInactive: true).Count, 1, 50);
    }

    [Fact]
    public void WhoComesBackAfterAPointReadsTheScoreInItsUsualSize()
    {
        using var battle = new TestBattle(settings: new(1, PvPModeId.Siege, PvPMapId.City));
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        battle.Match(0).CaptureOnHost(PvPBase.B);
        battle.Net.Run(0.8f);
        Assert.InRange(ScaleOfScore(), 1.2f, 2);

        battle.Network(1).ShutDown();
        battle.Net.Until(() => battle.Network(0).Clients.Count == 1);
        Assert.True(battle.Net.Test(1).Await(battle.Session(1).JoinAsync("ABC123")));
        battle.Net.Until(() => battle.Network(1).IsConnected);
        battle.Net.Run(0.2f);
        Assert.Equal(1, ScaleOfScore());

        float ScaleOfScore()
        {
            var board = battle.Net[1].Scenes.Active.Root.GetAllInChildren<PvPScoreBoard>().Single();
            return Assert.Single(board.Object.GetAllInChildren<Label>(), label =>
                label.Object is { Name: "Score", IsActiveInHierarchy: true }).Object.LocalScale.X;
        }
    }

    [Fact]
    public void WhoHasFriendsReadsHowToTellThemFromEnemies()
    {
        using var battle = new TestBattle(settings: new(2, PvPModeId.TeamFight, PvPMapId.City));
        Assert.True(battle.Session(0).StartBattle());
        battle.Net.Until(() => battle.Match(1).State == MatchState.Countdown);
        battle.Net.Step(2);
        AssertReads(0, "PvP/RED_NAMES_ARE_FRIENDS");
        AssertReads(1, "PvP/BLUE_NAMES_ARE_FRIENDS");

        void AssertReads(int player, string friends)
        {
            var test = battle.Net.Test(player);
            var expected = $"\n{test.Text("PvP/YOU_ARE", $"Player {player}")}\n{test.Text(friends)}";
            Assert.Contains(test.Texts(), text => text.EndsWith(expected));
        }
    }

    [Fact]
    public void PlayersTalkInPhrasesAndOnlyToThoseWhoWantToHear()
    {
        using var battle = new TestBattle();
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        var held = battle.Player(1, seenBy: 1).Held;
        Say(Key.Digit5);
        Assert.True(Hears(0, "PvP/QC_HI") && Hears(1, "PvP/QC_HI"));
        Assert.Equal(held, battle.Player(1, seenBy: 1).Held);

        battle.Net.Run(2);
        Press(battle, Key.T);
        Press(battle, Key.Escape);
        battle.Net.Run(0.2f);
        Assert.DoesNotContain(battle.Net.Test(1).Text("PvP/QC_OOPS"), battle.Net.Test(1).Texts());
        Assert.DoesNotContain(battle.Net.Test(1).Text("PvP/LEAVE"), battle.Net.Test(1).Texts());

        battle.Get<StoredSettings>(0).SetInt(PvPQuickChatHud.MutedKey, 1);
        battle.Net.Run(2);
        Say(Key.PadRightShoulder, opens: Key.PadBack);
        Assert.Equal((false, true), (Hears(0, "PvP/QC_OOPS"), Hears(1, "PvP/QC_OOPS")));

        bool Hears(int player, string term) =>
            battle.Net.Test(player).Texts().Exists(text => text.EndsWith($": {battle.Net.Test(player).Text(term)}"));

        void Say(Key phrase, Key opens = Key.T)
        {
            Press(battle, opens);
            battle.Net.Run(0.5f);
            Press(battle, phrase);
            battle.Net.Run(0.3f);
        }
    }

    [Theory]
    [InlineData(Key.Escape)]
    [InlineData(Key.PadStart)]
    public void TheBackKeyClosesTheBackpackBeforeItLeadsOut(Key back)
    {
        using var battle = new TestBattle();
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        Press(battle, Key.Tab);
        Assert.NotNull(battle.Net[1].Scenes.Active.Root.GetAllInChildren<Element>()
            .Find(element => element is { Object.Name: "Backpack", Shown: true }));

        Press(battle, back);
        Assert.Null(battle.Net[1].Scenes.Active.Root.GetAllInChildren<Element>()
            .Find(element => element is { Object.Name: "Backpack", Shown: true }));
        Assert.DoesNotContain(battle.Net.Test(1).Text("PvP/PAUSE"), battle.Net.Test(1).Texts());
        Press(battle, back);
        Assert.Contains(battle.Net.Test(1).Text("PvP/PAUSE"), battle.Net.Test(1).Texts());
    }

    [Fact]
    public void TheMatchGoesOnWhileAPlayerLooksForTheWayOut()
    {
        using var battle = new TestBattle();
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        Press(battle, Key.Escape);
        var left = battle.Match(1).SecondsLeft;
        battle.Net.Run(2.5f);
        Assert.Contains(battle.Net.Test(1).Text("PvP/PAUSE"), battle.Net.Test(1).Texts());
        Assert.InRange(battle.Match(1).SecondsLeft, left - 3, left - 2);

        Press(battle, Key.Escape, player: 0);
        Assert.Contains(battle.Net.Test(0).Text("PvP/HOST_LEAVE_QUESTION"), battle.Net.Test(0).Texts());
        Assert.Contains(battle.Net.Test(1).Text("PvP/LEAVE_QUESTION"), battle.Net.Test(1).Texts());

        battle.Net.Test(1).Click("Leave");
        battle.Net.Run(0.5f);
        Assert.False(battle.Session(1).IsConnected);
        Assert.DoesNotContain(battle.Net.Test(1).Text("PvP/PAUSE"), battle.Net.Test(1).Texts());
    }

    [Fact]
    public void ThePadsFocusStaysInTheWindowThatAsksWhetherToLeave()
    {
        using var battle = new TestBattle();
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        Press(battle, Key.Escape);
        Press(battle, Key.PadDown);
        var stay = battle.Net[1].Scenes.Active.Root.GetAllInChildren<Button>().Single(button => button.Object.Name == "Stay");
        battle.Net[1].Interface.Focused = stay;
        Press(battle, Key.PadRight);
        Assert.Same(stay, battle.Net[1].Interface.Focused);
    }

    [Fact]
    public void WhenAllEnemiesHaveLeftThePlayerReadsWhenHeWins()
    {
        using var battle = new TestBattle(players: 4, new(2, PvPModeId.CaptureConsole, PvPMapId.City));
        battle.Net.Until(() => battle.Match(2).State == MatchState.Playing);
        battle.Session(3).Leave();
        battle.Net.Run(0.5f);
        Assert.Empty(battle.Net.Test(2).Texts("PvP/MISSED").Concat(battle.Net.Test(2).Texts("PvP/WIN_IN")));

        battle.Session(1).Leave();
        battle.Net.Run(0.5f);
        Assert.Contains(battle.Net.Test(2).Text("PvP/WIN_IN", 15), battle.Net.Test(2).Texts());
        battle.Net.Run(15);
        Assert.Equal(MatchResult.RedWin, battle.Match(2).Result);
    }

    [Fact]
    public void ATheftIsToldOnceWithWhoTheThiefIsAndWhatToDo()
    {
        using var battle = new TestBattle();
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        var apple = AppleNet.OfBase(battle.Network(0), PvPBase.B)!;
        battle.Player(0, seenBy: 0).Object.Require<NetPlayerController>().Place(apple.Object.Position, 0, 0);
        battle.Net.Until(() => AppleNet.OfBase(battle.Network(1), PvPBase.B)!.State == AppleState.Carried);
        for (var frame = 0; frame < 30; frame++)
        {
            battle.Net.Step();
            Assert.InRange(Told(), 0, 1);
        }
        Assert.Equal(1, Told());
        battle.Net.Run(2.5f);
        Assert.Equal(0, Told());
        var robbed = battle.Net.Test(1);
        Assert.Contains($"{robbed.Text("PvP/OWN_STOLEN")}\n{robbed.Text("PvP/CARRIER", "Player 0")}", robbed.Texts());

        int Told() => battle.Net.Test(1).Texts("PvP/EV_OWN_TAKEN").Count;
    }

    [Theory]
    [InlineData(PvPModeId.CaptureConsole, "PvP/OVERTIME_APPLE", "PvP/TASK_FETCH")]
    [InlineData(PvPModeId.TeamFight, "PvP/OVERTIME_FIGHT")]
    public void InOvertimeEverybodyReadsWhatDecidesIt(PvPModeId mode, params string[] terms)
    {
        using var battle = new TestBattle(settings: new(1, mode, PvPMapId.City));
        battle.Net.Until(() => battle.Match(1).State == MatchState.Overtime, seconds: 400);
        battle.Net.Run(3);
        var expected = string.Join('\n', terms.Select(term => battle.Net.Test(0).Text(term)));
        Assert.Contains(expected, battle.Net.Test(0).Texts());
        Assert.Contains(expected, battle.Net.Test(1).Texts());
    }

    [Fact]
    public void NewsAreToldOneAfterTheOtherButAHitAtOnce()
    {
        using var battle = new TestBattle(settings: new(1, PvPModeId.Siege, PvPMapId.City));
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        battle.Net.Run(5.5f);
        foreach (var happened in new[] { PvPMatchEventType.AppleTaken, PvPMatchEventType.AppleDropped, PvPMatchEventType.AppleReturned })
            battle.Match(0).Raise(happened, PvPBase.A);
        battle.Net.Run(0.1f);
        Assert.Equal(["PvP/EV_ENEMY_TAKEN"], Told());
        battle.Net.Run(2.5f);
        Assert.Equal(["PvP/EV_ENEMY_DROPPED"], Told());

        battle.Player(1, seenBy: 0).TryHitOnHost(0, PvPWeaponId.AppleGun);
        battle.Net.Run(0.1f);
        Assert.Equal(["PvP/TAKEN_OUT_BY"], Told());
        battle.Net.Run(2.5f);
        Assert.Empty(Told());

        IEnumerable<string> Told() => new[] { "PvP/EV_ENEMY_TAKEN", "PvP/EV_ENEMY_DROPPED", "PvP/EV_ENEMY_RETURNED", "PvP/TAKEN_OUT_BY" }
            .Where(term => battle.Net.Test(1).Texts(term) is not []);
    }

    /// <summary>In a brawl players would read where it was some seconds ago.</summary>
    [Fact]
    public void OfAnAppleOnlyTheLatestIsToldOnceItIsItsTurn()
    {
        using var battle = new TestBattle();
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        foreach (var happened in new[] { PvPMatchEventType.AppleTaken, PvPMatchEventType.AppleDropped, PvPMatchEventType.AppleReturned })
        {
            battle.Match(0).Raise(happened, PvPBase.A);
            battle.Net.Run(0.5f);
        }
        Assert.Single(battle.Net.Test(1).Texts("PvP/EV_ENEMY_TAKEN"));
        battle.Net.Run(1.5f);
        Assert.Single(battle.Net.Test(1).Texts("PvP/EV_ENEMY_RETURNED"));
        battle.Net.Run(2.5f);
        Assert.Empty(battle.Net.Test(1).Texts("PvP/EV_ENEMY_DROPPED"));
    }

    [Fact]
    public void AnEmptyGunIsToldOnceHoweverOftenItIsTried()
    {
        using var battle = new TestBattle(players: 1);
        var me = battle.Player(0, seenBy: 0);
        me.TryHoldOnHost(PvPItemId.AppleGun);
        battle.Net.Run(1);
        while (me.Inventory.Apples > 0)
        {
            battle.Get<PvPControls>(0).Fire();
            battle.Net.Run(0.5f);
        }

        for (var press = 0; press < 5; press++)
        {
            battle.Get<PvPControls>(0).Fire();
            battle.Net.Run(0.2f);
        }
        Assert.Contains(battle.Net.Test(0).Text("OUT_OF_APPLES"), battle.Net.Test(0).Texts());
        battle.Net.Run(2.5f);
        Assert.DoesNotContain(battle.Net.Test(0).Text("OUT_OF_APPLES"), battle.Net.Test(0).Texts());
    }

    [Theory]
    [InlineData(PvPWeaponId.AppleGun, "OUT_OF_APPLES")]
    [InlineData(PvPWeaponId.StickyGun, "OUT_OF_BULLETS")]
    [InlineData(PvPWeaponId.EggGun, "NO_BATTERIES")]
    public void AnEmptyGunAsksForWhatLoadsIt(PvPWeaponId gun, string term)
    {
        using var game = new TestGame();
        Assert.Equal(game.Test.Text(term), new PvPHudTexts(game.Runtime.Texts).NoAmmo(gun));
    }

    /// <summary>They are heard at the end of the match, and again at the end of its overtime.</summary>
    [Fact]
    public void TheClocksLastSecondsAreHeard()
    {
        using var battle = new TestBattle(joins: false);
        var record = battle.Get<PvPConfigSource>(0).LoadDefault();
        (record.pvp_match_seconds, record.pvp_overtime_seconds) = (12, 12);
        battle.Get<PvPConfigSource>(0).Set(record);
        List<(int Player, int Seconds)> heard = [];
        foreach (var player in new[] { 0, 1 })
        {
            battle.Net[player].Sounds.Started += sound =>
            {
                if (sound.Path == "event:/Battle/LastSeconds")
                    heard.Add((player, battle.Match(player).SecondsLeft));
            };
            battle.Join(player);
        }

        battle.Net.Until(() => battle.Match(0) is { State: MatchState.Overtime, SecondsLeft: 5 }, 60);
        Assert.Equal([(0, 10), (0, 10), (1, 10), (1, 10)], heard.Order());
    }

    [Fact]
    public void AButtonIsLitOnlyWhileItWouldWork()
    {
        using var battle = new TestBattle();
        var me = battle.Player(1, seenBy: 0);
        battle.Net.Until(() => battle.Match(1).State == MatchState.Countdown);
        Assert.Equal((false, false), Lit());
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        Assert.Equal((true, false), Lit());

        me.TryHitOnHost(0, PvPWeaponId.CryoBlaster);
        Assert.Equal((false, false), Lit());
        battle.Net.Until(() => me.State == PlayerNetState.Invulnerable);
        Assert.Equal((false, false), Lit());
        me.TryHoldOnHost(PvPItemId.Apple);
        Assert.Equal((false, true), Lit());

        (bool Fire, bool Throw) Lit()
        {
            battle.Net.Run(0.2f);
            return (Find("Fire").Opacity == 1, Find("Throw").Opacity == 1);
        }

        Button Find(string name) =>
            battle.Net[1].Scenes.Active.Root.GetAllInChildren<Button>().Single(button => button.Object.Name == name);
    }

    [Fact]
    public void WhoTriesToFireAnAppleReadsHowItIsThrown()
    {
        using var battle = BattleWithAppleInHand();
        Assert.DoesNotContain(battle.Net.Test(0).Text(Advice), battle.Net.Test(0).Texts());

        Press(battle, Key.MouseLeft, player: 0);
        battle.Net.Run(0.2f);
        Assert.Contains(battle.Net.Test(0).Text(Advice), battle.Net.Test(0).Texts());
        Press(battle, Key.Digit2, player: 0);
        battle.Net.Run(0.2f);
        Assert.DoesNotContain(battle.Net.Test(0).Text(Advice), battle.Net.Test(0).Texts());
    }

    [Fact]
    public void EachPocketShowsHowManyThingsItHolds()
    {
        using var battle = BattleWithAppleInHand();
        Assert.Equal(["", "", "5*", "5"], Pockets());

        battle.Get<PvPControls>(0).Throw(1);
        battle.Net.Run(0.2f);
        Assert.Equal(["", "", "5*", "4"], Pockets());

        var me = battle.Player(0, seenBy: 0);
        Assert.True(me.TryAddItemOnHost(PvPItemId.Apple) && me.TryAddItemOnHost(PvPItemId.Apple));
        Press(battle, Key.Digit1, player: 0);
        battle.Net.Run(0.2f);
        Assert.Equal(["*", "", "5", "5"], Pockets());

        IEnumerable<string> Pockets() => battle.Net[0].Scenes.Active.Root.GetAllInChildren<Button>()
            .Where(button => button.Object.Name == "Pocket").Take(4)
            .Select(pocket => pocket.Caption!.Text + (pocket.Object.Find("InHand")!.Require<Image>().Shown ? "*" : ""));
    }

    [Fact]
    public void AResultThatWasLeftDoesNotComeBack()
    {
        using var battle = new TestBattle();
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        battle.Match(0).ForfeitOnHost(PvPBase.B);
        battle.Net.Run(0.5f);

        battle.Net.Test(1).Click("LeaveResult");
        battle.Net.Run(1.5f);

        Assert.Equal(PvPLocalOutcome.None, battle.Get<PvPLocalResult>(1).Outcome);
    }

    [Fact]
    public void APlayerWhoComesBackIntoTheOtherTeamSeesNothingOfHisOldStateAndColour()
    {
        using var battle = new TestBattle(players: 3, new(2, PvPModeId.CaptureConsole, PvPMapId.City), joins: false);
        battle.Join(0);
        battle.Join(1);
        battle.Net.Run(0.2f);
        Assert.Contains(ItemType.LightSaberBlue, Pockets());
        battle.Player(1, seenBy: 0).TryHitOnHost(0, PvPWeaponId.CryoBlaster);
        battle.Net.Run(0.2f);
        Assert.Contains(battle.Net.Test(1).Text("PvP/FROZEN"), battle.Net.Test(1).Texts());

        // Another player takes his seat in the green team, and he comes back to the red one.
        battle.Session(1).Leave();
        battle.Net.Until(() => battle.Network(0).Clients.Count == 1 && !battle.Session(1).IsConnected);
        battle.Join(2);
        battle.Session(1).PlayerId = "";
        Assert.True(battle.Net.Test(1).Await(battle.Session(1).JoinAsync("ABC123")));
        battle.Net.Until(() => battle.Network(1).Of<NetPlayerState>(11) is not null);
        battle.Net.Run(0.2f);

        Assert.DoesNotContain(battle.Net.Test(1).Text("PvP/FROZEN"), battle.Net.Test(1).Texts());
        Assert.Contains(ItemType.LightSaberRed, Pockets());

        IEnumerable<ItemType> Pockets()
        {
            var shown = battle.Net[1].Scenes.Active.Root.GetAllInChildren<Image>()
                .Select(image => (image.Artwork as PictureArtwork)?.Picture);
            return new[] { ItemType.LightSaberRed, ItemType.LightSaberBlue }
                .Where(kind => shown.Contains(battle.Net[1].Content.Require<Picture>(SpritesHolder.KeyOf(kind))));
        }
    }

    [Fact]
    public void EveryArenaHasAllThatItsModesNeed()
    {
        using var game = new TestGame();
        foreach (var map in PvPMaps.Playable)
        {
            game.Test.Load(map.SceneName);
            var place = game.Get<PvPSceneRefs>();

            var spawns = (place.SpawnSlotCount(PvPBase.A), place.SpawnSlotCount(PvPBase.B));
            Assert.Equal(((4, 4), 8, 4), (spawns, place.BatteryPoints.Count, place.Windows.Count));
            Assert.Equal(map.Allows(PvPModeId.Siege) ? 2 : 0, place.Catapults.Count);
            foreach (var team in new[] { PvPBase.A, PvPBase.B })
            {
                var home = game.Get<LevelModel>()[$"Zone_Base{team}"].Box;
                Assert.True(home.Contains(place.ApplePoint(team)!.Position, margin: 0.1f), $"{map.Id} {team}");
            }
        }
    }

    private static TestBattle BattleWithAppleInHand()
    {
        var battle = new TestBattle(players: 1, joins: false);
        battle.Session(0).WeaponMask = PvPWeapons.Bit(PvPWeaponId.AppleGun);
        battle.Join(0);
        battle.Net.Run(0.2f);
        Press(battle, Key.Digit3, player: 0);
        battle.Net.Run(0.2f);
        return battle;
    }

    private static void Press(TestBattle battle, Key key, int player = 1)
    {
        battle.Net[player].Input.FeedKey(key, isDown: true);
        battle.Net.Step();
        battle.Net[player].Input.FeedKey(key, isDown: false);
        battle.Net.Step();
    }
}
