using Gloamvale.Game.Rewards.SeasonPass;

namespace Gloamvale.Tests.Game.Rewards;

public sealed class VexelPassManagerTests
{
    [Fact]
    public void ARunningGameRenewsItsTasksEveryNight()
    {
        using var season = new SeasonGame().Visit(new DateTime(2027, 1, 10, 23, 59, 0));
        List<string> days = [Tasks()];
        for (var night = 0; night < 3; night++)
        {
            season.Now += TimeSpan.FromDays(1);
            season.Game.Test.Step(2);
            days.Add(Tasks());
        }

        Assert.Equal(4, days.Distinct().Count());
        Assert.All(days, day => Assert.Equal(4, day.Split(' ').Length));

        string Tasks() => string.Join(' ', season.DailyTasks.TasksData.Select(task => task.Index));
    }
}
