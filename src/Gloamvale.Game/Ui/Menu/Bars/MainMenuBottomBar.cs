using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Store.Shops;
using Gloamvale.Game.Ui.Framework.Menu;
using Gloamvale.Game.Ui.Framework.Offline;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;
using static Gloamvale.Game.Ui.Framework.Menu.MenuLayout;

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
        MainMenuBottomBarView.BtnType.Skins => WindowType.SkinSelectorTopBar,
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
        Skins = 6,
        MiniGames = 10,
        CloudSave = 11,
        Exit = 12,
    }

    public interface IBtnClick : IEvent<IBtnClick, BtnType>;

    public override WindowCanvasConfig CanvasConfig => SideBar;

    public Button Shop { get; private set; } = null!;

    protected override void Build(Element root)
    {
        // From the top, so that a button more or less moves nothing above it.
        var column = root.AddColumn(Gap).At(Anchor.BottomLeft, Margin, -Margin - ColumnHeight).Sized(ButtonWidth);
        column.Pivot = Anchor.TopLeft;
        Add(BtnType.MiniGames, "MENU_MINIGAMES", Icons.Star);
        Shop = Add(BtnType.Shop, "MENU_SHOP", Icons.Basket);
        Add(BtnType.Skins, "MENU_COSTUMES", Icons.Hanger);

        var corner = column.Add("Corner").LaidOut(new Row(Gap) { Alignment = Anchor.Left });
        AddSmall(BtnType.CloudSave, Icons.Cloud);
        AddSmall(BtnType.Exit, Icons.Door);

        Button Add(BtnType type, string term, Artwork icon) => Lead(type, column.AddButton($"{type}", term, ButtonKind.Secondary, icon));

        void AddSmall(BtnType type, Artwork icon) => Lead(type, corner.AddIconButton($"{type}", icon));

        Button Lead(BtnType type, Button button) => button.With(each => OnClick(each, () => this.Event1(type)));
    }
}
