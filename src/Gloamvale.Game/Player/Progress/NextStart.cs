using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Player.Progress;

/// <summary>Where the story goes on for whoever leaves it now. Only a few of its moments keep the player's place.</summary>
public sealed class NextStart(SceneController scenes, DifficultyDataHolder difficulty, PlayerDataHolder player)
{
    /// <summary>The term of a line that says it. Null where nothing goes on.</summary>
    public string? Term => scenes.ActiveLevelName switch
    {
        _ when difficulty.IsGhost => null,
        Scenes.Level1 or Scenes.Level1Minecraft or Scenes.Level2 or Scenes.Level3 when player.Data.rememberedSpawnPoint != PlayerSpawnPointType.Default =>
            "SETTINGS_NEXT_TASK",
        Scenes.Level1 or Scenes.Level1Minecraft => "SETTINGS_NEXT_HOME",
        Scenes.Level2 or Scenes.Level3 => "SETTINGS_NEXT_ARRIVAL",
        _ => null,
    };
}
