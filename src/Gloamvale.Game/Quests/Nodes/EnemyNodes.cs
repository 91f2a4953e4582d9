using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Quests.Nodes;

public sealed class IsChasedNode : CallableFunctionNode<bool>
{
    [Inject] private readonly PlayerStateHolder _player = null!;

    protected override bool Invoke() => _player.HasState(PlayerState.IsCaught);
}
