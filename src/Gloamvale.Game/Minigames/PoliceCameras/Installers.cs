/*
 * Registers the camera game in two parts: the data holders for the whole project, and the objects
 * that play it in a level. The level's handlers share the holders, spawners and raycaster, and
 * mostly work by listening, so they are made eagerly.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Minigames.PoliceCameras;

public sealed class CamerasProjectInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.BindDataHolder<CamerasMiniGameDataHolder, PoliceCamerasSessionData>().As<IResetGameProgressEvent>();
        container.BindDataHolder<CamerasMinigamePersistentDataHolder, PoliceCamerasPersistentData>().As<IResetGameProgressEvent>();
        container.BindDataHolder<CamerasMiniGameTutorialHolder, TutorData>();
    }
}

public sealed class CamerasMiniGameInstaller(PoliceCamerasMiniGameData data) : IInstaller
{
    public void Install(Container container)
    {
        // The stun holder and the camera handler size their lists from its cameras when they are
        // made, so the camera list must be complete by then.
        container.BindInstance(data);
        // The handlers meet through what these hold, such as the current target, view, neighbour
        // and glyphs, so they must all be given the same ones.
        container.Bind<CamerasMiniGameFacade>();
        container.Bind<PoliceCameraRaycaster>();
        container.Bind<CamerasMinigameStunHolder>();
        container.Bind<PoliceCamerasGlyphSpawner>();
        container.Bind<PoliceCamerasNeighborSpawner>();
        container.Bind<PoliceCameraSpawner>();

        // They hear of a state in this order. The film needs the win booked and its popup asked for.
        container.Bind<CamerasMinigameTimeHandler>().AndInterfaces().Eager();
        container.Bind<CamerasMiniGameNeighborHandler>().AndInterfaces().Eager();
        container.Bind<PoliceCameraHandler>().AndInterfaces().Eager();
        container.Bind<CamerasMinigameAdsHandler>().AndInterfaces().Eager();
        container.Bind<PoliceCamerasGlyphHandler>().AndInterfaces().Eager();
        container.Bind<CamerasMiniGameTutorialHandler>().AndInterfaces().Eager();
        container.Bind<CamerasMiniGameWorldHandler>().AndInterfaces().Eager();
        container.Bind<CamerasMinigameRewardHandler>().AndInterfaces().Eager();
        container.Bind<CamerasMinigameHudHandler>().AndInterfaces().Eager();
        // It doesn't listen to the run's state, so its place in the order matters less. It must
        // still be eager, or nothing would subscribe it to the shock.
        container.Bind<CamerasMinigameShockHandler>().AndInterfaces().Eager();
        container.Bind<CamerasMinigameCinematicHandler>().AndInterfaces().Eager();
    }
}
