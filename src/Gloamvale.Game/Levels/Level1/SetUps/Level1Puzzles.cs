/*
 * Installs the lever game on its machine, handle and standing point, and builds the courier as a
 * child of the Pt_Courier node.
 */
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Minigames.Jumping;
using Gloamvale.Game.Minigames.Lever;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>The lever game in the server room, and the courier who offers the jumping course.</summary>
internal sealed class Level1Puzzles : ILevelSetUp
{
    /// <summary>
    /// Both set-ups draw on models outside the level's own, so their keys are named here.
    /// </summary>
    public IEnumerable<string> Models =>
        [PartsModel.Puzzles.Key, MinigameLeverView.CharacterModel, JumpingPuzzleInteractable.CourierModel];

    public void SetUp(LevelBuilder level)
    {
        level.Container.Install(new MinigameLeverInstaller(new LeverSite(
            level.AddMachine("Vis_NeighborServerLever"),
            level.Node("Vis_NeighborServerLeverHandle"), level.Node("Pt_NeighborServerLever"))));
        level.With("Pt_Courier", stair => JumpingPuzzleInteractable.BuildCourier(stair.AddChild("Courier")));
    }
}
