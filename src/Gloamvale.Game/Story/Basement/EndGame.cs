/*
 * Ends the level when the player enters the ring. EndGame detects the player, raises its event and
 * then shows the effect, plays the sound and stops the player. GameOverHelper answers the event by
 * loading the next level through the loading scene.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Player;

namespace Gloamvale.Game.Story.Basement;

/// <summary>The trigger inside the open ring.</summary>
public sealed class EndGame(SceneObject teleportationEffect) : Component, ITriggerListener
{
    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject] private readonly IAudioSystem _audio = null!;

    public event Action? EnterPortalEvent;

    public void OnTriggerEntered(Collider other)
    {
        if (other.Object.IsPlayer())
            EnterPortal();
    }

    public void EnterPortal()
    {
        // Listeners run before the effect and the stop, so the scene load is requested first.
        Log.Raise(EnterPortalEvent);
        teleportationEffect.IsActive = true;
        _audio.PlaySound("event:/Level2/Teleport");
        _player.StopPlayer();
    }
}

public sealed record GameOverHelperData(EndGame Portal);

/// <summary>Turns the first step into the ring into the journey to Mars.</summary>
public sealed class GameOverHelper : IDisposable
{
    private readonly EndGame _portal;
    private readonly SceneController _scenes;

    public GameOverHelper(GameOverHelperData data, SceneController scenes)
    {
        (_portal, _scenes) = (data.Portal, scenes);
        _portal.EnterPortalEvent += EnablePanel;
    }

    public void Dispose() => _portal.EnterPortalEvent -= EnablePanel;

    private void EnablePanel()
    {
        // Unhooks before loading, so a second entry can't load again. A later Dispose does no
        // harm, as removing an absent handler does nothing.
        Dispose();
        _scenes.LoadLoadingScene(Scenes.Level3, Scenes.LoadingScene);
    }
}
