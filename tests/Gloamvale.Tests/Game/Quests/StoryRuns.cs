using System.Collections;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Scripting.Solving;
using Xunit.Abstractions;

namespace Gloamvale.Tests.Game.Quests;

/// <summary>For tests that play a whole quest. The suite takes a sample of their runs, and STORY=all every one.</summary>
internal static class StoryRuns
{
    private const int FramesBeforeTheCatch = 400;

    public static bool AreAllWanted => Environment.GetEnvironmentVariable("STORY") == "all";

    public static TheoryData<DifficultyMode> Modes(params DifficultyMode[] sample) =>
        [.. AreAllWanted ? Enum.GetValues<DifficultyMode>() : sample];

    /// <summary>Breaks the moves off in their middle: the player is caught, takes no second chance, and the level begins anew.</summary>
    public static void LoseACatchDuring(this TestGame game, Solver player, IEnumerable moves)
    {
        game.Play(moves.Cast<object>().Take(FramesBeforeTheCatch));
        game.Runtime.Input.FeedKey(Key.W, isDown: false);
        game.Play(player.Settle());

        var level = game.Runtime.Scenes.Active;
        game.Get<PlayerControllerNew>().Catch();
        game.Get<RebornHandler>().Reload();
        game.Test.Until(() => game.Runtime.Scenes.Active is var now && now != level && now.Name == level.Name, seconds: 30);
        game.Play(player.Settle());
    }

    /// <summary>Writes the test player's catches and failed tries into the test's output, to explain a run that went wrong.</summary>
    public static void FollowTestPlayer(this ITestOutputHelper output, Runtime runtime) => runtime.Log.Written += entry =>
    {
        if (entry.Text.Contains("test player"))
            output.WriteLine($"  {runtime.Clock.Time:F0} s: {entry.Text}");
    };
}
