using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Offline;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.SeasonPass;

/// <summary>A level's button to the season's notebook.</summary>
public sealed class HudVexelPassBar(
    HudVexelPassBarView view, IWindowHandler windows, HudHandler hud, AnalyticProvider analytics, NoInternetDisablerFactory disablers,
    IInternetStatus internet, VexelPassHelper news, VexelPassSavesHolder saves, QuestInitializeStatus quests, ISceneController scenes,
    SettingsHolder settings)
    : HudBar<HudVexelPassBarView>(view, windows, hud), HudVexelPassBarView.IBtnClick
{
    /// <summary>The story comes first: whoever is back from a film has a new task to read.</summary>
    private const float SecondsForTheTask = 20;

    private NoInternetDisablerUI? _noInternetDisablerVexelPass;

    private bool CanBeRead => quests.IsInit && internet.HasInternet && Hud.IsHudActive && !WindowHandler.IsCovered;

    public override void Open(object? openData)
    {
        base.Open(openData);
        ConcreteView.MakeRoomForTablet(scenes.ActiveLevelName == Scenes.Level3);
        FollowOpacity(settings.ControlsUIOpacity);
        settings.OnControlsOpacityChanged += FollowOpacity;
        news.UnclaimedStatusChanged += UpdateNotification;
        internet.OnInternetStatusChange += OnInternetStatusChange;
        _noInternetDisablerVexelPass = disablers.Create(ConcreteView.VexelPassButton, ConcreteView.VexelPassButton, scale: 1.2f);
        UpdateNotification();
        ConcreteView.Tutorial.Read += RememberTutorial;
        TryShowTutorial(Token).Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        CloseTutorial();
        ConcreteView.Tutorial.Read -= RememberTutorial;
        _noInternetDisablerVexelPass?.Dispose();
        settings.OnControlsOpacityChanged -= FollowOpacity;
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

    public override void Block() => PostponeTutorial();

    protected override void SetActive(bool value)
    {
        base.SetActive(value);
        if (!value)
            PostponeTutorial();
    }

    private void FollowOpacity(float _) => ConcreteView.Transform.Opacity = settings.ControlsUIOpacityClamped;

    private void UpdateNotification() => ConcreteView.SetNotificationDotActive(news.HasAnythigUnclaimed);

    /// <summary>Films and windows cover the HUD for longer than the hint stays, so it begins again after them.</summary>
    private void PostponeTutorial()
    {
        if (!ConcreteView.Tutorial.IsActive)
            return;

        CloseTutorial();
        TryShowTutorial(Token).Forget(Runtime.Log);
    }

    private async Task TryShowTutorial(CancellationToken token)
    {
        for (var seen = 0f; seen < SecondsForTheTask; seen = CanBeRead ? seen + Runtime.Clock.Delta : 0)
            await Runtime.Scheduler.NextFrame(token);
        if (saves.Data.IsNews)
            ConcreteView.Tutorial.StartTutorial();
    }

    private void RememberTutorial() => saves.Data.hintRead = true;

    private void CloseTutorial() => ConcreteView.Tutorial.Clear();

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

    /// <summary>The tablet has the place beside the journal, and the pad's button. The pad then finds the notebook in the menu.</summary>
    public void MakeRoomForTablet(bool hasTablet)
    {
        VexelPassButton.Keys = hasTablet ? [Key.K] : [Key.K, Key.PadBack];
        _bar.Position = new Vector2(-HudLayout.Margin - Step * (hasTablet ? 2 : 1), 112);
    }

    public void SetNotificationDotActive(bool isActive) => _notificationDot.SetEnable(isActive);

    protected override void Build(Element root)
    {
        _bar = root.Add("Bar").At(Anchor.TopRight).Sized(160, 68);
        VexelPassButton = _bar.AddHudButton("VexelPass", Key.K).Filling();
        VexelPassButton.AddIcon(SeasonArt.Badge, 46, SkinColors.Cream);
        _notificationDot = VexelPassButton.Add<RedNotifyDotController>("Dot");
        OnClick(VexelPassButton, this.Event1);
        Tutorial = _bar.Add<VexelPassBarTutorial>("Tutorial").At(Anchor.TopRight, -Step, -52).PointingRight();

        // It is to be read, however pale the buttons are.
        Tutorial.StandsApart = true;
    }
}
