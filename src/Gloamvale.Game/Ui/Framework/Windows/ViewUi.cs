using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Events;

namespace Gloamvale.Game.Ui.Framework.Windows;

/// <summary>The base of every window's view. The forms with more type arguments bind the controller under those events.</summary>
public abstract class ViewUi<TController> : ScenarioView, IWindowView where TController : IWindowController
{
    private Type[] _controllerTypes = [];
    private Container? _boundIn;

    public EventAggregator? EventAggregator { get; set; }

    public virtual WindowCanvasConfig CanvasConfig => new();

    protected WindowInfrastructure Infrastructure { get; private set; } = null!;

    public virtual Task Initialize() => Task.CompletedTask;

    public virtual void Block()
    {
    }

    public virtual void Unblock()
    {
    }

    public void SetData(WindowInfrastructure infrastructure, Canvas canvas) => (Infrastructure, Canvas) = (infrastructure, canvas);

    public async Task<IWindowController> Install(Container container)
    {
        // Bindings can't be taken back, so after a failure the next attempt uses those that the view has made.
        var view = (ViewUi<TController>)await container.Resolve<ScenarioViewPool>().Pop(Type);
        return (view._boundIn ??= view.BindIn(container)).Resolve<TController>();
    }

    Task IWindowView.OnPop() => BeginOpening();

    void IWindowView.OnPush() => EndOpening();

    /// <summary>Calls <see cref="BindController"/> with the events that the controller hears.</summary>
    protected virtual void InstallBindings() => BindController();

    protected void BindController(params Type[] contracts) => _controllerTypes = contracts;

    /// <summary>The contracts under which the controller's constructor finds this view.</summary>
    protected virtual Type[] GetContactTypes() => [GetType()];

    /// <summary>A click plays the button sound and then runs the action, which usually publishes an event.</summary>
    protected void OnClick(Button button, Action action) => button.Clicked += () =>
    {
        // A window stays in view while its scene is being left, but it has had its answer.
        if (Token.IsCancellationRequested)
            return;

        Infrastructure.AudioSystem.PlaySound(UiSounds.Button);
        action();
    };

    private Container BindIn(Container scene)
    {
        var container = this.Has(WindowAttribute.AsTransient) ? scene.CreateChild() : scene;
        InstallBindings();

        // From a function, so that the window builder alone disposes of it.
        container.BindFunction(_ => container.Create<TController>()).As(_controllerTypes);
        container.BindInstance<object>(this).As(GetContactTypes());
        new EventAggregator([], container).Bind(this);
        return container;
    }
}

public abstract class ViewUi<TController, TEvent> : ViewUi<TController>, IPublisher<TEvent>
    where TController : IWindowController, TEvent where TEvent : IEventBase
{
    protected override void InstallBindings() => BindController(typeof(TEvent));
}

public abstract class ViewUi<TController, TEvent1, TEvent2> : ViewUi<TController>, IPublisher<TEvent1, TEvent2>
    where TController : IWindowController, TEvent1, TEvent2 where TEvent1 : IEventBase where TEvent2 : IEventBase
{
    protected override void InstallBindings() => BindController(typeof(TEvent1), typeof(TEvent2));
}

public abstract class ViewUi<TController, TEvent1, TEvent2, TEvent3> : ViewUi<TController>, IPublisher<TEvent1, TEvent2, TEvent3>
    where TController : IWindowController, TEvent1, TEvent2, TEvent3
    where TEvent1 : IEventBase where TEvent2 : IEventBase where TEvent3 : IEventBase
{
    protected override void InstallBindings() => BindController(typeof(TEvent1), typeof(TEvent2), typeof(TEvent3));
}
