using Gloamvale.Game.Core.Queues;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.Queue;

/// <summary>Holds prompt messages back while a cinematic, a tutorial or a mini-game blocks them.</summary>
public sealed class PromptMessageWindowValidator(IWindowHandler windows, WindowBuilder builder, Runtime runtime)
    : BaseLockerQueue(runtime), IOpenWindowValidator
{
    private List<(WindowType Type, object? OpenData)> _windowsToShow = [];

    public void Block(object locker) => Lock(locker);

    public void Unblock(object locker) => Unlock(locker);

    public bool IsHolding(WindowType type) => _windowsToShow.Exists(held => held.Type == type);

    public async Task<bool> Validate(WindowType type, object? openData)
    {
        if (!IsLocked || !await builder.HasAttribute(type, WindowAttribute.PromptMessage))
            return true;

        _windowsToShow.Add((type, openData));
        return false;
    }

    public override void QueueCompleted()
    {
        if (IsLocked)
            return;

        (var held, _windowsToShow) = (_windowsToShow, []);
        held.ForEach(window => windows.OpenWindow(window.Type, window.OpenData));
    }
}
