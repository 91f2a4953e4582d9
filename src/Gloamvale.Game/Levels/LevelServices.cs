using Gloamvale.Game.Ai;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Levels;

/// <summary>What the loader of every level works with.</summary>
public sealed record LevelServices(
    Scene Scene,
    SceneController Scenes,
    PlayerDataHolder PlayerData,
    GlobalDataHolder Global,
    SessionDataHolder Session,
    IAudioSystem Audio,
    AssetProvider Assets,
    IWindowHandler Windows,
    LevelSpawner LevelSpawner,
    NpcLevelSpawner NpcSpawner,
    PlayerControllerNew Player);
