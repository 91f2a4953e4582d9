using System.Text.Json;
using Gloamvale.Engine.Navigation;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Level.Pockets;
using Gloamvale.Game.World;
using Gloamvale.Tests.Game.Player;

namespace Gloamvale.Tests.Game.Inventory;

public sealed class HandsTests
{
    [Fact]
    public void AnAppleGlowsIsTakenAndThrownAndTheNextComesIntoTheHand()
    {
        using var game = new TestGame();
        var he = new Handler(game);
        var (first, second) = (he.LayOut(ItemType.Apple), he.LayOut(ItemType.Apple, x: 0.6f));
        var offered = SpecialButtonStates.Inactive;
        he.Buttons.OnSpecialButtonStateChange += state => offered = state;

        he.LookAt(first.Object);
        Assert.Equal((SpecialButtonStates.TakeItem, true), (offered, Glows(first.WorldItem)));
        he.Buttons.OnInteractInvoke();
        Assert.Equal((first, false, ThrowButtonStates.Throw), (he.Held, Glows(first.WorldItem), he.Buttons.ThrowButtonState));

        second.WorldItem.Interact();
        Assert.Equal("b0 Apple", game.Contents());
        he.Take(second);
        Assert.Equal(("b0 Apple2", first), (game.Contents(), Assert.Single(he.Shown)));

        he.LookAhead();
        he.Throw(charge: 0.3f);
        game.Test.Run(0.3f);
        Assert.Equal(("b0 Apple", null), (game.Contents(), he.Held));
        Assert.Equal(9, first.Rigidbody.Velocity.Z, 0.7f);
        game.Test.Run(1.5f);
        Assert.Equal((game.At("b0").UId[0], false), (he.Held!.Uid, he.Player.IsInteractionBusy));
    }

    [Fact]
    public void AKeyMovesWhatTheMousePointsAt()
    {
        using var game = OpenBackpack("press Tab");

        foreach (var cell in new[] { "Backpack1", "Backpack3" })
        {
            var place = game.Runtime.Interface.ClickPoint(cell)!.Value;
            game.Play($"point {(int)place.X} {(int)place.Y}\nwait 0.2\npress M");
        }
        Assert.Equal("b0 Apple, p2 Battery", game.Contents());
    }

    [Theory]
    [InlineData("press 2")]
    [InlineData("press MouseRight 0.3")]
    [InlineData("press E\nlook 900 0")]
    [InlineData("press E\npress Tab\nwait 0.5\npress Tab")]
    [InlineData("press E\npress E", 1)]
    public void WhileTheHandsAreBusyPressesAreRefusedButOneToUseAThingWaits(string press, int used = 0)
    {
        using var game = new TestGame();
        var he = new Handler(game);
        game.Fill("b0 Battery, b1 Apple");
        var uses = 0;
        var scene = game.Runtime.Scenes.Active;
        var bell = scene.Add("Bell", new Vector3(1.2f, 1.2f, 0.8f))
            .AimedAt(new Vector3(0.4f)).Add(scene.Container.Create<InteractableObject>());
        bell.OnInteracted += () => uses++;
        he.LookAt(bell.Object);

        game.Play($"press 1\nwait 0.1\n{press}\nwait 2");

        Assert.Equal(("b0 Battery, b1 Apple", ItemType.Battery, used, false),
            (game.Contents(), he.Held?.ItemType, uses, he.Player.IsInteractionBusy));
    }

    [Theory]
    [InlineData("b0 Apple", "press MouseRight 1", "")]
    [InlineData("b0 Gun, b1 StickyBullet", "press MouseLeft", "b0 Gun")]
    [InlineData("b0 Gun, b1 StickyBullet", "press MouseLeft\nplace 0 0 0 0 0", "b0 Gun")]
    [InlineData("b0 Gun, b1 StickyBullet, b2 Pan", "wait 1\npress 3\nwait 1\npress 1\nwait 0.05\npress MouseLeft", "b0 Gun, b2 Pan")]
    public void AThrowOrShotBegunWhileTheThingIsStillDrawnCounts(string items, string press, string left)
    {
        using var game = new TestGame();
        var he = new Handler(game);
        game.Fill(items);
        var scene = game.Runtime.Scenes.Active;
        scene.Add("Bell", new Vector3(0, 1.45f, 1)).AimedAt(new Vector3(0.6f)).Add(scene.Container.Create<InteractableObject>());
        he.Walker.Place(default, yaw: 180);

        game.Play($"press 1\nwait 0.1\n{press}\nwait 1");

        Assert.Equal(left, game.Contents());
    }

    [Theory]
    [InlineData(Key.E)]
    [InlineData(Key.MouseLeft)]
    [InlineData(Key.PadWest)]
    [InlineData(Key.PadRightTrigger)]
    public void APressUsesWhatHeHasJustAimedAtAndNothingOnceHeLooksAway(Key key)
    {
        using var game = new TestGame();
        var he = new Handler(game);
        var scene = game.Runtime.Scenes.Active;
        List<string> rung = [];
        foreach (var (name, x) in new[] { ("left", -1), ("right", 1) })
        {
            var bell = scene.Add(name, new Vector3(x, 1.45f, 1)).AimedAt(new Vector3(0.6f)).Add(scene.Container.Create<InteractableObject>());
            bell.OnInteracted += () => rung.Add(name);
        }

        for (var frames = 1; frames <= 12; frames++)
        {
            he.Walker.Place(default, yaw: 180);
            game.Test.Run(0.5f);
            Aim(135, frames);
            Aim(90, frames);
            Aim(135, frames);
        }

        Assert.Equal(Enumerable.Repeat(new[] { "left", "right" }, 12).SelectMany(pair => pair), rung);

        void Aim(float turn, int frames)
        {
            he.Walker.Turn(turn);
            game.Test.Step(frames);
            game.Test.Press(key);
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(90)]
    [InlineData(200)]
    public void AThrowGoesWhereTheCrosshairPointsWhicheverWayHeFaces(float yaw)
    {
        using var game = new TestGame();
        var he = Holding(game, "PaperRoll");
        he.Walker.Place(default, yaw);
        var (roll, eye) = (he.Held!.Object, he.Player.MainCamera.Object);

        he.Throw(charge: 2);
        game.Test.Until(() => eye.ToLocal(roll.Position).Z > 5);

        Assert.Equal(0, eye.ToLocal(roll.Position).X, 0.12f);
    }

    [Theory]
    [InlineData("Apple", "throw")]
    [InlineData("Shovel", "let go")]
    [InlineData("Pumpkin", "throw")]
    [InlineData("Pumpkin", "let go")]
    [InlineData("Pumpkin", "out of the pack")]
    public void WhatHeLetsGoOfWithHisNoseAtAWallFallsToHisFeet(string kind, string how)
    {
        using var game = new TestGame();
        var he = Holding(game, kind, scene => scene.Add("Wall", new Vector3(0, 2, 0.36f)).Add(new BoxCollider { Size = new(9, 4, 0.1f) }));
        if (how == "out of the pack")
            he.Hands.HideItemInHands();

        if (how == "throw")
            he.Throw(charge: 0.3f);
        else if (how == "let go")
            he.Hands.ThrowItemNoAnim();
        else
            game.Test.Await(he.References.DropItem(game.At("b0"), forceThrow: true));
        game.Test.Run(2);

        var middle = Assert.Single(he.Shown).Object.Require<Collider>().Bounds.Center;
        Assert.True(middle is { Z: < 0.31f, Y: < 0.5f }, $"{middle}");
    }

    [Theory]
    [InlineData("Battery", 0.02f, 0, true)]
    [InlineData("Battery", 0.6f, 1, true)]
    [InlineData("Apple", 0.4f, 1, true)]
    [InlineData("Apple", 0.7f, 1, false)]
    [InlineData("FrozenApple", 0.4f, 100, false)]
    public void OnlyAHardHitCountsAndOnlyTheHardestBurstsAnApple(string kind, float charge, int hits, bool survives)
    {
        using var game = new TestGame();
        var dummy = new Dummy();
        var he = Holding(game, kind, scene =>
            scene.Add("Dummy", new Vector3(0, 1, 1.6f)).Add(new BoxCollider { Size = new Vector3(2, 2, 1) }).Object.Add(dummy));

        he.Throw(charge);
        game.Test.Run(1.5f);

        Assert.Equal((hits, survives), (dummy.Hits, he.Shown.Count == 1));
    }

    [Fact]
    public void AThrowThatIsRefusedKeepsTheItem()
    {
        using var game = new TestGame();
        var he = Holding(game, "Apple");
        he.Buttons.OnThrowStartInvoke();
        he.Player.StopPlayer();

        he.Buttons.OnThrowEndInvoke();
        game.Test.Run(1);

        Assert.Equal(("b0 Apple", true, false), (game.Contents(), he.Held is not null, he.Player.IsInteractionBusy));
    }

    [Theory]
    [InlineData("pushed")]
    [InlineData("hidden")]
    [InlineData("switched off")]
    public void TheHandsRecoverFromAThrowThatIsCutShort(string how)
    {
        using var game = new TestGame();
        var he = Holding(game, "Cheese");
        he.Throw(charge: 0.2f);

        if (how == "pushed")
            he.Held!.Push();
        else if (how == "hidden")
            he.Hands.HideItemInHands();
        else
            (he.Player.Enabled, he.Player.Enabled) = (false, true);
        game.Test.Run(1);

        Assert.Equal((null, false, how == "pushed" ? 0 : 1), (he.Held, he.Player.IsInteractionBusy, he.Shown.Count));
        Assert.True(he.Walker.State.HasState(PlayerState.CanTakeOtherItem));
    }

    [Fact]
    public void APlainThingTakesThePlaceOfAnItemAndIsDroppedForIt()
    {
        using var game = new TestGame();
        var he = Holding(game, "GateKey");
        Assert.Equal(ThrowButtonStates.Inactive, he.Buttons.ThrowButtonState);
        var box = he.LayOutBox();

        he.Take(box);
        game.Test.Run(0.5f);
        Assert.Equal((box.Object, "b0 GateKey", 0), (he.Hands.ItemInHands, game.Contents(), he.Shown.Count));

        he.TakeOut("b0");
        Assert.Equal((ItemType.GateKey, false, Layers.Default), (he.Held!.ItemType, box.Rigidbody!.IsKinematic, box.Object.Layer));
    }

    [Fact]
    public void EmptyHandsReadAboutWhatHeLooksAtAndFullOnesThrow()
    {
        using var game = new TestGame();
        var he = new Handler(game);
        var (apple, pan) = (he.LayOut(ItemType.Apple, x: 0.6f), he.LayOut(ItemType.Pan));

        he.LookAt(pan.Object);
        game.Test.Press(Key.MouseRight);
        Assert.Equal("ItemDescriptionView", game.ShownWindows());
        game.Test.Press(Key.Escape);

        he.Take(apple);
        he.LookAt(pan.Object);
        game.Test.Press(Key.MouseRight);
        game.Test.Run(0.5f);
        Assert.Equal(("", null), (game.ShownWindows(), he.Held));
    }

    [Fact]
    public void WhatIsInsertedLeavesHandsAndPocketsAndAQuestFindsItThere()
    {
        using var game = new TestGame();
        var he = new Handler(game);
        var (gear, socket) = (he.LayOut(ItemType.Gear), game.Runtime.CreateObject("Socket"));
        he.Take(gear);

        he.Hands.InsertItemFromInventory(gear, socket);
        game.Test.Run(1);

        Assert.Equal(("", null, socket, true), (game.Contents(), he.Held, gear.Object.Parent, gear.Rigidbody.IsKinematic));
        Assert.Equal((gear, Layers.Default), (he.References.FindReferenceInScene(ItemType.Gear), gear.Object.Layer));
    }

    [Fact]
    public void FullPocketsLeaveTheThingLyingAndSaySo()
    {
        using var game = new TestGame();
        var he = new Handler(game);
        game.FillUp(InventoryType.Belt, InventoryType.Backpack);

        he.Take(he.LayOut(ItemType.Cheese));
        game.Test.Run(0.5f);

        Assert.Equal((null, 1), (he.Held, he.Shown.Count));
        Assert.Contains(game.Runtime.Texts.Get("INVENTORY_FULL"), game.Test.Texts());
    }

    [Fact]
    public void WhilePausedTheHeldItemIsDroppedAtOnceWithItsData()
    {
        using var game = new TestGame();
        var he = Holding(game, "Gun");
        ((GunItem)game.At("b0")).AdditionalData = new() { shotsLeft = 3 };
        game.Get<TimeManager>().PauseGame(this);

        game.Test.Await(he.References.DropItem(game.At("b0"), forceThrow: false));

        Assert.Equal(("", null), (game.Contents(), he.Held));
        Assert.Contains("3", he.References.GetItem(Assert.Single(he.Shown))!.ToContainer().addData);
    }

    [Theory]
    [InlineData("Gun", "")]
    [InlineData("Apple", "b0 Apple2")]
    public void WhatWasPaidForStaysSoWhenItIsDroppedAndTakenAgain(string bought, string found)
    {
        using var game = new TestGame();
        var he = new Handler(game);
        game.Inventory.Payout(Enum.Parse<ItemType>(bought), 1);
        game.Test.Await(he.References.DropItem(game.At("b0"), forceThrow: false));
        game.Fill(found);
        if (found != "")
            game.At("b0").AddAttribute(ItemAttribute.Story);

        Assert.True(he.References.AddToInventory(Assert.Single(he.Shown), blockPush: false));
        var contents = game.Contents();
        game.Inventory.RemoveInventoryItems(ItemAttribute.Story, removeBought: false);

        Assert.Equal(found == "" ? "b0 Gun" : "b0 Apple3", contents);
        Assert.Equal(contents, game.Contents());
    }

    [Fact]
    public void UnitsThatAreUsedUpLeaveTheHandsAndAppearNowhere()
    {
        using var game = new TestGame();
        var he = Holding(game, "Battery2");
        game.Fill("c0 Battery2, p0 GateKey");

        Assert.False(game.Test.Await(he.References.TryRemoveItemsFromInventory(ItemType.Battery, 5)));
        Assert.True(game.Test.Await(he.References.TryRemoveItemsFromInventory(ItemType.Battery, 3)));
        he.TakeOut("p0");
        he.References.RemoveFromInventoryAndDestroy(ItemType.GateKey);

        Assert.Equal(("c0 Battery", null, 0), (game.Contents(), he.Held, he.Shown.Count));
    }

    [Fact]
    public void WhatLiesInABoxThatIsAimedAtCanBeTaken()
    {
        using var game = new TestGame();
        var he = new Handler(game);
        var cheese = he.LayOut(ItemType.Cheese);
        game.Runtime.Scenes.Active.Add("Door", cheese.Object.Position).AimedAt(new Vector3(0.9f));

        he.LookAt(cheese.Object);
        Assert.True(he.Player.TryInteractWithItem());
        Assert.Equal(cheese, he.Held);
    }

    [Fact]
    public void TheRayPassesZonesAndStopsAtABridgeOnItsOwnLayer()
    {
        using var game = new TestGame();
        var he = new Handler(game, scene => scene.Add("Zone", new Vector3(0, 1.5f, 1)).Add(new BoxCollider { IsTrigger = true }));
        var cheese = he.LayOut(ItemType.Cheese, z: 9);
        var handle = game.Runtime.CreateObject("Handle");
        (handle.Position, handle.Layer) = (new Vector3(0, 1.5f, 3.2f), Layers.RaycastOnly);
        handle.Add(new BoxCollider { IsTrigger = true });
        handle.Add(new InteractionBridge(cheese.Object));

        game.Test.Run(0.3f);
        Assert.False(he.Player.TryInteractWithItem());
        handle.Position -= Vector3.UnitZ;
        game.Test.Run(0.3f);

        Assert.True(Glows(cheese.WorldItem) && he.Player.TryInteractWithItem());
        Assert.Equal(cheese, he.Held);
    }

    [Fact]
    public void AMissingRendererDoesNotKeepTheOthersGlowing()
    {
        using var game = new TestRuntime();
        var thing = game.Runtime.CreateObject("Thing");
        var parts = "abc".Select(name => thing.AddChild($"{name}").Add(new MeshRenderer(Shapes.Quad(), new Material()))).ToList();
        var glow = thing.Add<HighlightableObject>();
        glow.HighLightObject(Color.White);
        glow.HighLightObject(Color.White);

        parts[1].Destroy();
        glow.Enabled = false;

        Assert.Equal((1, 1), (parts[0].Materials.Length, parts[2].Materials.Length));
    }

    [Theory]
    [InlineData(5, false, 5)]
    [InlineData(5, true, 0)]
    [InlineData(50, false, 0)]
    public void AThingIsFoundWhereItWasLeftUnlessANewGameHasBegunOrNobodyGetsThere(float left, bool isNewGame, float x)
    {
        using var game = new TestGame();
        SceneObject crate = null!;
        game.Load("Shed", scene =>
        {
            scene.Runtime.Navigation.Mesh =
                NavMesh.Bake([new NavBox(new OrientedBox(-Vector3.UnitY, new Vector3(20, 2, 20), Quaternion.Identity))]);
            (crate = scene.Add("Crate")).Add(new WorldItemSaver("crate"));
        });
        game.Test.Step();
        crate.Position = new Vector3(left, 0, 0);
        if (isNewGame)
            game.Get<ItemDataSaverHolder>().Delete(game.Get<DifficultyDataHolder>().GetCurrentDifficultyMode);

        game.Test.Load("Shed");
        game.Test.Step();

        Assert.Equal(x, crate.Position.X);
    }

    [Fact]
    public void EveryKindCanBeHeldWithThePalmsOnItAndTheCrosshairFree()
    {
        using var game = new TestGame();
        var he = new Handler(game);
        var eye = he.Player.MainCamera.Object;
        foreach (var kind in Enum.GetValues<ItemType>()[1..])
        {
            game.Items.Clear();
            game.Fill($"b0 {kind}1");
            he.TakeOut("b0");

            var (thing, shape) = (he.Held!.Object, he.Held.WorldItem.Shape);
            var wrist = thing.ToLocal(eye.Find("BipRHand")!.Position);
            Assert.True(Vector3.Distance(wrist, shape.ClosestPoint(wrist)) < 0.11f, $"The hand is not on the {kind}.");
            Assert.DoesNotContain(Enumerable.Range(1, 30), step => shape.Contains(thing.ToLocal(eye.ToWorld(Vector3.UnitZ * step / 20))));
        }
    }

    [Fact]
    public void EmptyHandsAreOutOfThePicture()
    {
        using var game = new TestGame();
        var he = Holding(game, "Pumpkin");
        Assert.True(IsSeen("BipLFinger22") && IsSeen("BipRFinger22"));

        he.Throw(charge: 0.2f);
        game.Test.Run(1);

        Assert.False(IsSeen("BipLFinger22") || IsSeen("BipRFinger22"));

        bool IsSeen(string bone) => he.Player.ViewCamera.Sees(Bounds.Around(he.Player.Body.Find(bone)!.Position, new Vector3(0.05f)));
    }

    [Fact]
    public void WalkingWithAnItemInTheHandAllocatesNothing()
    {
        using var game = new TestGame();
        var he = Holding(game, "Apple3");
        he.Walker.Hold(Key.W);

        // The belt hides the item's name, and what has been saved is copied, ten seconds after the copy before.
        game.Test.Run(11);

        var before = GC.GetAllocatedBytesForCurrentThread();
        game.Test.Run(3);

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void AScriptGivesSpawnsTakesAndTellsWhatHeHas()
    {
        using var game = new TestGame();
        using var folder = new TempFolder();
        var he = new Handler(game);
        var file = Path.Combine(folder.Path, "state.json");

        game.Play("give Battery 7\nspawn Cheese\nexpect not item Cheese\nwait 1\nface Cheese\nwait 0.3");
        he.Buttons.OnInteractInvoke();
        game.Play($"expect item Cheese\nstate \"{file}\"");

        var state = JsonDocument.Parse(File.ReadAllText(file)).RootElement;
        var belt = state.GetProperty("belt").EnumerateArray().Select(stack => $"{stack.GetProperty("kind")}{stack.GetProperty("count")}");
        Assert.Equal(("Cheese", "Cheese1 Battery5 Battery2"), (state.GetProperty("held").GetString(), string.Join(' ', belt)));
    }

    private static TestGame OpenBackpack(string keys)
    {
        var game = new TestGame();
        game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        Walker.OnAFloor(game);
        game.Fill("b0 Apple, p0 Battery");
        game.Play($"wait 0.5\n{keys}\nuntil window BackpackView 2\nwait 0.5");
        return game;
    }

    private static bool Glows(WorldItem item) => item.Renderers[0].Materials.Any(material => material.IsCoat);

    private static Handler Holding(TestGame game, string stack, Action<Scene>? build = null)
    {
        var he = new Handler(game, build);
        game.Fill($"b0 {stack}");
        he.TakeOut("b0");
        return he;
    }

    private sealed class Dummy : Component, IWorldItemDamageable, IBulletDamageable
    {
        public int Hits { get; private set; }

        public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

        public void HandleWorldItemHit(WorldItem item) => Hits++;

        public void HandleBulletHit(BulletAttribute attributes) => Hits += 100;
    }
}
