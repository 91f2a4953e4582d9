using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Queue;

namespace Gloamvale.Game.Ui.Popups.Error;

/// <summary>Tells the player, once in a run, that saving keeps failing. A popup lost unread to a scene change comes again.</summary>
public sealed class SaveFailureNotice(SaveTroubles troubles, IWindowHandler windows, Runtime runtime) : ITickable
{
    private CancellationToken? _sceneOfPopup;
    private bool _isRead;

    public void Tick()
    {
        if (_isRead || !troubles.KeepsFailing || _sceneOfPopup is { IsCancellationRequested: false })
            return;

        var scene = runtime.Scenes.Active;
        if (runtime.Scenes.IsLoading || !scene.Container.Has<WindowHandlerWrapper>() || windows.IsOpen(WindowType.ErrorPopup))
            return;

        _sceneOfPopup = scene.Token;
        windows.OpenWindow(WindowType.ErrorPopup, new ErrorPopupData(runtime.Texts.Get("POP_TEXT_SAVE_FAILED"), () => _isRead = true));
    }
}
