using System.Collections;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Weapons;
using Gloamvale.Scripting;
using Gloamvale.Scripting.Commands;
using Gloamvale.Scripting.Conditions;
using Gloamvale.Scripting.Minigames;
using Gloamvale.Scripting.Piloting;
using Gloamvale.Scripting.Solving;

namespace Gloamvale.Benchmarks.Monkey;

/// <summary>
/// The monkey's moves. Random keys alone would hardly take him away from where a level begins, so there he also goes to people and
/// things, uses and fights them.
/// </summary>
internal sealed class Antics(Runtime runtime, Random random)
{
    private const float LongestWhim = 12;

    private static readonly ItemType[] Weapons = [.. Arsenal.Kinds];

    /// <summary>Windows that only a remote record, an error or much progress would open.</summary>
    private static readonly WindowType[] RarePopups =
    [
        WindowType.AdsSaleInfo, WindowType.AlertPopup, WindowType.DisableAdsPopup, WindowType.ErrorPopup, WindowType.FinishGame,
        WindowType.GenericCoinsPopup, WindowType.NoInternetNotifier, WindowType.OpenSkinBoxPopup, WindowType.QuestCompletedPopup,
        WindowType.RateUs, WindowType.Requirements, WindowType.SelectAdModePopup, WindowType.SellSimilarSkins,
        WindowType.PrivacyPolicy, WindowType.UpdateGame, WindowType.DetectiveTutorialWindow, WindowType.PopupNotEnoughApples,
    ];

    /// <summary>Windows that only the town has, and only a developer gets to see.</summary>
    private static readonly WindowType[] TownPopups =
        [WindowType.CitySkinShopMain, WindowType.CitySkinBundleShop, WindowType.CitySkinBundleBill];

    /// <summary>The menu's windows that rarely open, or only in another layout of it.</summary>
    private static readonly WindowType[] RareMenus =
    [
        WindowType.MainMenuNote, WindowType.PromocodeReward, WindowType.SimpleRewardPanel, WindowType.SkinsCatalog, WindowType.SkinSwipe,
        WindowType.HouseSkinPages, WindowType.GoldenPassPopup, WindowType.DoubleOfferPopup,
    ];

    /// <summary>The games that no quest leads to.</summary>
    private static readonly string[] Pastimes = [MinigameOutcomePublisher.PoliceCameras, "JumpingPuzzlePathway1", "JumpingPuzzlePathway2"];

    private readonly Solver _player = new(runtime);

    public ClumsyHands Hands { get; } = new(runtime, random);

    private Pilot Pilot => Pilot.Of(runtime);

    private bool IsFree => ReadyCondition.Hindrance(runtime) is null;

    private bool IsAtLeisure => _player.RunningMinigame() is null && !runtime.Need<GlobalDataHolder>().Data.isTutorialActive
        && runtime.Need<SessionDataHolder>().Data.miniGameType == MiniGameType.None
        && !runtime.Need<IWindowHandler>().IsOpen(WindowType.ScreenBlocker);

    private SceneObject? Neighbour => runtime.Find<NpcLevelSpawner>()?.Neighbor?.Object.OrNull();

    public (string What, IEnumerable Frames) Next()
    {
        // In a window with many buttons, like the shop, random clicks would hardly ever close it.
        if (runtime.Need<IWindowHandler>().HasModalWindows() && random.Next(15) == 0)
            return ("has had enough", _player.Dismiss());
        if (_player.RunningMinigame() is not null && random.Next(60) == 0)
            return ("plays properly", _player.Attempt(For(LongestWhim * 2, _player.WinMinigame()), failed: _ => { }));

        // Not while the menu is covered: the game opens these windows only over the bare menu, and some couldn't be closed over a dialog.
        if (runtime.Scenes.Active.Name == Scenes.MenuScene && !runtime.Need<IWindowHandler>().IsCovered
            && random.Next(80) == 0 && Any(RareMenus) is var menu)
        {
            return ($"is shown {menu}", _player.Attempt(Open(menu), failed: _ => { }));
        }

        if (!IsFree || random.Next(3) > 0)
            return Hands.Next();

        Hands.SoberUp();
        var (what, frames) = Whim();

        // Ends after some seconds, or as soon as the player loses control.
        var steps = For(LongestWhim * (random.Next(4) == 0 ? random.NextSingle() / 4 : 1), frames)
            .TakeWhile(_ => IsFree || what.StartsWith("fights", StringComparison.Ordinal));
        return (what, _player.Attempt(steps, failed: _ => { }));
    }

    private IEnumerable<object?> For(float seconds, IEnumerable frames)
    {
        var end = runtime.Clock.RealTime + seconds;
        return frames.Cast<object?>().TakeWhile(_ => runtime.Clock.RealTime < end);
    }

    private (string What, IEnumerable Frames) Whim() => random.Next(100) switch
    {
        < 4 when IsAtLeisure && runtime.Scenes.Active.Name == Scenes.Level1 && Any(Pastimes) is var game =>
            ($"begins {game}", new StartMinigameCommand().Begin(ScriptLine.Parse(game)[0], runtime).Then(() => _player.Wait(2))),
        < 5 when IsAtLeisure && runtime.Scenes.Active.Name == Scenes.Level1 && Any(TownPopups) is var popup =>
            ($"is shown {popup}", Open(popup)),
        < 9 when IsAtLeisure && Any(RarePopups) is var popup =>
            ($"is shown {popup}", Open(popup)),
        < 50 when AnyThing() is { } thing => ($"uses {thing.Name}", _player.Use(thing)),
        < 75 when Any(Weapons) is var weapon => ($"fights with {weapon}", Fight(weapon)),
        < 83 => ("throws something", _player.Press(Key.Digit1 + random.Next(4)).Then(() => _player.Wait(random.NextSingle()))
            .Then(() => _player.Press(Key.MouseRight, random.NextSingle()))),
        < 92 when Neighbour is { } man => ("visits the neighbour", _player.GoTo(man.Position)),
        _ => ("runs and jumps", ScriptFrames.Once(() => runtime.Input.FeedKey(Key.W, isDown: true)).Then(() => _player.Wait(1))
            .Then(() => _player.Press(Key.Space)).Then(() => _player.Wait(2))),
    };

    private IEnumerable Open(WindowType window) => new OpenCommand().Begin(ScriptLine.Parse($"{window}")[0], runtime);

    private T Any<T>(T[] choices) => choices[random.Next(choices.Length)];

    /// <summary>Mostly one of the nearest.</summary>
    private SceneObject? AnyThing()
    {
        var feet = Pilot.Controls.Feet;
        var things = runtime.Scenes.Active.GetAll<IInteractable>().Select(thing => thing.Object).Where(thing => thing.IsActiveInHierarchy)
            .Distinct().OrderBy(thing => Vector3.Distance(thing.Position, feet)).Take(random.Next(4) == 0 ? 60 : 10).ToList();
        return things.Count == 0 ? null : things[random.Next(things.Count)];
    }

    private IEnumerable Fight(ItemType weapon) => ScriptFrames.Once(() => Arm(weapon))
        .Then(() => Pilot.Hold(weapon))
        .Then(() => _player.Press(random.Next(4) == 0 ? Key.Q : Key.R)).Then(() => _player.Wait(1.4f))
        .Then(() => (Neighbour ?? AnyThing()) is { } target ? Pilot.Face(target.Position + Vector3.UnitY) : _player.Wait(0))
        .Then(() => _player.Press(Key.MouseLeft)).Then(() => _player.Wait(1))
        .Then(() => random.Next(3) > 0 ? _player.Press(Key.MouseRight, 0.3f).Then(() => _player.Wait(1)) : _player.Wait(0));

    /// <summary>Gives the player the weapon as a purchase does. If the backpack is full, another one goes into the chest.</summary>
    private void Arm(ItemType weapon)
    {
        var (inventory, items) = (runtime.Need<IInventoryProvider>(), runtime.Need<ItemsHolder>());
        if (!items.CanTakeFromInventory(weapon))
        {
            var older = items.GetItems(item => item.CanBeTaken() && item.HasAttribute(ItemAttribute.Bought));
            if (!inventory.HasSpace(InventoryType.Backpack) && older.Find(item => !item.HasAttribute(ItemAttribute.InHands)) is { } spare)
                inventory.PlaceInInventory(spare, InventoryType.Chest);
            inventory.Payout(weapon, 1);
        }

        foreach (var kind in Arsenal.Ammunition.Keys.Where(kind => !items.CanTakeFromInventory(kind) && random.Next(8) == 0))
            inventory.Payout(kind, 2);
    }
}
