using Gloamvale.Game.Skins.Boxes;

namespace Gloamvale.Game.Skins;

/// <summary>What the menu and every story level bind to show skins and open their boxes.</summary>
public sealed class SkinsSceneInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<SkinsPool>().As<IDisposable>();
        container.BindInterfaces<SkinBoxLoader>();
    }
}
