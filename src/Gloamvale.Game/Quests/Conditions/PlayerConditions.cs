/*
 * Lets quests wait for the player's state, his input, the scene he came from and an opened window.
 * The state and the scene are read again at each event and can turn false; input and window are
 * remembered once seen.
 */
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Quests.Conditions;

/// <summary>
/// With several flags given, all must be set at once. Writes that don't alter the answer go no
/// further than SetState.
/// </summary>
public sealed class IsPlayerHasStateCondition(PlayerState state) : FollowingCondition
{
    [Inject] private readonly PlayerStateHolder _player = null!;

    protected override bool IsMet => _player.HasState(state);

    protected override void Subscribe() => _player.OnStateChange += Refresh;

    protected override void StopTracking() => _player.OnStateChange -= Refresh;
}

public sealed class InputAxisChangedCondition(InputManagerAxis axis) : QuestCondition
{
    [Inject] private readonly InputManagerBase _input = null!;

    protected override void StartTracking()
    {
        _input.SubscribeAxis(axis, OnMoved);
        // Movement from before the observation doesn't count, so the player has to move this axis
        // again.
        SetState(false);
    }

    protected override void StopTracking() => _input.UnSubscribeAxis(axis, OnMoved);

    /// <summary>
    /// The amount isn't looked at: any call for the axis is enough.
    /// </summary>
    private void OnMoved(float amount) => SetState(true);
}

public sealed class IsPreviousSceneCondition(string sceneName) : FollowingCondition
{
    [Inject] private readonly SceneController _scenes = null!;

    protected override bool IsMet => _scenes.LastSceneName == sceneName;

    protected override void Subscribe() => _scenes.ActiveSceneChanged += Refresh;

    protected override void StopTracking() => _scenes.ActiveSceneChanged -= Refresh;
}

/// <summary>Stays true when the window has closed again.</summary>
public sealed class IsWindowOpenCondition(WindowType windowType) : QuestCondition
{
    [Inject] private readonly IWindowHandler _windows = null!;

    protected override void StartTracking()
    {
        // A window that is already open raises no further event, so it has to be asked for here.
        if (_windows.IsOpen(windowType))
            SetState(true);
        else
            _windows.OpenWindowEvent += OnOpened;
    }

    protected override void StopTracking() => _windows.OpenWindowEvent -= OnOpened;

    private void OnOpened(WindowType type)
    {
        if (type == windowType)
            SetState(true);
    }
}
