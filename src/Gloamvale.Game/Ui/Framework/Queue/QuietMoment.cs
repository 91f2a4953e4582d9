using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Framework.Queue;

/// <summary>Whether a window may open without being asked: in no chase, film or mini-game, and over no other window.</summary>
public sealed class QuietMoment(
    IWindowHandler windows, PromptMessageWindowValidator prompts, Scheduler scheduler, Clock clock, InputSystem? controls = null,
    IPursuit? pursuit = null)
{
    /// <summary>Between two steps, too, a player's hands are off the controls.</summary>
    public const float SecondsAtRest = 1;

    public bool IsNow => pursuit is not { IsChase: true } && !prompts.IsLocked && !windows.IsCovered;

    /// <summary>Waits for such a moment in which the player isn't steering either.</summary>
    public async Task Come(CancellationToken token)
    {
        for (var rest = 0f; rest < SecondsAtRest; rest = IsNow && controls is not { IsSteering: true } ? rest + clock.Delta : 0)
            await scheduler.NextFrame(token);
    }
}
