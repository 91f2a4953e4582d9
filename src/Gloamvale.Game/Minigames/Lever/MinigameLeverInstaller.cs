/*
 * Binds the parts of the lever game to one place in a level. The handlers find each other through
 * the data holder and the facade, so they all have to be given the same two.
 */
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Minigames.Lever;

/// <param name="Plate">Where the game's view stands.</param>
public sealed record LeverSite(SceneObject Panel, SceneObject Handle, SceneObject Plate);

public sealed class MinigameLeverInstaller(LeverSite site) : IInstaller
{
    public void Install(Container container)
    {
        // MinigameLeverViewHandler spawns by this type and casts the first result to
        // MinigameLeverView, so that view has to stay first in the list.
        container.Install(new SpawnInstaller(new SpawnData(SpawnType.MinigameLever, [new(nameof(MinigameLeverView), parent: site.Plate)])));
        container.BindInstance(site);
        container.Bind<MinigameLeverDataHolder>();
        container.Bind<MinigameLeverFacade>().AndInterfaces();
        // No other class here asks for the handlers, so they are created eagerly; otherwise
        // nothing would listen to the round.
        container.Bind<MinigameLeverProgressHandler>().Eager();
        container.Bind<MinigameLeverWorldHandler>().Eager();
        container.Bind<MinigameLeverTimeHandler>().Eager();
        container.Bind<MinigameLeverViewHandler>().Eager();
        container.Bind<MinigameLeverUIHandler>().Eager();
        container.Bind<MinigameLeverSafetyHandler>().Eager();
        container.Bind<MinigameLeverPlayerShockHandler>().Eager();
        container.Bind<LeverMinigameSoundHandler>().AndInterfaces();
    }
}
