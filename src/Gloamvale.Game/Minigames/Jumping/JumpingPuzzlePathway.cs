using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Minigames.Jumping;

/// <summary>A course in the air. None of it lies below its spawn point.</summary>
public sealed class JumpingPuzzlePathway(SceneObject spawnPoint, TriggerEnter finishTrigger) : View
{
    public SceneObject SpawnPoint => spawnPoint;

    public TriggerEnter FinishTrigger => finishTrigger;
}
