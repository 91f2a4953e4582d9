/*
 * Tells whether the player can be moved at this moment, and if not, what stops him. Read builds
 * both the test and its message on Hindrance, so they follow the same rules, and Hindrance answers
 * with the first obstacle it meets.
 */
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Scripting.Conditions;

/// <summary><c>ready</c>: the level is drawn and the player may move.</summary>
public sealed class ReadyCondition : IScriptCondition
{
    public string Name => "ready";

    /// <summary>Why the player may not move; null when he may.</summary>
    public static string? Hindrance(Runtime runtime)
    {
        if (runtime.Find<PlayerControllerNew>() is not { } player)
            return $"\"{runtime.Scenes.Active.Name}\" has no player";

        // Need throws where the service is missing, so this comes after the check that returns a
        // reason for a scene without a player.
        var state = runtime.Need<IPlayerStateReader>();
        if (state.HasState(PlayerState.IsCaught))
            return "the player is caught";
        // A time scale of zero counts as a window even while the pointer is caught.
        if (!runtime.Input.IsPointerCaught || runtime.Clock.TimeScale == 0)
            return $"a window is in the way, one of {string.Join(", ", runtime.Interface.Canvases.Select(canvas => canvas.Object.Name))}";
        if (!player.MainCamera.IsLive || !state.HasState(PlayerState.IsInitialized))
            return "the player's view is not shown";

        return state.HasState(PlayerState.IsControlDisabled) ? "the player has no control" : null;
    }

    public ScriptCondition Read(ScriptLine line, Runtime runtime) =>
        new(() => Hindrance(runtime) is null, () => Hindrance(runtime) ?? "the player may move");
}
