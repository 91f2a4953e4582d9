/*
 * Offers buttons that lead to the game's pages on social networks. The view's Build makes one for
 * each listed page and keeps the pairs in a list; on Open the controller hands links.Has to
 * ShowOnly, which hides the pages without a link. A click carries its page to OnEvent, which
 * reports it and opens the link.
 */
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Ui.Framework.Menu;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Menu.Bars;

/// <summary>The game's pages elsewhere. One that has no link has no button.</summary>
public sealed class RightBarMainMenu(RightBarMainMenuView view, IWindowHandler windows, AnalyticProvider analytics, UrlHelper links)
    : MenuBar<RightBarMainMenuView>(view, windows), RightBarMainMenuView.IBtnClick
{
    public override void Open(object? openData) => ConcreteView.ShowOnly(links.Has);

    public void OnEvent(SocialNetworks page)
    {
        analytics.GetEvent<IWindowButtonWithValuesDesignAe>().Publish(Type, ButtonId.Sosial, [page.ToString()]);
        links.Open(page);
    }
}

[WindowTemplate(WindowType.RightBarMainMenu, WindowAttribute.IgnoreSort)]
public sealed class RightBarMainMenuView : ViewUi<RightBarMainMenu, RightBarMainMenuView.IBtnClick>
{
    /// <summary>
    /// Filled by Add alone. A button made without it would escape ShowOnly and stay visible without
    /// a link.
    /// </summary>
    private readonly List<(SocialNetworks Page, Element Button)> _buttons = [];

    public interface IBtnClick : IEvent<IBtnClick, SocialNetworks>;

    public override WindowCanvasConfig CanvasConfig => MenuLayout.SideBar;

    /// <summary>
    /// Sets Shown both ways, so a button hidden by one call can come back with the next.
    /// </summary>
    public void ShowOnly(Predicate<SocialNetworks> isLinked) => _buttons.ForEach(each => each.Button.Shown = isLinked(each.Page));

    protected override void Build(Element root)
    {
        var column = root.AddColumn(20).At(Anchor.BottomRight, -48, -MenuLayout.AbovePlank);
        Add(SocialNetworks.FaceBook, Icons.Globe);
        Add(SocialNetworks.Instagram, Icons.Photo);
        Add(SocialNetworks.YouTube, Icons.Video);
        Add(SocialNetworks.Discord, Icons.Chat);
        Add(SocialNetworks.Telegram, Icons.Info);

        // The page is a parameter here, so each click handler captures its own value. It also
        // gives the button its name.
        void Add(SocialNetworks page, Artwork icon) =>
            _buttons.Add((page, column.AddIconButton($"{page}", icon).With(button => OnClick(button, () => this.Event1(page)))));
    }
}
