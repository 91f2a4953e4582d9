using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Rewards;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Store;
using Gloamvale.Game.Ui.Cheats;
using Gloamvale.Game.Ui.Popups.Payouts;
using Gloamvale.Game.Ui.Rewards;
using Gloamvale.Game.Ui.Rewards.Panels;
using Gloamvale.Game.Ui.Rewards.Wheel;
using Gloamvale.Tests.Game.Store;

namespace Gloamvale.Tests.Game.Rewards;

/// <summary>The wheel and the television in a menu that has nothing else, with a clock that a test can set.</summary>
public static class Pastimes
{
    public const int Hour = 3600;
    public const int Day = 24 * Hour;

    public static TestGame Start(TempFolder folder)
    {
        var game = new TestGame(folder.Path, isDeveloper: true);
        game.LoadMenu();
        return game;
    }

    public static void LoadMenu(this TestGame game, string name = Scenes.MenuScene)
    {
        game.LoadWithWindows(name, scene =>
        {
            scene.Container.Install(new ProcessInstaller());
            scene.Container.Bind<UiCoinsUpdater>();
            scene.Container.Bind<AddedEffectManager>();
            scene.Container.Bind<SpritesHolder>();
            scene.Container.Install(new ShopInstaller());
            scene.Container.Install(new PastimesMenuInstaller());
            scene.Container.Bind<PrizeShow>().AndInterfaces();
            scene.Container.Bind<WheelPrizes>().AndInterfaces();
            scene.Container.BindInterfaces<ChestNotice>();
        });
        game.Test.Step(5);
    }

    /// <summary>Sets the clock of the game on, or back.</summary>
    public static void SetClock(this TestGame game, int seconds)
    {
        game.Get<CheatsSaveDataHolder>().Data.offset += seconds * 1000;
        game.Test.Step(2);
    }

    /// <summary>Everything that the wheel and the television can give.</summary>
    public static string Goods(this TestGame game)
    {
        ItemType[] kinds =
        [
            ItemType.Apple, ItemType.FrozenApple, ItemType.ExplodingApple, ItemType.Battery, ItemType.StickyBullet, ItemType.SoundTrap,
            ItemType.IceTrap, ItemType.ElectroTrap,
        ];
        var items = kinds.Select(kind => (kind, count: game.Get<IInventoryProvider>().GetInventoryItemsCount(kind)))
            .Where(each => each.count > 0)
            .Select(each => $"{each.kind} {each.count}");
        var boxes = game.Get<SkinsDataHolder>().GetBoxCount(NpcType.Neighbor);
        return string.Join(", ", [$"{game.Apples()}A", .. items, .. boxes > 0 ? [$"box {boxes}"] : Array.Empty<string>()]);
    }
}
