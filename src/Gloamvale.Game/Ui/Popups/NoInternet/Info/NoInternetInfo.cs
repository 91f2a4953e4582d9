using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.NoInternet.Info;

public interface ICloseBtnClick : IEvent<ICloseBtnClick>;

/// <summary>Explains why something needs the internet.</summary>
public sealed class NoInternetInfo(NoInternetInfoView view, IWindowHandler windows, TimeManager time, ISceneController scenes)
    : Controller<NoInternetInfoView>(view, windows), ICloseBtnClick
{
    public override void Open(object? openData)
    {
        // Each term is named after the place that its text sends the player to.
        ConcreteView.SetDescription(scenes.IsMainMenu() ? "POP_TEXT_NO_INTERNET_GAME" : "POP_TEXT_NO_INTERNET_MENU");
        time.PauseGame(this);
    }

    public override void OnClose() => time.ResumeGame(this);

    public void OnEvent() => Close();
}
