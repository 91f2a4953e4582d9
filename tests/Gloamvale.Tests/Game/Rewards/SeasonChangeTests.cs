using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Store.Local;
using Gloamvale.Game.Store.Platform;
using Gloamvale.Tests.Game.Store;

namespace Gloamvale.Tests.Game.Rewards;

/// <summary>When a season changes, every prize that was earned in the old one is paid once.</summary>
public sealed class SeasonChangeTests
{
    private static readonly DateTime FirstDay = new(2026, 12, 1);

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    [InlineData(3, true)]
    [MayLog("Json deserialization error", "reached end of data")]
    public void ThroughFiveYearsEveryPrizeThatWasEarnedIsPaidOnce(int seed, bool isGolden)
    {
        using var season = new SeasonGame(ownsGoldenPass: isGolden);
        var (chance, paid, earned) = (new Random(seed), new Ledger(), new List<string>());
        for (var number = 0; number < 20; number++)
        {
            var visits = chance.Next(5);
            for (var visit = 0; visit < visits; visit++)
            {
                var date = StartOf(number).AddDays(80 / visits * visit + chance.Next(10)).AddHours(12);
                if (chance.Next(4) == 0)
                    Visit(date, Unreadable(chance));
                if (chance.Next(6) == 0)
                    Visit(new DateTime(2001, 1, 1), Record(steps: 8));

                // The season's record may have gained or lost a step meanwhile.
                Visit(date, Record(steps: 8 + chance.Next(2)));
                season.Pass.AddPoints(chance.Next(160));
                foreach (var anchor in season.Pass.AnchorsData.Where(_ => chance.Next(3) == 0))
                {
                    season.Pass.ClaimReward(anchor.Index, golden: false);
                    season.Pass.ClaimReward(anchor.Index, golden: true);
                    season.Pass.ClaimReward(anchor.Index, golden: true);
                }

                season.Game.Test.Step();
                if (chance.Next(2) == 0)
                    season.PayEndedSeasons();
            }

            for (var step = 0; visits > 0 && step < season.Pass.EarnedPoints / 100; step++)
                earned.AddRange(isGolden ? [Prize(number, step, false), Prize(number, step, true)] : [Prize(number, step, false)]);
        }

        Visit(StartOf(20), Record(steps: 8));
        season.PayEndedSeasons();

        Assert.InRange(earned.Count, 20, 400);
        Assert.Equal(earned.Order(), paid.Names.Order());

        void Visit(DateTime date, string record)
        {
            season.Record = record;
            season.Visit(date, scene => scene.Container.BindInstance<IPayoutProvider>(paid));
        }
    }

    [Fact]
    public void AKillAtAnyStepOfTheChangeNeitherLosesNorDoublesAPrize()
    {
        List<TempFolder> left = [];
        using (var folder = new TempFolder())
        using (var season = new SeasonGame(folder.Path, ownsGoldenPass: true))
        {
            season.Visit(FirstDay.AddDays(3));
            season.Game.Get<IHoldersRegistry>().Flushing += () => left.Add(folder.Snapshot());
            season.Pass.AddPoints(60);
            season.Game.Test.Step();
            season.Pass.ClaimReward(0, golden: false);
            season.Game.Test.Step();
            season.Visit(FirstDay.AddMonths(4));
            season.PayEndedSeasons();
            season.Game.Test.Step(2);
        }

        // The first two copies were made before the points were saved, and bring nothing.
        var apples = left.ConvertAll(each =>
        {
            using (each)
            using (var season = new SeasonGame(each.Path, ownsGoldenPass: true))
            {
                season.Visit(FirstDay.AddMonths(4));
                season.PayEndedSeasons();
                return season.Game.Apples();
            }
        });
        Assert.Equal([0, 40], apples.Distinct());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AStartWithTheClockInANextSeasonCostsNothingAndPaysNothingTwice(bool isPaidMeanwhile)
    {
        var paid = new Ledger();
        using var season = new SeasonGame(ownsGoldenPass: true) { Record = Record(steps: 4) };
        Visit(FirstDay);
        season.Pass.AddPoints(250);
        season.Pass.ClaimReward(0, golden: false);
        season.Game.Test.Step();

        Visit(FirstDay.AddMonths(4));
        Assert.Equal(0, season.Pass.EarnedPoints);
        if (isPaidMeanwhile)
            season.PayEndedSeasons();
        Visit(FirstDay.AddDays(1));
        Assert.Equal(250, season.Pass.EarnedPoints);

        season.Pass.AddPoints(50);
        foreach (var (step, isGolden) in from step in Enumerable.Range(0, 3) from isGolden in (bool[])[false, true] select (step, isGolden))
            season.Pass.ClaimReward(step, isGolden);
        season.Game.Test.Step();
        Visit(FirstDay.AddMonths(4));
        season.PayEndedSeasons();

        Assert.Equal(from step in Enumerable.Range(0, 3) from isGolden in (bool[])[false, true] select Prize(0, step, isGolden),
            paid.Names.Order());

        void Visit(DateTime date) => season.Visit(date, scene => scene.Container.BindInstance<IPayoutProvider>(paid));
    }

    [Fact]
    public void ADateThatCanNoLongerBeReadHoldsItsSeasonUntilTheNextOneRuns()
    {
        using var season = new SeasonGame().Visit(FirstDay);
        season.Pass.AddPoints(60);
        season.Game.Get<Gloamvale.Game.Core.Config.IConfigHolder>().Get(out VexelPassConfig record);
        season.Record = SeasonGame.Text(record with { endDate = "the first of March" });

        season.Visit(FirstDay.AddDays(1));
        Assert.Equal((false, 60), (season.Pass.HasPass, season.Save.points));
        season.Visit(FirstDay.AddMonths(3)).PayEndedSeasons();
        Assert.Equal((true, 0, 10), (season.Pass.HasPass, season.Save.points, season.Game.Apples()));
    }

    [Fact]
    public void WithoutTheStoreASeasonThatIsOverKeepsItsGoldenPrizes()
    {
        using var season = new SeasonGame(ownsGoldenPass: true).Visit(FirstDay);
        season.Pass.AddPoints(60);
        Connect(StoreFault.ConnectionFails);
        season.Visit(FirstDay.AddMonths(4)).PayEndedSeasons();
        Assert.Equal((false, 0, 60), (season.Pass.HasPass, season.Game.Apples(), season.Save.points));

        Connect(StoreFault.None);
        season.Visit().PayEndedSeasons();
        Assert.Equal((true, 40, 0), (season.Pass.HasPass, season.Game.Apples(), season.Save.points));

        void Connect(StoreFault fault)
        {
            season.Game.Get<LocalStore>().Fault = fault;
            season.Game.Test.Await(season.Game.Get<StoreProvider>().Initialize(force: true));
            season.OwnGoldenPass();
        }
    }

    [Fact]
    public void TheGamesOwnSeasonsFollowEachOtherWithoutAGap()
    {
        using var season = new SeasonGame().Visit(FirstDay);
        season.Game.Get<Gloamvale.Game.Core.Config.IConfigHolder>().Get(out VexelPassConfig record);
        var all = VexelPassSeasons.All(record);

        Assert.Equal((22, FirstDay, new DateTime(2060, 1, 1)), (all.Count, all[0].Start, all[^1].End));
        Assert.All(all.Zip(all.Skip(1)), pair => Assert.Equal(pair.First.End, pair.Second.Start));
    }

    private static DateTime StartOf(int number) => FirstDay.AddMonths(3 * number);

    private static string DateOf(int number) => StartOf(number).ToString("dd.MM.yyyy");

    private static string Prize(int season, int step, bool golden) => $"{season}/{step}/{(golden ? "golden" : "free")}";

    private static string Record(int steps)
    {
        var (winter, others) = (Season(0), Enumerable.Range(1, 20).Select(Season));
        return SeasonGame.Text(new()
        {
            startDate = winter.startDate,
            endDate = winter.endDate,
            goldenPassProductId = winter.goldenPassProductId,
            anchors = winter.anchors,
            nextPasses = [.. others],
        });

        VexelPassSeasonConfig Season(int number) => new()
        {
            startDate = DateOf(number),
            endDate = DateOf(number + 1),
            goldenPassProductId = "golden_pass_winter",
            anchors = SeasonGame.Steps(steps, (step, golden) => new ProductPayout { name = Prize(number, step, golden) }),
        };
    }

    private static string Unreadable(Random chance) => chance.Next(4) switch
    {
        0 => "{}",
        1 => Record(steps: 8).Replace("correctParseMarker", "marker"),
        2 => Record(steps: 8).Replace(".20", "/20"),
        _ => Record(steps: 8)[..100],
    };

    private sealed class Ledger : IPayoutProvider
    {
        public List<string> Names { get; } = [];

        public void GivePayout(string? source, IEnumerable<ProductPayout> payouts) =>
            Names.AddRange(payouts.Select(payout => payout.name!));
    }
}
