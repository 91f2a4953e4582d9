/*
 * Binds what a level adds to the duel's rules: its site, the facade that starts and stops the
 * duel, the touch input, the factories and the handler that answers a result.
 */
using Gloamvale.Game.Minigames.Catapult.Views;

namespace Gloamvale.Game.Minigames.Catapult.Level;

public sealed class MiniGameCatapultConcreteInstaller(CatapultSite site) : IInstaller
{
    public void Install(Container container)
    {
        container.BindInstance(site);
        container.Bind<MiniGameCatapultFacade>().AndInterfaces();
        container.Bind<MiniGameCatapultTouchHandler>().AndInterfaces();
        container.Bind<CatapultViewFactory>().AndInterfaces();
        container.Bind<MiniGameCatapultBulletFactory>().AndInterfaces();
        container.Bind<MiniGameCatapultConcreteHandler>().AndInterfaces();
    }
}
