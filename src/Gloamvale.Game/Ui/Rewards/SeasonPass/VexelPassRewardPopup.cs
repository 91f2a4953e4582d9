/*
 * Shows one prize in a window and claims it on closing. Open takes a VexelPassRewardPopupData,
 * pauses the game and fills the view. The button and the timer of AutoClose both just close the
 * window, so that claiming happens in one place, OnClose. The view only switches between a reached
 * and an unreached prize and plays the drop.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Store.Shops.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.SeasonPass;

/// <param name="autoClose">It closes by itself, and so takes the prize.</param>
public sealed class VexelPassRewardPopupData(AnchorData anchorData, bool isGolden, bool autoClose)
{
    public AnchorData AnchorData => anchorData;
    public bool IsGolden => isGolden;
    public bool AutoClose => autoClose;
}

/// <summary>A prize off its line. Closing it takes the prize, if it waits to be taken.</summary>
public sealed class VexelPassRewardPopupController(
    VexelPassRewardPopupView view, IWindowHandler windows, TimeManager time, VexelPassManager pass, IConfigHolder configs)
    : Controller<VexelPassRewardPopupView>(view, windows), VexelPassRewardPopupView.IBtnClick
{
    private const float AutoCloseSeconds = 3;

    /// <summary>
    /// Null before Open and after OnClose, and also when the window was opened with other data.
    /// Status then counts as claimed, so nothing can be claimed.
    /// </summary>
    private VexelPassRewardPopupData? _data;

    private VexelPassRewardStatus Status =>
        _data is null ? VexelPassRewardStatus.Claimed
        : _data.IsGolden ? _data.AnchorData.GoldenPassRewardsStatus : _data.AnchorData.FreePassRewardsStatus;

    public override void Open(object? openData)
    {
        _data = openData as VexelPassRewardPopupData;
        time.PauseGame(this);
        if (_data is null)
            return;

        UpdateView(_data);
        if (_data.AutoClose)
            CloseLater(Token).Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        time.ResumeGame(this);
        // The status is asked again here and not kept from Open, so a prize that was claimed in
        // the meantime isn't claimed a second time. Locked prizes, opened just to look, pass by as
        // well.
        if (_data is not null && Status == VexelPassRewardStatus.Unlocked)
            pass.ClaimReward(_data.AnchorData.Index, _data.IsGolden).Forget(Runtime.Log);
        // Only after the claim has been given its index and line, which come from this data.
        _data = null;
    }

    public void OnEvent() => Close();

    private void UpdateView(VexelPassRewardPopupData data)
    {
        // With 120 points earned and 300 needed, the view shows 120 and 180 remaining. Math.Max
        // keeps the remainder from going below zero.
        if (Status == VexelPassRewardStatus.Locked)
            ConcreteView.SetRemainingPoints(pass.EarnedPoints, Math.Max(0, data.AnchorData.PassPoints - pass.EarnedPoints));
        else
            ConcreteView.SetNextRewardPoints();
        var prize = (data.IsGolden ? data.AnchorData.GoldenPassRewards : data.AnchorData.FreePassRewards) ?? [];
        // Things without a term fall out in OfType, and Distinct joins equal ones: a neighbor's
        // and a policeman's skin box share one term and are named once. If nothing is left, the
        // name is empty and SetName hides its line.
        ConcreteView.SetName(string.Join(", ", prize.Select(TermOf).OfType<string>().Distinct().Select(term => Runtime.Texts.Get(term))));
        ConcreteView.Populate(prize, data.IsGolden).Forget(Runtime.Log);
    }

    /// <summary>Costumes bear their names already, and everybody knows a golden apple.</summary>
    private string? TermOf(ProductPayout payout) => payout.id switch
    {
        PayoutId.BackPackItem => payout.NameTerm(configs.ItemsConfig),
        PayoutId.NeighborSkinBox or PayoutId.PolicemanSkinBox => configs.ItemsConfig.GetConfByItemType(ItemType.SkinBox).name,
        _ => null,
    };

    private async Task CloseLater(CancellationToken token)
    {
        // Unscaled, because Open has paused the game and the wait must go on regardless.
        await Runtime.Scheduler.Delay(AutoCloseSeconds, TimeKind.Unscaled, token);
        Close();
    }
}

[WindowTemplate(WindowType.VexelPassRewardsWindow, WindowAttribute.Modal)]
public sealed class VexelPassRewardPopupView : ViewUi<VexelPassRewardPopupController, VexelPassRewardPopupView.IBtnClick>
{
    private Dialog _dialog = null!;
    private Label _name = null!;
    private Label _label1 = null!;
    private Label _label2 = null!;
    private Element _receivedContent = null!;
    private Element _notReceivedContent = null!;
    private Image _prize = null!;
    private VexelPassRewardPayoutTemplate _payoutsTemplate = null!;

    public interface IBtnClick : IEvent<IBtnClick>;

    /// <summary>It isn't reached yet.</summary>
    public void SetRemainingPoints(int current, int remaining)
    {
        SetReceived(false);
        _label1.SetTerm("PASS_CURRENT", current);
        _label2.SetTerm("PASS_REMAINING", remaining);
    }

    /// <summary>
    /// Takes no points, whatever its name says: it switches to the side for a reached prize, be it
    /// waiting or already claimed.
    /// </summary>
    public void SetNextRewardPoints() => SetReceived(true);

    public void SetName(string name) => (_name.Text, _name.Shown) = (name, name.Length > 0);

    /// <summary>
    /// The task ends when the pictures are in or a newer call has taken over. The controller
    /// doesn't wait for it.
    /// </summary>
    public Task Populate(IReadOnlyList<ProductPayout> payouts, bool isGolden)
    {
        _prize.Color = isGolden ? SkinColors.Amber.Lighter(0.35f) : Color.Hex(0xDCE9F7);
        return _payoutsTemplate.Populate(payouts);
    }

    public override Task OnPop()
    {
        // It drops from above, as if just let go.
        Runtime.Tweens.StopFor(_prize.Object);
        _prize.Position = new Vector2(0, -420);
        _prize.Turned(-16);
        _prize.Object.MoveLocalTo(Vector3.Zero, 0.6f).Eased(Ease.OutBounce).Unscaled();
        // The turn runs beyond its goal and comes back to rest at 3 degrees, in the same 0.6
        // seconds as the fall. Both run unscaled because the game is paused.
        Runtime.Tweens.Number(_prize, -16, 3, 0.6f, angle => _prize.Turned(angle)).Eased(Ease.OutBack).Unscaled();
        return base.OnPop();
    }

    protected override void Build(Element root)
    {
        _dialog = root.AddDialog(width: 820);
        _dialog.CloseButton.Hidden();
        var stage = _dialog.Body.Add("Stage").LaidOut(new Row()).Sized(null, 300);
        _prize = stage.AddSlip("Prize", Color.White).Sized(430, 280).LaidOut(new Row());
        // Two slots, so further things of a prize have no picture here, though SetName may still
        // name them.
        _payoutsTemplate = _prize.Add<VexelPassRewardPayoutTemplate>("Payouts").For(2, 150, 40, Paper.Ink);
        _name = _dialog.Body.AddHudText().With(name => name.FontSize = 42);
        _receivedContent = _dialog.Body.AddText("PASS_PRIZE_YOURS");
        _notReceivedContent = _dialog.Body.AddColumn(6);
        _label1 = _notReceivedContent.AddNote();
        _label2 = _notReceivedContent.AddText();
        OnClick(_dialog.Buttons.AddButton("Close", "POP_BUT_OK"), this.Event1);
    }

    private void SetReceived(bool isReceived)
    {
        (_receivedContent.Shown, _notReceivedContent.Shown) = (isReceived, !isReceived);
        _dialog.Title.Term = isReceived ? "PASS_PRIZE_TITLE" : "PASS_PRIZE_WAITING";
    }
}
