using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.NoInternet;

/// <summary>
/// Tells the player what is missing, once for each time that the game has been offline for a while. Bind it as a disposable.
/// </summary>
public sealed class InternetCheckerUiLoader : IDisposable
{
    private readonly InternetCheckerController _checker;
    private readonly IWindowHandler _windows;

    public InternetCheckerUiLoader(InternetCheckerController checker, IWindowHandler windows)
    {
        (_checker, _windows) = (checker, windows);
        checker.OnNoInternetTimeOutEvent += OnTimeOut;
    }

    public void ShowNoInternetRestriction() => _windows.OpenWindow(WindowType.NoInternetRestriction);

    public void Dispose() => _checker.OnNoInternetTimeOutEvent -= OnTimeOut;

    private void OnTimeOut()
    {
        if (_checker.IsLossTold)
            return;

        _checker.IsLossTold = true;
        ShowNoInternetRestriction();
    }
}
