using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Ui.Framework.Menu;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.NoInternet;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.SeasonPass;

/// <summary>The badge on the menu's plank, which leads to the season's notebook.</summary>
public sealed class MainMenuVexelPassBar(
    MainMenuVexelPassBarView view, IWindowHandler windows, NoInternetDisablerFactory disablers, IInternetStatus internet,
    VexelPassHelper news, VexelPassSavesHolder saves)
    : MenuBar<MainMenuVexelPassBarView>(view, windows), MainMenuVexelPassBarView.IBtnClick
{
    private NoInternetDisablerUI? _noInternetDisablerVexelPass;

    public override void Open(object? openData)
    {
        _noInternetDisablerVexelPass = disablers.Create(ConcreteView.Sign.Button, ConcreteView.Sign.Button, scale: 1.5f);
        news.UnclaimedStatusChanged += UpdateNotification;
        internet.OnInternetStatusChange += OnInternetStatusChanged;
        UpdateNotification();
        OnInternetStatusChanged(internet.HasInternet);
    }

    public override void OnClose()
    {
        ConcreteView.Tutorial.Clear();
        _noInternetDisablerVexelPass?.Dispose();
        news.UnclaimedStatusChanged -= UpdateNotification;
        internet.OnInternetStatusChange -= OnInternetStatusChanged;
    }

    public void OnEvent()
    {
        ConcreteView.Tutorial.Clear();
        WindowHandler.OpenWindow(WindowType.VexelPassWindow);
    }

    private void UpdateNotification() => SetReady(ConcreteView.Sign, news.HasAnythigUnclaimed);

    private void OnInternetStatusChanged(bool hasInternet)
    {
        if (!hasInternet)
            ConcreteView.Tutorial.Clear();
        else if (!saves.Data.tutorialCompleted)
            ConcreteView.Tutorial.StartTutorial();
    }
}

[WindowTemplate(WindowType.MainMenuVexelPassBar, WindowAttribute.IgnoreSort)]
public sealed class MainMenuVexelPassBarView : ViewUi<MainMenuVexelPassBar, MainMenuVexelPassBarView.IBtnClick>
{
    public interface IBtnClick : IEvent<IBtnClick>;

    public override WindowCanvasConfig CanvasConfig => MenuLayout.SideBar;

    public PlankSign Sign { get; private set; } = null!;

    public VexelPassBarTutorial Tutorial { get; private set; } = null!;

    protected override void Build(Element root)
    {
        Tutorial = root.Add<VexelPassBarTutorial>("Tutorial").PointingDown();
        Tutorial.Place = new Vector2(-109, -MenuLayout.AbovePlank + 10);
        Sign = root.AddPlankSign(PlankPlace.Badge, "VexelPass", "MENU_SEASON", SeasonArt.Badge);
        Sign.Button.Keys = [Key.K, Key.PadBack];
        Sign.Button.AddCornerKeyCap(Key.PadBack);
        OnClick(Sign.Button, this.Event1);
    }
}
