using Gloamvale.Game.Ai;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Minigames.PatrollingUnits;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Minigames.Turrets;

/// <summary>Clears the level for a turret game, and puts back exactly what it took away. Asking twice does no harm.</summary>
public sealed class TurretStage(
    Scene scene, MinigameHelper helper, MinigameScreen screen, IAudioSystem audio,
    ChaseSoundController chaseMusic, RebornHandler reborn)
{
    public const string Theme = "event:/MiniGames/Dendroids/MinigameDendroidsTheme";

    private readonly List<SceneObject> _hidden = [];
    private List<Policeman> _offDuty = [];
    private string? _lastMusic;
    private bool _isEntered;

    public void Enter(WindowType hudWindow, IEnumerable<SceneObject> props)
    {
        if (_isEntered)
            return;

        _isEntered = true;
        helper.DisablePlayer();
        helper.DisableNpcs();
        _offDuty = scene.GetAll<Policeman>().FindAll(policeman => policeman.Object.IsActive);
        _offDuty.ForEach(policeman => policeman.SetActiveAi(false));

        // Hides units of the story that look like the game's enemies, but can't be hit from here.
        _hidden.AddRange(props.Concat(scene.GetAll<RoamingUnitView>().Select(unit => unit.Object)).Where(thing => thing.IsActive));
        _hidden.ForEach(thing => thing.IsActive = false);
        _lastMusic = chaseMusic.CalmTheme;
        audio.PlayMusic(Theme);
        screen.Take(hudWindow);
    }

    public void Leave()
    {
        if (!_isEntered)
            return;

        _isEntered = false;
        screen.GiveBack();
        if (string.IsNullOrEmpty(_lastMusic))
            audio.StopMusic();
        else
            audio.PlayMusic(_lastMusic);
        _hidden.ForEach(thing => thing.OrNull()?.IsActive = true);
        _hidden.Clear();
        _offDuty.ForEach(policeman => policeman.OrNull()?.SetActiveAi(true));
        helper.EnableNpcs();
        helper.EnablePlayer();
    }

    /// <summary>In the story, a loss begins the level again.</summary>
    public void RestartTheStory() => reborn.Reload();
}
