using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Skins.Houses;

namespace Gloamvale.Game.Boot;

/// <summary>Loads the variant of a level that goes with the equipped house skin, where there is one.</summary>
public sealed class SceneControllerStoryModeWrapper(
    SceneDirector director, Tweener tweens, Log log, IAudioSystem audio,
    HouseSkinSettingsAsset houseSkins, HouseSkinSavesHolder savedSkins, SessionDataHolder session)
    : SceneController(director, tweens, log)
{
    private readonly Log _log = log;

    /// <summary>The mode of the level that was loaded last. One that was opened from the command line is what its name says.</summary>
    public HouseSkinMode LoadedMode
    {
        get => HasChangedScene || ActiveSceneName != Scenes.Level1Minecraft ? field : HouseSkinMode.Minecraft;
        private set;
    }

    public bool IsCardboardLoaded => LoadedMode == HouseSkinMode.Minecraft;

    public (string Name, HouseSkinMode Mode) SkinnedSceneName()
    {
        var level = base.LevelSceneToLoad();

        // Only the plain level has the mini-games, and there is one menu.
        var isForStory = session.Data.miniGameType == MiniGameType.None && level != Scenes.MenuScene;
        var mode = isForStory ? houseSkins.GetSkinById(savedSkins.EquippedSkin).mode : HouseSkinMode.Default;
        return (mode == HouseSkinMode.Default ? level : $"{level}_{mode}", mode);
    }

    public override string LevelSceneToLoad() =>
        SkinnedSceneName().Name is var skinned && HasScene(skinned) ? skinned : base.LevelSceneToLoad();

    public override SceneLoad LoadLevelToLoad()
    {
        var (skinned, mode) = SkinnedSceneName();
        audio.StopMusic();
        if (!HasScene(skinned))
            _log.Warning($"Cannot find scene to load: {skinned}, force to default: {ActiveLevelName}");

        LoadedMode = HasScene(skinned) ? mode : HouseSkinMode.Default;
        return base.LoadLevelToLoad();
    }

    public override void LoadMainMenu()
    {
        if (!IsChangingScene)
            LoadedMode = HouseSkinMode.Default;
        base.LoadMainMenu();
    }
}
