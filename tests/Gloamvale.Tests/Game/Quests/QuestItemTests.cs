/*
 * Checks that items laid out for the town's quests are neither lost nor doubled when the level is
 * loaded again. LayOut spawns the given groups, the player takes what lies there, the level is
 * reloaded, and the same groups are laid out once more. What he still has and what lies there
 * again must together match the first round.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.World.Spawners;
using Gloamvale.Tests.Game.Levels;

namespace Gloamvale.Tests.Game.Quests;

public sealed class QuestItemTests
{
    /// <summary>Everything that the town's quests lay out, in groups small enough to be carried.</summary>
    [Theory]
    [InlineData(SpawnType.PeterChain1Quest1, SpawnType.PeterChain1Quest2, SpawnType.AgathaQuest1)]
    [InlineData(SpawnType.PeterChain1Quest3, SpawnType.PeterChain1QuestKey, SpawnType.AgathaQuest1Key, SpawnType.AgathaQuest2)]
    [InlineData(SpawnType.BrancyQuest2, SpawnType.GiftBox)]
    [InlineData(SpawnType.TutorialKeyQuest, SpawnType.TutorialProps, SpawnType.NormalNeighborQuest)]
    public void WhatHeHasTakenCanStillBeHadAfterTheLevelWasLoadedAnew(params SpawnType[] groups)
    {
        using var level = new WalkedLevel();
        var game = level.Game;
        var laidOut = LayOut(game, groups);
        // The kinds are noted before the reload, because the views belong to the scene that is
        // about to be left.
        var kinds = laidOut.ConvertAll(view => view.ItemType);
        Assert.All(laidOut, view => Assert.True(game.Get<ItemsReferencesMediator>().AddToInventory(view, blockPush: false)));

        // The new scene has the same name as the old one, so only comparing the instances shows
        // that the reload has happened.
        var former = game.Runtime.Scenes.Active;
        game.Get<GameProgressCtrl>().ContinueLevel(Scenes.Level1);
        game.Test.Until(() => game.Runtime.Scenes.Active != former && game.Runtime.Scenes.Active.Name == Scenes.Level1
            && game.Get<ProcessController>().IsProcessed, 60);

        var had = kinds.FindAll(kind => game.Get<IInventoryProvider>().GetInventoryItemsCount(kind) > 0);
        var found = LayOut(game, groups).ConvertAll(view => view.ItemType);
        // Taking a shovel and a key and keeping only the shovel gives one kept and one found,
        // which matches. A lost item makes the right side shorter, and one both kept and laid out
        // again makes it longer.
        Assert.Equal(kinds.Order(), had.Concat(found).Order());

        // The first night's key is the only item that is taken from the player.
        Assert.All(found, static kind => Assert.Equal(ItemType.TractorsKey, kind));
    }

    private static List<BackpackItem> LayOut(TestGame game, SpawnType[] groups) =>
        [.. game.Test.Await(game.Get<SpawnProvider>().SpawnAsync(groups)).OfType<BackpackItem>().Where(view => view.Object.IsActive)];
}
