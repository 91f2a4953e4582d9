using Gloamvale.Game.Battle.Lobbies;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Online.Logging;

namespace Gloamvale.Game.Battle.Mode;

/// <summary>The way into an arena and out of it.</summary>
public sealed class PvPSceneFlow(
    Runtime runtime, SceneController scenes, IAudioSystem audio,
    IAdvertisementHandler ads, PvPBattleTickets tickets, PvPLog log) : IInitializable
{
    private bool _isLeaving;

    /// <summary>False when a developer has opened the arena directly: then there is no battle, and no menu to go back to.</summary>
    public bool EnteredFromMenu => scenes.HasChangedScene && Scenes.IsPvPScene(scenes.ActiveLevelName);

    public void Initialize()
    {
        log.Info($"scene: enter {scenes.ActiveLevelName} fromMenu={EnteredFromMenu} physics={runtime.Physics.IsSimulating}");
        runtime.Physics.IsSimulating = true;
        PlayMusic();
        ads.HideBanner();
    }

    /// <summary>Says goodbye to the others first.</summary>
    public void LeaveToMenu(string reason)
    {
        if (_isLeaving)
            return;

        _isLeaving = true;
        log.Info($"scene: leave to menu reason={reason}");
        Leave().Forget(runtime.Log);
    }

    private void PlayMusic()
    {
        if (!EnteredFromMenu || tickets.Current?.Settings is not { } battle)
            return;

        var theme = PvPMusic.For(battle.Mode, battle.Map);
        log.Info($"scene: music {theme ?? "none"} for {battle.Mode} on {battle.Map}");
        if (theme is not null)
            audio.PlayMusic(theme);
    }

    private async Task Leave()
    {
        runtime.Network.ShutDown();
        await runtime.Scheduler.While(() => runtime.Network.IsListening);
        scenes.LoadMainMenu();
    }
}
