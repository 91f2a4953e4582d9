/*
 * Puts a player into a gallery scene by installing the level services around a freshly built
 * player and a single start point at the given feet. Loader is bound as eager, so callers need
 * only call AddPlayer.
 */
using Gloamvale.Game.Analytics.Sources;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Levels;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;

namespace Gloamvale.Gallery;

/// <summary>The real player with the HUD and all other services of a level, but no story.</summary>
internal static class GalleryLevel
{
    public static void AddPlayer(this Scene scene, Vector3 feet)
    {
        var start = new PlayerSpawnPoints([new(PlayerSpawnPointType.Default, scene.Add("Start", feet))]);
        scene.Container.Install(new BaseLevelInstaller(PlayerTemplate.Build(scene.Add("Player")), start));
        scene.Container.Install(new Level1AnalyticInstaller());
        scene.Container.Bind<Loader>().AndInterfaces().Eager();
    }

    private sealed class Loader(LevelServices level) : BaseLevelLoader(level)
    {
        /// <summary>
        /// Null means that this level has no quest chain to prepare.
        /// </summary>
        protected override TemplateResource? PrepareQuestChain() => null;
    }
}
