using Gloamvale.Engine.Behaviour;
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Blocker;

namespace Gloamvale.Game.Quests.Nodes.Tasks;

/// <summary>Catches the player, on whom the tree runs, and restarts the level behind a fade. It never ends.</summary>
public sealed class CatchPlayer : ActionTask<PlayerControllerNew>
{
    [Inject] private readonly IWindowHandler _windows = null!;
    [Inject] private readonly GameProgressCtrl _progress = null!;
    [Inject] private readonly PlayerStateHolder _state = null!;

    protected override void OnStart()
    {
        if (Agent.IsGone || _state.HasState(PlayerState.IsCaught))
            return;

        Agent.Catch();
        _windows.OpenWindow(WindowType.ScreenBlocker, new ScreenBlocker.OpenData(ScreenBlocker.Type.FadeIn, _progress.RestartCurrentLevel));
    }
}

/// <summary>Heads for the floor nearest to its target.</summary>
public sealed class ImprovedSeek : MoveToTask
{
    private const float SampleRadius = 8;

    public override string Title => $"Improved Seek {Target}";

    protected override bool Request(Vector3 position) =>
        Runtime.Navigation.Nearest(position, SampleRadius) is { } floor && Agent.GoTo(floor.Position);
}

/// <summary>Puts a view where the tree's object is. It never ends.</summary>
public sealed class PopView : BehaviourTask
{
    [Inject] private readonly ViewPool _pool = null!;

    public required Value<string> ViewName { get; init; }

    public override string Title => $"PopView \"{ViewName}\"";

    protected override void OnStart() => _pool.PopAsync<View>(ViewName.Read(), Agent.Position, Agent.Rotation).Forget(Runtime.Log);
}

/// <summary>Returns the view on which the tree runs to its pool.</summary>
public sealed class PushView : ActionTask<View>
{
    protected override Status OnUpdate(float seconds)
    {
        Agent.Push();
        return Status.Running;
    }
}
