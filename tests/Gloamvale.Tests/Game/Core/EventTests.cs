/*
 * Checks how EventAggregator delivers events: in which order, to which subscribers, and what
 * happens to events raised while a publisher has no aggregator. Listener passes the received value
 * to a delegate, so a test can record or count it, and Knocker is a publisher that holds nothing
 * but its current aggregator. Subscribers come either from container bindings or from Subscribe.
 * Bound publishers get their aggregator from the scene's container, others by Bind or by hand.
 */
using System.Runtime.CompilerServices;
using Gloamvale.Game.Core.Events;

namespace Gloamvale.Tests.Game.Core;

public sealed class EventTests
{
    public interface IKnockEvent : IEvent<IKnockEvent, int>;

    [Fact]
    public void BoundSubscribersHearFirstAndTheListMayChangeDuringDelivery()
    {
        using var game = new TestGame(startServices: false);
        List<string> heard = [];
        Listener Named(string name) => new(_ => heard.Add(name));
        var (removed, added) = (Named("removed"), Named("added"));
        game.Runtime.Project.BindInstance<IKnockEvent>(Named("project"));
        game.Load("A", scene => scene.Container.BindInstance<IKnockEvent>(Named("scene")));
        var events = game.Get<EventAggregator>();
        // The changer is subscribed first, so it acts before the turn of the removed listener.
        // That one must stay silent although it was subscribed twice, and the added one must hear
        // the event already under way.
        var changer = new Listener(_ =>
        {
            events.UnSubscribe<IKnockEvent>(removed);
            events.Subscribe<IKnockEvent>(added);
        });
        events.Subscribe<IKnockEvent>(changer);
        events.Subscribe<IKnockEvent>(removed);
        events.Subscribe<IKnockEvent>(removed);

        events.Publish<IKnockEvent, int>(1);

        Assert.Equal(["scene", "project", "added"], heard);
        // The aggregator does not keep its subscribers alive, so without this the changer could be
        // collected before Publish reaches it.
        GC.KeepAlive(changer);
    }

    [Fact]
    public void DestroyedAndForgottenSubscribersHearNothing()
    {
        using var game = new TestGame(startServices: false);
        game.Load("A");
        var events = game.Get<EventAggregator>();
        var calls = 0;
        var destroyed = game.Runtime.CreateObject("Ear").Add(new Listener(_ => calls++));
        events.Subscribe<IKnockEvent>(destroyed);
        destroyed.Object.Destroy();
        SubscribeAndForget(events, _ => calls++);
        GC.Collect();

        events.Publish<IKnockEvent, int>(1);

        Assert.Equal(0, calls);
    }

    [Fact]
    public void EventsRaisedBetweenScenesArriveInTheNextOneInOrder()
    {
        using var game = new TestGame(startServices: false);
        var publisher = new Knocker();
        List<int> heard = [];
        game.Runtime.Project.BindInstance<IPublisher>(publisher);
        game.Load("A");
        // This scene has no aggregator, so both events must wait through three steps until scene B
        // brings one.
        game.Test.Load(_ => { }, "Without an aggregator");

        publisher.Event1(1);
        publisher.Event1(2);
        game.Test.Step(3);
        game.Load("B", scene => scene.Container.BindInstance<IKnockEvent>(new Listener(heard.Add)));

        Assert.Equal([1, 2], heard);
    }

    [Fact]
    public void AnEventWaitsAlsoForAnAggregatorThatIsSetByHand()
    {
        using var game = new TestGame(startServices: false);
        var publisher = new Knocker();
        List<int> heard = [];
        game.Load("A", scene => scene.Container.BindInstance<IKnockEvent>(new Listener(heard.Add)));
        publisher.Event1(1);
        game.Test.Step(3);

        // The knocker is bound in no container, so the aggregator of scene A does not find it and
        // the event waits for this assignment.
        publisher.EventAggregator = game.Get<EventAggregator>();
        game.Test.Step(2);

        Assert.Equal([1], heard);
    }

    [Fact]
    public void AnAggregatorThatEndsLeavesAPublisherThatAnotherHasBound()
    {
        using var game = new TestGame(startServices: false);
        var (moved, stayed) = (new Knocker(), new Knocker());
        var old = new EventAggregator([moved, stayed], game.Runtime.Project);
        // The second aggregator takes over the moved publisher. Disposing the first may therefore
        // clear just the one that still points to it.
        var next = new EventAggregator([moved], game.Runtime.Project);

        old.Dispose();

        Assert.Equal((next, null), (moved.EventAggregator, stayed.EventAggregator));
    }

    [Fact]
    public void PublishingAllocatesNothingAndAFailureIsLoggedInsteadOfThrown()
    {
        using var game = new TestGame(startServices: false);
        var publisher = new Knocker();
        // Dividing by the value makes 0 a failing event and 1 a harmless one.
        game.Load("A", scene => scene.Container.BindInstance<IKnockEvent>(new Listener(value => _ = 1 / value)));
        game.Get<EventAggregator>().Bind(publisher);
        // A first round lets one-time costs, such as compiling the methods, fall outside the
        // measurement.
        publisher.Event1(1);

        var before = GC.GetAllocatedBytesForCurrentThread();
        publisher.Event1(1);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        publisher.Event1(0);
        Assert.IsType<DivideByZeroException>(Assert.Single(game.Test.TakeExceptions()));
    }

    /// <summary>
    /// Without inlining, no local or temporary of the calling test can still refer to the listener
    /// when the collector runs.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void SubscribeAndForget(EventAggregator events, Action<int> hear) => events.Subscribe<IKnockEvent>(new Listener(hear));

    private sealed class Listener(Action<int> hear) : Component, IKnockEvent
    {
        public void OnEvent(int value) => hear(value);
    }

    private sealed class Knocker : IPublisher<IKnockEvent>
    {
        public EventAggregator? EventAggregator { get; set; }
    }
}
