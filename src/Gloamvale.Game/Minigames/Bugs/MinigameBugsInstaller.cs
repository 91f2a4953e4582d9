using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Minigames.Bugs;

/// <param name="SecurityCamera">Its model, which would be in the way of the view from there.</param>
/// <param name="EffectToggler">On for the whole of a round.</param>
public sealed record MinigameBugsData(
    SceneObject CameraPoint, SceneObject SecurityCamera, SceneObject Computer, SpecialOutlineToggler EffectToggler);

public sealed class MinigameBugsInstaller(MinigameBugsData data) : IInstaller
{
    public void Install(Container container)
    {
        container.BindInstance(data);
        container.Bind<MinigameBugsFacade>().AndInterfaces();
        container.Bind<MinigameBugsDataHolder>();
        container.Bind<MinigameBugsCameraHandler>().Eager();
        container.Bind<MinigameBugsHudHandler>().Eager();
        container.Bind<MinigameBugsWorldHandler>().Eager();
        container.Bind<MinigameBugsTimeHandler>().Eager();
        container.Bind<MinigameBugsWavesHandler>().Eager();
        container.Bind<MinigameBugsAdsHandler>().Eager();
    }
}
