using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.Queue;

public sealed class InternetDependableWindowValidator(IWindowHandler windows, IInternetStatus internet, WindowBuilder builder)
    : IOpenWindowValidator
{
    public async Task<bool> Validate(WindowType type, object? openData)
    {
        if (internet.HasInternet || !await builder.HasAttribute(type, WindowAttribute.InternetDependable))
            return true;

        windows.OpenWindow(WindowType.NoInternetInfo);
        return false;
    }
}
