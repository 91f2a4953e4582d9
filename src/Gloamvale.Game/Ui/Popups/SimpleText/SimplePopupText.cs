using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.SimpleText;

public interface ICloseBtnClick : IEvent<ICloseBtnClick>;

/// <summary>Shows the text that it is opened with.</summary>
public sealed class SimplePopupText(SimplePopupTextView view, IWindowHandler windows, AnalyticProvider analytics)
    : Controller<SimplePopupTextView>(view, windows), ICloseBtnClick
{
    public override void Open(object? openData)
    {
        if (openData is string text)
            ConcreteView.SetText(text);
    }

    public void OnEvent()
    {
        Close();
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.Close);
    }
}
