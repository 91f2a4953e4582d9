using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.NoInternet;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.QuestHint;

public enum BtnType
{
    Close = 0,
    GetHint = 1,
}

public interface IBtnClick : IEvent<IBtnClick, BtnType>;

/// <summary>Offers a player who is stuck the next hint for a video. While a station lacks energy cells, it shows those.</summary>
public sealed class QuestHintPopup(
    QuestHintPopupView view,
    IWindowHandler windows,
    TimeManager time,
    QuestHintReminderFacade reminder,
    IAdvertisementHandler ads,
    IConfigHolder configs,
    AnalyticProvider analytics,
    NoInternetDisablerFactory blockers,
    EnergyCellModel? energyCells = null,
    ShipChargingStationDataHolder? station = null) : Controller<QuestHintPopupView>(view, windows), IBtnClick
{
    private NoInternetDisabler? _blocker;
    private bool _hintPurchased;

    public override void Open(object? openData)
    {
        time.PauseGame(this);
        analytics.GetEvent<IOpenWindowDesignAe>().Publish(Type);
        _hintPurchased = false;
        _blocker ??= blockers.Create(ConcreteView.HintButton, ConcreteView.HintButton, scale: 2.5f);
        ConcreteView.Offer(configs.QuestsConfigs.hintReminderDontShowAgainEnabled);
    }

    public override void OnClose()
    {
        if (ConcreteView.DontShowAgain)
        {
            reminder.SetDisabled();
            Report(ButtonId.DontShowAgain);
        }

        _blocker?.Dispose();
        _blocker = null;
        time.ResumeGame(this);
    }

    public void OnEvent(BtnType button)
    {
        if (button == BtnType.GetHint)
            OnHintClick().Forget(Runtime.Log);
        else
            Back();
    }

    public override void Back()
    {
        if (!_hintPurchased)
            Report(ButtonId.Close);
        Close();
    }

    private async Task OnHintClick()
    {
        var token = Token;
        ConcreteView.SetHintButtonEnabled(false);
        Report(ButtonId.Hint);
        var isWatched = await ads.WatchRewarded(AdPlacement.detective_hint, RewardedState.QuestHintReminderPopup, Runtime.Scheduler);
        token.ThrowIfCancellationRequested();
        ConcreteView.SetHintButtonEnabled(true);
        if (!isWatched)
            return;

        _hintPurchased = true;
        var cells = station is { IsStationChargeFilled: false } ? energyCells : null;
        cells?.ShowHighlightEnergyCells();
        if (cells is null && reminder.PurchaseNextHint() is { } term)
            ConcreteView.ShowHint(Runtime.Texts.FormatHint(term, reminder.GetHintParameters()));
        else
            Close();
    }

    private void Report(ButtonId button) => analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, button);
}

[WindowTemplate(WindowType.QuestHintPopup, WindowAttribute.Modal, WindowAttribute.PromptMessage)]
public sealed class QuestHintPopupView : ViewUi<QuestHintPopup, IBtnClick>
{
    private Label _body = null!;
    private Element _toggleRow = null!;
    private Toggle _toggle = null!;
    private Element _hintGroup = null!;
    private Button _ok = null!;

    public override WindowCanvasConfig CanvasConfig => WindowCanvasConfig.Unasked;

    public Button HintButton { get; private set; } = null!;

    public bool DontShowAgain => _toggleRow.Shown && _toggle.Value;

    public void Offer(bool hasToggle)
    {
        _body.Term = "POPUP_TAKE_HINT";
        _toggleRow.Shown = hasToggle;
        _hintGroup.Shown = true;
        _ok.Shown = false;
        _toggle.SetSilently(false);
        SetHintButtonEnabled(true);
    }

    public void ShowHint(string text) => (_body.Text, _hintGroup.Shown, _ok.Shown) = (text, false, true);

    public void SetHintButtonEnabled(bool isEnabled) => _hintGroup.Interactable = isEnabled;

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("HINT_POPUP_TITLE");
        dialog.Body.AddRow().AddIcon(Paper.Lens, 110, SkinColors.Amber);
        _body = dialog.AddMessage();
        _toggleRow = dialog.Body.AddCaptionedRow("HINT_POPUP_DONT_ASK");
        _toggle = _toggleRow.AddToggle("DontShowAgain");
        _hintGroup = dialog.Buttons.AddRow();
        HintButton = _hintGroup.AddButton("GetHint", "HINT_POPUP_WATCH", ButtonKind.Secondary, Icons.Video);
        _ok = dialog.Buttons.AddButton("Ok", "POP_BUT_OK");
        OnClick(HintButton, () => this.Event1(BtnType.GetHint));
        OnClick(_ok, () => this.Event1(BtnType.Close));

        // Nobody has asked for the window: a press that was meant for the game must not start an ad.
        dialog.CloseButton.IsDefault = true;
        OnClick(dialog.CloseButton, () => this.Event1(BtnType.Close));
    }
}
