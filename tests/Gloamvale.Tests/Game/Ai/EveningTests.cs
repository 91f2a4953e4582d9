/*
 * Plays two minutes of the seeded chase benchmark with a wild player and checks that it records no
 * faults, and that he is chased on Insane but not on Ghost.
 */
using Gloamvale.Benchmarks.Chase;
using Gloamvale.Game.Contracts;

namespace Gloamvale.Tests.Game.Ai;

public sealed class EveningTests
{
    /// <summary>The benchmark "chase" plays a whole hour.</summary>
    [Theory]
    [InlineData(DifficultyMode.Ghost)]
    [InlineData(DifficultyMode.Insane)]
    public void NobodyGetsStuckOrCheatsWhileThePlayerRunsWild(DifficultyMode mode)
    {
        using var game = new TestGame();
        var evening = new Evening(game.Runtime, mode, Temper.Wild, seed: 1);

        evening.Play(minutes: 2);

        Assert.Empty(evening.Faults);
        Assert.Equal(mode != DifficultyMode.Ghost, evening.Chases > 0);
    }
}
