using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.NoInternet;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.SeasonPass;

/// <summary>A level's button to the season's notebook.</summary>
public sealed class HudVexelPassBar(
    HudVexelPassBarView view, IWindowHandler windows, HudHandler hud, AnalyticProvider analytics, NoInternetDisablerFactory disablers,
    IInternetStatus internet, VexelPassHelper news, VexelPassSavesHolder saves, QuestInitializeStatus quests, ISceneController scenes)
    : HudBar<HudVexelPassBarView>(view, windows, hud), HudVexelPassBarView.IBtnClick
{
    private const float HintSeconds = 20;

    private NoInternetDisablerUI? _noInternetDisablerVexelPass;

    private bool HasTablet => scenes.ActiveLevelName == Scenes.Level3;

    public override void Open(object? openData)
    {
        base.Open(openData);
        ConcreteView.Place(besideTablet: HasTablet);
        news.UnclaimedStatusChanged += UpdateNotification;
        internet.OnInternetStatusChange += OnInternetStatusChange;
        _noInternetDisablerVexelPass = disablers.Create(ConcreteView.VexelPassButton, ConcreteView.VexelPassButton, scale: 1.2f);
        UpdateNotification();
        TryShowTutorial(Token).Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        CloseTutorial();
        _noInternetDisablerVexelPass?.Dispose();
        news.UnclaimedStatusChanged -= UpdateNotification;
        internet.OnInternetStatusChange -= OnInternetStatusChange;
        base.OnClose();
    }

    public void OnEvent()
    {
        CloseTutorial();
        analytics.GetEvent<IHudIconDesignAe>().Publish(IconId.VexelPass, SubEventId.GameWindow);
        WindowHandler.OpenWindow(WindowType.VexelPassWindow);
    }

    private void UpdateNotification() => ConcreteView.SetNotificationDotActive(news.HasAnythigUnclaimed);

    private async Task TryShowTutorial(CancellationToken token)
    {
        await Runtime.Scheduler.Until(() => quests.IsInit && internet.HasInternet && !WindowHandler.IsSceneCovered(), token);
        if (saves.Data.tutorialCompleted)
            return;

        ConcreteView.Tutorial.StartTutorial();
        ConcreteView.SetPadButton(true);

        // It darkens the world and covers what is written there, also for a player who has seen enough of the notebook.
        var seen = 0f;
        await Runtime.Scheduler.Until(() => (seen += WindowHandler.IsSceneCovered() ? 0 : Runtime.Clock.Delta) > HintSeconds, token);
        CloseTutorial();
    }

    private void CloseTutorial()
    {
        ConcreteView.Tutorial.Clear();
        ConcreteView.SetPadButton(!HasTablet);
    }

    private void OnInternetStatusChange(bool hasInternet)
    {
        if (hasInternet)
            TryShowTutorial(Token).Forget(Runtime.Log);
        else
            CloseTutorial();
    }
}

[WindowTemplate(WindowType.HudVexelPass, WindowAttribute.IgnoreSort)]
public sealed class HudVexelPassBarView : ViewUi<HudVexelPassBar, HudVexelPassBarView.IBtnClick>
{
    private const float Step = 176;

    private Element _bar = null!;
    private RedNotifyDotController _notificationDot = null!;

    public interface IBtnClick : IEvent<IBtnClick>;

    public override WindowCanvasConfig CanvasConfig => HudLayout.Canvas;

    public Button VexelPassButton { get; private set; } = null!;

    public VexelPassBarTutorial Tutorial { get; private set; } = null!;

    /// <summary>The tablet has the place beside the journal.</summary>
    public void Place(bool besideTablet)
    {
        var x = -HudLayout.Margin - Step * (besideTablet ? 2 : 1);
        (_bar.Position, Tutorial.Place) = (new Vector2(x, 112), new Vector2(x - Step, 174));
        SetPadButton(!besideTablet);
    }

    /// <summary>The tablet has the same one, and only while the hint lies above it does the notebook take its place.</summary>
    public void SetPadButton(bool hasOne) => VexelPassButton.Keys = hasOne ? [Key.K, Key.PadBack] : [Key.K];

    public void SetNotificationDotActive(bool isActive) => _notificationDot.SetEnable(isActive);

    protected override void Build(Element root)
    {
        Tutorial = root.Add<VexelPassBarTutorial>("Tutorial").PointingRight();
        _bar = root.Add("Bar").At(Anchor.TopRight).Sized(160, 68);
        VexelPassButton = _bar.AddHudButton("VexelPass", Key.K).Filling();
        VexelPassButton.AddIcon(SeasonArt.Badge, 46, SkinColors.Cream);
        _notificationDot = VexelPassButton.Add<RedNotifyDotController>("Dot");
        OnClick(VexelPassButton, this.Event1);
    }
}
