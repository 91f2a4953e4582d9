/*
 * Runs the window that offers an update. Open fills in the description and keeps it in step with
 * the language until OnClose. The view turns its buttons into two events: the close event shuts
 * the window, and the update event reports the click and opens the store link.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Boot.Start.Update;

public interface ICloseBtnClick : IEvent<ICloseBtnClick>;

public interface IUpdateBtnClick : IEvent<IUpdateBtnClick>;

/// <summary>Invites the player to fetch a newer version from the store page.</summary>
public sealed class UpdateGame(
    UpdateGameView view, IWindowHandler windows, IConfigHolder configs, AnalyticProvider analytics, UrlHelper links, BuildInfo build)
    : Controller<UpdateGameView>(view, windows), ICloseBtnClick, IUpdateBtnClick
{
    public override void Open(object? openData)
    {
        OnLanguageChange();
        Runtime.Texts.LanguageChanged += OnLanguageChange;
        ConcreteView.ScaleFadeIn();
    }

    /// <summary>
    /// Pairs with the subscription in Open; without it a closed window would still rewrite its
    /// description at each change of language.
    /// </summary>
    public override void OnClose() => Runtime.Texts.LanguageChanged -= OnLanguageChange;

    void IEvent<ICloseBtnClick>.OnEvent() => Close();

    void IEvent<IUpdateBtnClick>.OnEvent()
    {
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.Update);
        links.Open(SocialNetworks.Store);
    }

    /// <summary>
    /// The installed version goes in first and the configured one second, so the translated text
    /// must number its placeholders in that order.
    /// </summary>
    private void OnLanguageChange() =>
        ConcreteView.SetDescription(Runtime.Texts.Format("POP_TEXT_UPDATE", build.version, configs.VersionConfig.version));
}
