namespace Gloamvale.Game.Skins;

/// <summary>What the menu and every story level bind to show skins.</summary>
public sealed class SkinsSceneInstaller : IInstaller
{
    public void Install(Container container) => container.Bind<SkinsPool>().As<IDisposable>();
}
