/*
 * Checks how a container binds, makes, starts, ticks, injects and disposes of services. xUnit
 * makes a new instance of the class for each test, and with it a fresh _project and an empty
 * _calls list. The list is bound in _project, so the container can hand it to Wheel, Cart and the
 * components, which write down when they are made, injected or disposed of; most tests compare its
 * order. Child containers add bindings of their own and fall back on those of _project.
 */
namespace Gloamvale.Tests.Engine.Composition;

public sealed class ContainerTests
{
    private readonly Log _log = new();
    private readonly Container _project;
    private readonly List<string> _calls = [];

    public ContainerTests()
    {
        _project = new Container(_log);
        _project.BindInstance(_calls);
    }

    public interface IPart;

    [Fact]
    public void OneInstanceStandsBehindAllContractsAndListsGiveOwnBindingsFirst()
    {
        var scene = _project.CreateChild();
        _project.Bind<Wheel>().AndInterfaces();
        scene.Bind<IPart, Horn>();
        scene.Bind<IPart, Horn>().WithId("Spare");

        // Horn comes first as the scene's own binding, although Wheel was bound earlier in the
        // parent, and the spare is left out because it has an id.
        var parts = scene.Resolve<IReadOnlyList<IPart>>();

        Assert.Equal([typeof(Horn), typeof(Wheel)], parts.Select(part => part.GetType()));
        Assert.Same(parts[1], scene.Resolve<Wheel>());
        Assert.Same(parts[0], scene.Resolve<IPart>());
        Assert.NotSame(parts[0], scene.Resolve<IPart>("Spare"));
        Assert.False(scene.Has<Horn>());
    }

    [Fact]
    public void ServicesStartInBindingOrderAfterTheHookAndAreDisposedBeforeWhatTheyNeed()
    {
        _project.FirstResolving += () => _calls.Add("hook");
        // Cart is bound first but its constructor asks for Wheel, so Wheel is made before it and
        // outlives it. Horn is bound as itself and not as IPart, which leaves Cart's optional horn
        // null.
        _project.Bind<Cart>().Eager().WithArguments("red");
        _project.Bind<Horn>();
        _project.Bind<Wheel>();

        _project.Start();
        _project.Dispose();

        Assert.Equal(["hook", "wheel", "red cart without horn", "cart gone", "wheel gone"], _calls);
    }

    [Fact]
    public void BindingGoesOnInARunningContainerAndAFailingServiceIsPassedBy()
    {
        List<string> errors = [];
        _log.Written += entry => errors.Add(entry.Text);
        _project.Start();
        _project.Bind<Cart>().Eager().WithArguments("red");
        // Binds Wheel as IPart and IDisposable but not as Wheel, so Cart can't be made, while
        // Wheel itself still is.
        _project.BindInterfaces<Wheel>();

        _project.Start();
        _project.Start();

        Assert.Equal(["wheel"], _calls);
        Assert.Equal("Starting Cart: Wheel, which Cart asks for, is not bound.", Assert.Single(errors));
    }

    [Fact]
    public void AServiceMayBindAndStartMoreWhileItIsBeingMade()
    {
        _project.BindFunction<ITickable>(container =>
        {
            container.BindInterfaces<Wheel>();
            container.Start();
            return new Ticker(() => _calls.Add("tick"));
        });

        _project.Start();
        _project.Tick();

        Assert.Equal(["wheel", "tick"], _calls);
    }

    [Fact]
    public void AWindowThatClosesInItsTickIsTickedNoFurtherAndCostsTheNextOneNoFrame()
    {
        var (first, second) = (_project.CreateChild(), _project.CreateChild());
        // Disposes of the container while its own tickables and the children of _project are being
        // gone through, which may neither reach the next ticker of first nor skip second.
        first.Tickables.Add(new Ticker(first.Dispose));
        first.Tickables.Add(new Ticker(() => _calls.Add("first")));
        second.Tickables.Add(new Ticker(() => _calls.Add("second")));

        _project.Tick();

        Assert.Equal(["second"], _calls);
    }

    [Fact]
    public void WhatIsCreatedTakesArgumentsAndATransientIsNewEachTime()
    {
        _project.Bind<Wheel>().Transient();
        _project.Bind<IPart, Horn>();

        // Cart is not bound; Create takes the colour from its arguments and the rest from the
        // bindings, with a new Wheel for each call.
        _project.Create<Cart>("red");
        _project.Create<Cart>("blue");

        Assert.Equal(["wheel", "red cart with horn", "wheel", "blue cart with horn"], _calls);
    }

    [Fact]
    public void ACycleIsReportedWithItsChain()
    {
        _project.Bind<Hen>();
        _project.Bind<Egg>();

        Assert.Contains("Hen > Egg > Hen", Assert.Throws<CompositionException>(() => _project.Resolve<Hen>()).Message);
    }

    [Fact]
    public void AMarkedPropertyThatCannotBeSetIsNotPassedOver() =>
        Assert.Throws<ArgumentException>(() => _project.Inject(new Locked()));

    [Fact]
    public void PrivateMembersOfBaseClassesAreInjectedFirst()
    {
        _project.Inject(new Derived());

        Assert.Equal(["base", "derived"], _calls);
    }

    [Fact]
    public void AComponentThatAnotherAsksForIsInjectedAtThatMomentAndOnlyOnce()
    {
        using var test = new TestRuntime();
        test.Load(scene =>
        {
            scene.Container.BindInstance(_calls);
            // Asker comes first and asks for Derived, which therefore has to be injected ahead of
            // its own turn and passed over when that comes.
            scene.Add("Asker").Add<Asker>();
            scene.Container.BindInstance(scene.Add("Asked").Add<Derived>());
        });

        Assert.Equal(["base", "derived", "asker"], _calls);
    }

    private sealed class Ticker(Action tick) : ITickable
    {
        public void Tick() => tick();
    }

    private sealed class Horn : IPart;

    private sealed class Wheel : IPart, IDisposable
    {
        private readonly List<string> _calls;

        public Wheel(List<string> calls) => (_calls = calls).Add("wheel");

        public void Dispose() => _calls.Add("wheel gone");
    }

    private sealed class Cart : IDisposable
    {
        private readonly List<string> _calls;

        public Cart(Wheel _, List<string> calls, string colour, IPart? horn = null) =>
            (_calls = calls).Add($"{colour} cart {(horn is null ? "without" : "with")} horn");

        public void Dispose() => _calls.Add("cart gone");
    }

    private sealed record Hen(Egg Egg);

    private sealed record Egg(Hen Hen);

    private sealed class Locked
    {
        [Inject]
        public List<string> Calls { get; } = [];
    }

    private class Base : Component
    {
        /// <summary>
        /// Has to be set before Construct runs, which would otherwise fail on null. Being private,
        /// it is found only by looking at Base itself and not through Derived.
        /// </summary>
        [Inject]
        private List<string> Calls { get; set; } = null!;

        [Inject]
        public void Construct() => Calls.Add("base");
    }

    private sealed class Derived : Base
    {
        /// <summary>
        /// An overload and not an override, so the container calls it as well as the one in Base.
        /// </summary>
        [Inject]
        public void Construct(List<string> calls) => calls.Add("derived");
    }

    private sealed class Asker : Component
    {
        [Inject]
        public void Construct(Derived _, List<string> calls) => calls.Add("asker");
    }
}
