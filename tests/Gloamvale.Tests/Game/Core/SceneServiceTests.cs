using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Processes;

namespace Gloamvale.Tests.Game.Core;

public sealed class SceneServiceTests
{
    [Fact]
    public void StepsRunOneAtATimeByPriorityAndAFailedOneIsPassedBy()
    {
        using var test = new TestRuntime();
        var chain = new ProcessController(test.Runtime);
        List<string> calls = [];
        chain.AddProcess(new Step("a", 0, calls, () => throw new InvalidDataException()));
        chain.AddProcess(new Step("b", -100, calls, () => test.Runtime.Scheduler.Frames(3).AsTask()));
        chain.AddProcess(new Step("c", 0, calls, () => Task.CompletedTask));

        chain.Initialize();
        test.Step(2);
        Assert.Equal(["prepare b"], calls);
        test.Step(2);

        Assert.Equal(["prepare b", "prepare a", "prepare c", "b", "c"], calls);
        Assert.True(chain is { IsProcessed: true, HasFailed: true });
        Assert.Single(test.TakeExceptions());
    }

    [Fact]
    public void ANamesakeNeitherTakesNorRemovesTheFirstObjectsEntry()
    {
        using var test = new TestRuntime();
        var scene = test.Load(scene =>
        {
            scene.Container.Bind<CrossSceneObjectsHolder>();
            scene.Add("Gate").Add(new CrossSceneSceneObject());
            scene.Add("Copy").Add(new CrossSceneSceneObject("Gate"));
            scene.Add("Group").Add(new SceneObjectsGroup("Gate", []));
        });
        var objects = scene.Container.Resolve<CrossSceneObjectsHolder>();

        scene.Find("Copy")!.Destroy();
        Assert.Same(scene.Find("Gate"), objects.Get<SceneObject>("Gate"));

        scene.Find("Gate")!.Destroy();
        Assert.Null(objects.Get<SceneObject>("Gate"));
        Assert.NotNull(objects.Get(new CrossSceneObjectRef<SceneObjectsGroup>("Gate")));
        Assert.Equal(["Couldnot find object \"Gate\" for type \"SceneObject\""], test.TakeErrors());
    }

    [Fact]
    public void ListedObjectsAreKnownBeforeInjectionEvenPastAGapInTheList()
    {
        using var test = new TestRuntime();
        test.Load(scene =>
        {
            scene.Container.Bind<CrossSceneObjectsHolder>();
            scene.Container.Install(new CrossSceneObjectsInstaller([null!, scene.Add("Gate").Add(new CrossSceneSceneObject())]));
            Assert.True(scene.Container.Resolve<CrossSceneObjectsHolder>().Contains<SceneObject>("Gate"));
        });

        Assert.Equal(["crossSceneSceneObjects[0] is missing"], test.TakeErrors());
    }

    [Fact]
    public void InputListenersMayLeaveDuringTheirCallAndARestingAxisIsSilent()
    {
        using var game = new TestGame(startServices: false);
        var input = game.Get<InputManagerBase>();
        List<string> calls = [];
        game.Runtime.Input.Actions.BindAxis("Vertical_M", state => state.IsHeld(Key.Escape) ? 2 : 0);
        input.SubscribeAxis(InputManagerAxis.VerticalLook, value => calls.Add($"axis {value}"));
        input.SubscribeBtnUp(Key.Escape, Once);
        input.SubscribeBtnUp(Key.Escape, () => calls.Add("always"));

        game.Test.Press(Key.Escape);
        game.Test.Press(Key.Escape);

        Assert.Equal(["axis 2", "once", "always", "axis 2", "always"], calls);

        void Once()
        {
            calls.Add("once");
            input.UnSubscribeBtnUp(Key.Escape, Once);
        }
    }

    private sealed class Step(string name, int priority, List<string> calls, Func<Task> prepare) : IProcess
    {
        public int ProcessPriority => priority;

        public Task PreProcess()
        {
            calls.Add("prepare " + name);
            return prepare();
        }

        public Task Process()
        {
            calls.Add(name);
            return Task.CompletedTask;
        }
    }
}
