using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Player;

namespace Gloamvale.Game.Levels.Level1.MainRoad;

/// <summary>Whoever has lured the neighbour away is not run over by him: until he is there, his way leads round the player.</summary>
public sealed class GoRoundPlayerNode : AwaitedNode
{
    private const float Berth = 5;

    [Inject] private readonly NpcLevelSpawner _enemies = null!;
    [Inject] private readonly PlayerControllerNew _player = null!;

    protected override async Task RunAsync(Flow flow)
    {
        // He could not get out of the middle of it.
        if (_enemies.Neighbor is not { State: EnemyState.MoveToPosition, DistanceToPlayer: > Berth } him)
            return;

        var berth = Runtime.Scenes.Active.Add("Berth", _player.Object.Position);
        berth.Add(new NavObstacle { Size = new Vector3(Berth, 3, Berth) });
        await Runtime.Scheduler.Until(() => him.State != EnemyState.MoveToPosition, Graph.Token);
        berth.Destroy();
    }
}
