/*
 * Ranks the test collections by their place in a list kept by hand, and puts those that aren't in
 * it at the end. The assembly attribute names the class and the assembly as text, so renaming
 * either means changing it too.
 */
using Gloamvale.Tests.Game.Basement;
using Gloamvale.Tests.Game.Battle.Lobbies;
using Gloamvale.Tests.Game.Data;
using Gloamvale.Tests.Game.Levels;
using Gloamvale.Tests.Game.Mars;
using Gloamvale.Tests.Game.Minigames;
using Gloamvale.Tests.Game.Online;
using Gloamvale.Tests.Game.Quests;
using Gloamvale.Tests.Game.Store;
using Gloamvale.Tests.Game.Ui;
using Gloamvale.Tests.Game.World;
using Gloamvale.Tests.Play;
using Xunit.Abstractions;

[assembly: TestCollectionOrderer("Gloamvale.Tests.LongestFirst", "Gloamvale.Tests")]

namespace Gloamvale.Tests;

/// <summary>Starts the longest test classes first. Each runs on one core, and would leave the others idle if it began last.</summary>
public sealed class LongestFirst : ITestCollectionOrderer
{
    /// <summary>
    /// The order is the ranking, so a new long class belongs where its duration puts it.
    /// </summary>
    private static readonly string[] Long =
    [
        nameof(TwoGamesTests), ProgramRun.Screen, ProgramRun.SecondScreen, ProgramRun.ThirdScreen, nameof(MainRoadTests),
        nameof(CloudServerTests), nameof(ErrandTests), nameof(EveryWayOutOfTheStoryTests), nameof(TheThingDownstairsTests),
        nameof(EveryWayOutOfACardTests), nameof(WindowTourTests), nameof(Level1WalkTests), nameof(ContentCheckTests), nameof(StoryTests),
        nameof(TheLastSeedTests), nameof(FirstFramesTests), nameof(BattleWindowTests), nameof(PurchaseTests), nameof(CardboardTownTests),
        nameof(StoryMonkeyTests), nameof(Level1ObjectTests), nameof(Level1LockTests),
    ];

    /// <summary>
    /// The first entry found within the display name decides: EveryWayOutOfTheStoryTests also
    /// contains StoryTests, but ranks 7 and not 13. OrderBy is stable, so collections of equal rank
    /// keep their order.
    /// </summary>
    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> collections) =>
        collections.OrderBy(collection => Array.FindIndex(Long, collection.DisplayName.Contains) is >= 0 and var place
            ? place
            : Long.Length);
}
