/*
 * Prepares the catapult minigame in this level: it makes the lawn's machine known to other scenes
 * by a fixed name, then installs the minigame's bindings with the site built from the model's
 * nodes.
 */
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Minigames.Catapult;
using Gloamvale.Game.Minigames.Catapult.Level;
using Gloamvale.Game.Minigames.Catapult.Views;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>The duel between the mound on the lawn and the neighbour's west bank.</summary>
internal sealed class Level1Catapult : ILevelSetUp
{
    public IEnumerable<string> Models => [CatapultTemplates.Parts.Key, NeighborCatapultView.CrewModel];

    public void SetUp(LevelBuilder level)
    {
        level.AddMachine("Vis_MiniGameFakeCatapult").Add(new CrossSceneSceneObject(MiniGameCatapultFacade.MiniGameFakeCatapultObjectName));
        // Each node with the target prefix becomes a target, so one added to the model needs no
        // change here.
        var site = new CatapultSite(level.Node("Pt_MiniGameFakeCatapult"), level.Nodes("Pt_CatapultTarget_"));
        level.Container.Install(new MiniGameCatapultInstaller());
        level.Container.Install(new MiniGameCatapultConcreteInstaller(site));
    }
}
