using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Conditions;
using Gloamvale.Game.Quests.Hubs;
using static Gloamvale.Game.Quests.Hubs.ConditionHubAttribute;

namespace Gloamvale.Tests.Game.Quests;

public sealed class HubTests
{
    private readonly List<string> _fired = [];
    private readonly Switch _a = new();
    private readonly Switch _b = new();
    private readonly Switch _c = new();

    [Fact]
    public void WhenAHubsConditionNoLongerHoldsThoseAfterItAreReset()
    {
        using var game = new TestGame();
        Run(game, entry => Hub(Hub(entry, "A", _a), "B", _b));

        Assert.Equal(["-A +A -B +B", "-A", "+A +B"], [After(_a, _b), After(_a), After(_a)]);
        _a.Flip();
        Assert.False(_b.IsTracking);
    }

    [Fact]
    public void AHubThatSavesTakesThoseBeforeItAlongAndNoneLooksAtItsConditionAgain()
    {
        using var folder = new TempFolder();
        foreach (var expected in new[] { "-A +A -B +B -C", "+A +B -C" })
        {
            using var game = new TestGame(folder.Path);
            Run(game, entry => Hub(Hub(Hub(entry, "A", _a), "B", _b, SaveOnTrue), "C", _c));

            Assert.Equal(expected, After(_a, _b));
            Assert.Equal((false, false, true), (_a.IsTracking, _b.IsTracking, _c.IsTracking));
        }
    }

    [Fact]
    public void AnAlwaysOnHubOutlastsTheFixingOfALaterOne()
    {
        using var game = new TestGame();
        Run(game, entry => Hub(Hub(entry, "A", _a, AlwaysOn), "B", _b, FixedOnTrue));

        Assert.Equal("-A +A -B +B -A", After(_a, _b, _a));
    }

    [Fact]
    public void AJoinFallsBackWhenABranchDoesAndSavesAllItsBranches()
    {
        using var game = new TestGame();
        Run(game, entry =>
        {
            var (split, join) = (entry.InTurn(), new WaitAllQuestNode(2));
            Hub(split.Next(), "A", _a).Then(join.In(0));
            Hub(split.Next(), "B", _b).Then(join.In(1));
            Hub(join, "C", _c, SaveOnTrue);
        });

        Assert.Equal(["-A -B +A +B -C", "-A", "+A +C"], [After(_a, _b), After(_a, _c), After(_a)]);
        Assert.Equal(3, game.Get<ConditionHubHolder>().GetData(5).data!.Count(hub => hub.invokeStatus));
    }

    [Fact]
    public void AWriteOfTheStatusStopsTheHubThatLedIntoTheQuestAndADeadQuestIsNotEntered()
    {
        using var game = new TestGame();
        game.Get<QuestStatusHolder>().SetData(7, QuestStatus.Dead);
        Run(game, entry =>
        {
            var split = Hub(entry, "A", _a).InTurn();
            foreach (var id in new[] { 7, 8 })
                split.Next().Then(new QuestMacroNodeWrapper(id, "Inner", (_, inside, _) => inside.Do(() => _fired.Add($"{id}"))));
        });

        Assert.Equal(("-A +A 8", true), (After(_a), _a.IsTracking));
        game.Get<QuestStatusHolder>().SetData(8, QuestStatus.Accepted);
        Assert.False(_a.IsTracking);
    }

    [Fact]
    public void AnObserverThatThrowsDoesNotFreezeTheHub()
    {
        using var game = new TestGame();
        var hub = new ConditionHub.Factory(game.Get<ConditionHubHolder>(), game.Runtime.Log)
            .Create(None, false, null, [new(ConditionSign.None, _a)], 5, "A");
        hub.Attach(new Thrower(_fired));
        hub.Invoke();

        Assert.Equal("False True False", After(_a, _a));
        Assert.Equal(2, game.Test.TakeExceptions().Count);
    }

    [Fact]
    public void TheSavedStatusOfAHubIsHeardWhileItIsTracked()
    {
        using var game = new TestGame();
        Run(game, entry =>
        {
            var split = entry.InTurn();
            Hub(split.Next(), "A", _a, SaveOnTrue);
            Hub(split.Next(), "B", _b, SaveOnTrue);
            Hub(split.Next(), "C", new Gloamvale.Game.Quests.Nodes.ConditionHubSavedStatusConditionNode("B").Condition);
        });

        Assert.Equal("-A -B -C +A +C +B", After(_a, _b));
    }

    [Fact]
    public void ASavedCountComesBackAndAResetFindsTheDefault()
    {
        using var folder = new TempFolder();
        var start = new CountProgress(1, 3);
        using (var first = new TestGame(folder.Path))
        {
            var counted = first.Runtime.Project.Inject(new Counter(start));
            counted.Attach(new GroupCondition([]));
            counted.Progress.Count = 3;
        }

        using var game = new TestGame(folder.Path);
        var counter = game.Runtime.Project.Inject(new Counter(start));
        Assert.Equal(("[3/3]", true), ($"{counter.Progress}", counter.State));
        counter.Reset();
        Assert.Equal(("[1/3]", false), ($"{counter.Progress}", counter.State));
    }

    private static void Run(TestGame game, Action<FlowOutput> wire) => game.Load("Test", scene =>
    {
        scene.Container.Bind<ConditionHub.Factory>();
        scene.Add("Chain").Add(new GraphOwner(new FlowGraph(
            "Chain", graph => graph.OnStart().Then(new QuestMacroNodeWrapper(5, "Quest", (_, entry, _) => wire(entry))))));
    });

    private IFlowSource Hub(IFlowSource from, string uid, Value<QuestCondition> condition, ConditionHubAttribute attribute = None)
    {
        var hub = from.Then(new ConditionHubNode
        {
            Uid = uid,
            Conditions = [new(ConditionSign.None, condition)],
            Attribute = attribute,
            AlwaysOnOut = true,
        });
        hub.False.Do(() => _fired.Add($"-{uid}"));
        return hub.True.Do(() => _fired.Add($"+{uid}"));
    }

    private string After(params Switch[] flipped)
    {
        Array.ForEach(flipped, each => each.Flip());
        var fired = string.Join(' ', _fired);
        _fired.Clear();
        return fired;
    }

    private sealed class Switch : QuestCondition
    {
        public bool IsTracking { get; private set; }

        public void Flip() => SetState(!State);

        protected override void StartTracking() => IsTracking = true;

        protected override void StopTracking() => IsTracking = false;
    }

    private sealed class Counter(CountProgress start) : QuestConditionProgress<CountProgress>(new(5, "n", ConditionAttribute.Save), start);

    private sealed class Thrower(List<string> heard) : IConditionHubStateObserver
    {
        public void HubStateHandle(bool? state)
        {
            if (state is not null)
                heard.Add($"{state}");
            if (state == false)
                throw new InvalidOperationException();
        }
    }
}
