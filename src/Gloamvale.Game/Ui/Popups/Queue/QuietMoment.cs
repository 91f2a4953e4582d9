using Gloamvale.Game.Contracts;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.Queue;

/// <summary>Whether a window may open without being asked: in no chase, film or mini-game, and over no other window.</summary>
public sealed class QuietMoment(IWindowHandler windows, PromptMessageWindowValidator prompts, IPursuit? pursuit = null)
{
    public bool IsNow => pursuit is not { IsChase: true } && !prompts.IsLocked && !windows.IsCovered;
}
