/*
 * Each seed, 0 to 2 unless MONKEYS holds another whole number, gets one Monkey that goes through
 * eight rounds of 70 fumbles and a SoberUp, so later rounds start from what earlier ones left.
 */
namespace Gloamvale.Tests.Game.Boot;

public sealed class MonkeyTests
{
    /// <summary>Set MONKEYS for a longer search.</summary>
    public static TheoryData<int> Seeds =>
        [.. Enumerable.Range(0, int.TryParse(Environment.GetEnvironmentVariable("MONKEYS"), out var count) ? count : 3)];

    [Theory]
    [MemberData(nameof(Seeds))]
    [MayLog(Monkey.BareLevel, Monkey.NoServer)]
    public void AClumsyPlayerBreaksNothing(int seed)
    {
        using var monkey = new Monkey(seed);
        for (var round = 0; round < 8; round++)
        {
            monkey.Fumble(times: 70);
            monkey.SoberUp();
        }
    }
}
