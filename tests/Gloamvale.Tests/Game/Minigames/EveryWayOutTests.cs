/*
 * Takes each mini-game through each way it can be left at each stage, once from the story and once
 * from its card in the menu. The table in Minigame says how a game is started and what it gives,
 * and Endings turns that into pairs of stage and way out. Both tests walk through these pairs with
 * one MinigameVisit, so each round begins with what the round before has left. They check the
 * gains while the result is shown and again after leaving.
 */
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests;
using Xunit.Abstractions;
using static Gloamvale.Game.Quests.TaskId;
using static Gloamvale.Tests.Game.Minigames.MinigameVisit;

namespace Gloamvale.Tests.Game.Minigames;

public enum Stage
{
    /// <summary>The first frame.</summary>
    Starting,
    Playing,

    /// <summary>The first frame that shows the result.</summary>
    Lost,
    Won,
}

public enum WayOut
{
    /// <summary>The player just waits, and accepts a second chance.</summary>
    Patience,
    /// <summary>
    /// Leaves by the key, and accepts if the game asks for confirmation.
    /// </summary>
    TheKey,
    LeavingTheLevel,
}

/// <param name="Trigger">The thing or person that starts it in the story.</param>
internal sealed record Minigame(string Trigger, TaskId Task = Default, MiniGameType Card = MiniGameType.None)
{
    /// <summary>
    /// Games without a Card are left out of the card tests. StoryApples is set only where the story
    /// itself pays: the lever gives 7 apples when started by its card, but none in the story, where
    /// its gain is the finished task.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Minigame> All = new Dictionary<string, Minigame>
    {
        ["Lever"] = new("Vis_NeighborServerLever", Neighbor_Quest1_Task10, MiniGameType.Lever),
        ["Bugs"] = new("Vis_MaryBasementComputer", Neighbor_Quest1_Mary_Task10, MiniGameType.Bugs),
        ["Dendroid"] = new("Pt_Peter", PeterChain1_Quest3_Task6, MiniGameType.Dendroid),
        ["Robocat"] = new("Vis_AgathaComputer", Agatha_Quest2_Task7, MiniGameType.Robocat),
        ["Catapult"] = new("Vis_MiniGameFakeCatapult", Neighbor_Quest1_Task7, MiniGameType.Catapult) { StoryApples = Prize },
        ["Wires"] = new("ErrandsFuseBox", PeterChain1_Quest3_Task5) { CanBeLost = false },
        ["Course"] = new("Pt_Courier") { StoryApples = Prize, Consent = "click AcceptAds\nuntil object JumpingPuzzleController" },
        ["Cameras"] = new("Pt_PoliceVanConsole") { Glyphs = 1, Approach = "place Zone_PoliceVan_Safe\nwait 0.2" },
    };

    /// <summary>What has to be played before the trigger is used, and after that.</summary>
    public string Approach { get; init; } = "";

    /// <inheritdoc cref="Approach"/>
    public string Consent { get; init; } = "";

    /// <summary>
    /// False takes the endings at Stage.Lost out of Endings.
    /// </summary>
    public bool CanBeLost { get; init; } = true;

    public int StoryApples { get; init; }

    public int Glyphs { get; init; }

    /// <summary>
    /// Winning goes with all three ways, losing too if the game can be lost, and the two early
    /// stages with all but Patience. That makes 3 + 3 + 2 + 2 = 10 endings, or 7 for a game that
    /// can't be lost. They follow the order of the enum, so the wins come last.
    /// </summary>
    public IEnumerable<(Stage Stage, WayOut Way)> Endings =>
        from stage in Enum.GetValues<Stage>()
        from way in Enum.GetValues<WayOut>()
        where stage == Stage.Won || (stage == Stage.Lost ? CanBeLost : way != WayOut.Patience)
        select (stage, way);
}

public sealed class EveryWayOutOfTheStoryTests(ITestOutputHelper output)
{
    public static TheoryData<string> Games => [.. Minigame.All.Keys];

    [Theory]
    [MemberData(nameof(Games))]
    public void TheLevelComesBackAndOnlyAWinCounts(string name)
    {
        var game = Minigame.All[name];
        using var visit = new MinigameVisit(game);
        foreach (var (stage, way) in game.Endings)
        {
            output.WriteLine($"{stage}, {way}");
            visit.StartInTheStory();
            visit.PlayUntil(stage);
            var isWon = stage == Stage.Won;

            // The prize is already there while the result is shown, as the game could be killed then.
            Assert.Equal(isWon ? (game.StoryApples, game.Glyphs) : default, (visit.Gains.Apples, visit.Gains.Glyphs));
            visit.GoOut(way);
            visit.ReturnToTheStory();

            visit.AssertTheLevelIsBack();
            // A game without a task expects false here even after a win. For an ending without a
            // win, default stands for no task, no apples and no glyphs.
            Assert.Equal(isWon ? (game.Task != Default, game.StoryApples, game.Glyphs) : default, visit.Gains);
        }
    }
}

public sealed class EveryWayOutOfACardTests(ITestOutputHelper output)
{
    public static TheoryData<string> Games => [.. Minigame.All.Keys.Where(name => Minigame.All[name].Card != MiniGameType.None)];

    [Theory]
    [MemberData(nameof(Games))]
    public void TheMenuComesBackOnlyAWinPaysAndTheStoryIsUntouched(string name)
    {
        var game = Minigame.All[name];
        using var visit = new MinigameVisit(game);
        // Taken once before the first round and compared after each one, so a change by any round,
        // even a won one, is found.
        var story = visit.SavedStory();
        foreach (var (stage, way) in game.Endings)
        {
            output.WriteLine($"{stage}, {way}");
            visit.StartByItsCard();
            visit.PlayUntil(stage);
            var prize = stage == Stage.Won ? Prize : 0;
            Assert.Equal(prize, visit.Gains.Apples);
            visit.GoOut(way);
            visit.AwaitTheMenu();

            // A win from the card pays its apples, but must neither complete the task nor add a
            // glyph.
            Assert.Equal((false, prize, 0), visit.Gains);
            Assert.Equal(story, visit.SavedStory());
        }

        // After all the card rounds the story is entered in the usual way, to show that its level
        // still works.
        visit.ReturnToTheStory();
        visit.AssertTheLevelIsBack();
    }
}
