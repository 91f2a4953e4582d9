using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Store.Shops;
using Gloamvale.Game.Ui.Framework.Offline;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;
using static Gloamvale.Game.Ui.Menu.Bars.MenuLayout;

namespace Gloamvale.Game.Ui.Menu.Bars;

public sealed class MainMenuBottomBar(
    MainMenuBottomBarView view, IWindowHandler windows, NoInternetDisablerFactory disablers, ShopsConfigHolder shops)
    : MenuBar<MainMenuBottomBarView>(view, windows), MainMenuBottomBarView.IBtnClick
{
    private NoInternetDisablerUI? _shopBlocker;

    public override void Open(object? openData) => _shopBlocker = disablers.Create(ConcreteView.Shop, ConcreteView.Shop, scale: 1.5f);

    public override void OnClose() => _shopBlocker?.Dispose();

    public void OnEvent(MainMenuBottomBarView.BtnType button) => LeadTo(button switch
    {
        MainMenuBottomBarView.BtnType.Shop => shops.IsInit ? WindowType.Shop : WindowType.NoInternetInfo,
        MainMenuBottomBarView.BtnType.MiniGames => WindowType.MiniGamesPanel,
        MainMenuBottomBarView.BtnType.CloudSave => WindowType.CloudSaveWindow,
        _ => WindowType.ExitAppPopup,
    });
}

[WindowTemplate(WindowType.MainMenuBottomBar, WindowAttribute.IgnoreSort)]
public sealed class MainMenuBottomBarView : ViewUi<MainMenuBottomBar, MainMenuBottomBarView.IBtnClick>
{
    public enum BtnType
    {
        Shop = 5,
        MiniGames = 10,
        CloudSave = 11,
        Exit = 12,
    }

    public interface IBtnClick : IEvent<IBtnClick, BtnType>;

    public override WindowCanvasConfig CanvasConfig => SideBar;

    public Button Shop { get; private set; } = null!;

    protected override void Build(Element root)
    {
        var column = root.AddColumn(Gap).At(Anchor.BottomLeft, Margin, -Margin).Sized(ButtonWidth);
        Add(BtnType.MiniGames, "MENU_MINIGAMES", Icons.Star);
        Shop = Add(BtnType.Shop, "MENU_SHOP", Icons.Basket);
        Add(BtnType.CloudSave, "MENU_CLOUD", Icons.Cloud);
        Add(BtnType.Exit, "MENU_EXIT", Icons.Door);

        Button Add(BtnType type, string term, Artwork icon) =>
            column.AddButton($"{type}", term, ButtonKind.Secondary, icon).With(button => OnClick(button, () => this.Event1(type)));
    }
}
