using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Minigames.Jumping;

public interface ILeaveClick : IEvent<ILeaveClick>;

public interface IPauseClick : IEvent<IPauseClick>;

/// <summary>The way out of the course, and its pause. Its open data is what to call when the player leaves.</summary>
public sealed class HudJumpingPuzzle(HudJumpingPuzzleView view, IWindowHandler windows)
    : Controller<HudJumpingPuzzleView>(view, windows), ILeaveClick, IPauseClick
{
    private Action? _leave;

    public override void Open(object? openData) => _leave = openData as Action;

    void IEvent<ILeaveClick>.OnEvent() => _leave?.Invoke();

    void IEvent<IPauseClick>.OnEvent() => WindowHandler.OpenWindow(WindowType.SettingsPopup);
}

/// <summary>Unlike the bars of the HUD it lies over the fades of the start, so that its keys work from the first moment.</summary>
[WindowTemplate(WindowType.HudJumpingPuzzle)]
public sealed class HudJumpingPuzzleView : ViewUi<HudJumpingPuzzle, ILeaveClick, IPauseClick>
{
    protected override void Build(Element root)
    {
        OnClick(root.AddLeaveButton(), () => this.Event1());
        OnClick(root.AddPauseButton(), () => this.Event2());
    }
}
