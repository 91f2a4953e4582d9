namespace Gloamvale.Game.Core.Processes;

/// <summary>What a scene with a start chain needs: the menu and every level.</summary>
public sealed class ProcessInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.BindInstance(container.Resolve<Runtime>().CreateObject(nameof(AsyncProcessor)).Add<AsyncProcessor>());
        container.Bind<ProcessController>().As<IInitializable>();
    }
}
