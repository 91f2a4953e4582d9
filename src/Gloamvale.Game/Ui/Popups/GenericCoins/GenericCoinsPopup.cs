/*
 * Asks a question described by its open data: the view reports a click as a BtnType, and OnEvent
 * closes the popup before running the matching action.
 */
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.GenericCoins;

public enum BtnType
{
    Green = 0,
    Blue = 1,
    Close = 2,
}

public interface IBtnClick : IEvent<IBtnClick, BtnType>;

public sealed class GenericCoinsPopup(GenericCoinsPopupView view, IWindowHandler windows, TimeManager time)
    : Controller<GenericCoinsPopupView>(view, windows), IBtnClick
{
    private GenericCoinsPopupOpenData _data = new();

    public override void Open(object? openData)
    {
        // Null or data of another type gives the default record, so _data is never null.
        _data = openData as GenericCoinsPopupOpenData ?? new();
        ConcreteView.Show(_data);
        if (_data.PauseGame)
            time.PauseGame(this);
    }

    public override void OnClose() => time.ResumeGame(this);

    public void OnEvent(BtnType button)
    {
        // Close has no action, so it ends as null and only closes the popup.
        var action = button switch
        {
            BtnType.Green => _data.GreenButtonAction,
            BtnType.Blue => _data.BlueButtonAction,
            _ => null,
        };
        Close();
        action?.Invoke();
    }
}
