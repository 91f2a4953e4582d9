using Gloamvale.Game.Contracts;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Framework.Queue;

/// <summary>Whether a window may open without being asked: in no chase, film or mini-game, and over no other window.</summary>
public sealed class QuietMoment(
    IWindowHandler windows, PromptMessageWindowValidator prompts, IPursuit? pursuit = null)
{
    /// <summary>Between two steps, too, a player's hands are off the controls.</summary>
    public const float SecondsAtRest = 1;

    public bool IsNow => pursuit is not { IsChase: true } && !prompts.IsLocked && !windows.IsCovered;
}
