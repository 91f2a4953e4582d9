/*
 * Shows the leave button of a jumping course and passes its click on. The view raises ILeaveClick,
 * and the controller answers by calling the action it was opened with.
 */
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Minigames.Jumping;

public interface ILeaveClick : IEvent<ILeaveClick>;

/// <summary>The way out of the course. Its open data is what to call when the player leaves.</summary>
public sealed class HudJumpingPuzzle(HudJumpingPuzzleView view, IWindowHandler windows)
    : Controller<HudJumpingPuzzleView>(view, windows), ILeaveClick
{
    private Action? _leave;

    /// <summary>
    /// Open data that is null or no Action leaves the field null, and a click then does nothing.
    /// The caller must therefore cast a method to Action, as JumpingPuzzleController does.
    /// </summary>
    public override void Open(object? openData) => _leave = openData as Action;

    public void OnEvent() => _leave?.Invoke();
}

[WindowTemplate(WindowType.HudJumpingPuzzle, WindowAttribute.IgnoreSort)]
public sealed class HudJumpingPuzzleView : ViewUi<HudJumpingPuzzle, ILeaveClick>
{
    protected override void Build(Element root) =>
        OnClick(root.AddLeaveButton().At(Anchor.BottomLeft, HudLayout.Margin, -HudLayout.Margin), this.Event1);
}
