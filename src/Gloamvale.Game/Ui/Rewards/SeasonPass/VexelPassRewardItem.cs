/*
 * Shows the prize of one step on the free or the golden line and opens a window when it is
 * pressed. Build makes the parts, then Initialize must set the step and the line, since everything
 * else reads them. The status is read anew from AnchorData, but the look changes only when
 * UpdateView is called. Nothing is claimed here: the rewards window does that when it closes.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.SeasonPass;

/// <summary>A step's prize on one of the two lines. It hangs from its peg, about which it sways.</summary>
[Template]
public sealed class VexelPassRewardItem : ElementView
{
    public const float Height = 212;

    private const float Width = 190;
    /// <summary>
    /// How far the things move up while the claim plate takes the bottom of the item.
    /// </summary>
    private const float AboveWord = 20;
    private const float UnlockedOffsetY = 6;

    [Inject] private readonly IWindowHandler _windowHandler = null!;
    [Inject] private readonly VexelPassManager _vexelPassManager = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    /// <summary>
    /// Ordered by room: the first holds one thing, the second two. UpdateView picks by position, so
    /// the order in Build matters.
    /// </summary>
    private VexelPassRewardPayoutTemplate[] _payoutTemplates = [];
    private Element _claimed = null!;
    private Element _locked = null!;
    private Button _infoButton = null!;
    private Button _claimButton = null!;
    private AnchorData _data = null!;
    private bool _isGolden;

    private VexelPassRewardStatus Status => _isGolden ? _data.GoldenPassRewardsStatus : _data.FreePassRewardsStatus;

    /// <summary>Degrees about the peg.</summary>
    public void Sway(float angle) => Root.Turned(angle);

    public void Initialize(AnchorData data, bool isGolden)
    {
        (_data, _isGolden) = (data, isGolden);
        // Steps count from zero but names from one: index 4 on the golden line gives "Golden5" and
        // "TakeGolden5".
        var name = $"{(isGolden ? "Golden" : "Free")}{data.Index + 1}";
        (_infoButton.Object.Name, _claimButton.Object.Name) = (name, $"Take{name}");
        UpdateView();
    }

    public void UpdateView()
    {
        var status = Status;
        // The order of the cases counts. A claimed golden prize meets the first one and turns pale
        // white, not amber.
        _infoButton.Color = (status, _isGolden) switch
        {
            (VexelPassRewardStatus.Claimed, _) => Color.White with { A = 0.55f },
            (_, true) => SkinColors.Amber.Lighter(0.35f),
            _ => Color.Hex(0xDCE9F7),
        };
        _infoButton.Position = new Vector2(0, status == VexelPassRewardStatus.Unlocked ? UnlockedOffsetY : 0);
        _claimed.Shown = status == VexelPassRewardStatus.Claimed;
        _locked.Shown = status == VexelPassRewardStatus.Locked;
        // An unlocked prize is pressed through the claim button, which covers the whole item. The
        // button for information rests meanwhile.
        _infoButton.Interactable = status != VexelPassRewardStatus.Unlocked;
        _claimButton.Shown = status == VexelPassRewardStatus.Unlocked;

        var payouts = (_isGolden ? _data.GoldenPassRewards : _data.FreePassRewards) ?? [];
        // One thing gives 0, the template for one. Three things give 1, the template for two, and
        // the third is left out. No things give -1, which matches no template, so both stay
        // hidden.
        var shown = Math.Min(_payoutTemplates.Length, payouts.Length) - 1;
        foreach (var (index, template) in _payoutTemplates.Index())
        {
            (template.Shown, template.Opacity) = (index == shown, status == VexelPassRewardStatus.Claimed ? 0.4f : 1);
            (template.Position, template.Object.LocalScale) = status == VexelPassRewardStatus.Unlocked
                ? (new Vector2(0, -AboveWord), new Vector3(0.86f)) : (default, Vector3.One);
            // Only the visible template loads pictures. It isn't waited for, and a newer call to
            // the same template overtakes an older one by itself.
            if (index == shown)
                template.Populate(payouts).Forget(Log);
        }
    }

    protected override void Build(Element root)
    {
        // The pivot at the top is what makes Sway turn the item about its peg and not about its
        // middle.
        root.Sized(Width, Height).Pivot = Anchor.Top;
        _infoButton = root.AddControl<Button>("Info", Paper.Slip, growth: 0.03f).Filling(new Insets(0, SeasonArt.PegHeight / 2, 0, 0));
        // Both states have the same tint, so that switching Interactable in UpdateView doesn't
        // change the colour of the slip.
        _infoButton.Colors = _infoButton.Colors with { Normal = Color.White, Disabled = Color.White };
        _infoButton.Clicked += ShowInfo;
        _payoutTemplates = [AddTemplate(1, 110, 30), AddTemplate(2, 70, 24)];
        _locked = _infoButton.AddIcon(Icons.Lock, 40, Paper.Pencil).At(Anchor.TopRight, -8, 8);
        _claimed = _infoButton.AddIcon(Icons.Check, 96, Paper.Green).At(Anchor.Center);

        // The whole item is the button; the plate only looks like one.
        _claimButton = root.AddControl<Button>("Claim", null, growth: 0.05f).Filling();
        (_claimButton.Color, _claimButton.Colors) = (Color.Clear, _claimButton.Colors with { Normal = Color.White });
        var plate = _claimButton.AddImage("Plate", SkinArt.GreenButton).At(Anchor.Bottom, 0, 14).Sized(138, 52);
        var caption = plate.AddStyled("Caption", "PASS_CLAIM_PRIZE", SkinText.Strong, 30, SkinColors.Cream);
        caption.Filling(new Insets(8, 0, 8, SkinArt.Lip)).Wraps = false;
        _claimButton.Clicked += Claim;
        root.AddImage("Peg", SeasonArt.Peg).At(Anchor.Top).Sized(18, SeasonArt.PegHeight);
    }

    private VexelPassRewardPayoutTemplate AddTemplate(int payouts, float iconSize, float fontSize) =>
        _infoButton.Add<VexelPassRewardPayoutTemplate>("Payouts").At(Anchor.Center).For(payouts, iconSize, fontSize, Paper.Ink);

    private void ShowInfo()
    {
        _audio.PlaySound(UiSounds.Button);
        // Without the golden pass, a press on a golden prize leads to the popup for the pass and
        // not to the prize.
        if (_isGolden && !_vexelPassManager.IsGoldenPassActive)
            _windowHandler.OpenWindow(WindowType.GoldenPassPopup);
        else
            Open(autoClose: false);
    }

    private void Claim()
    {
        _audio.PlaySound(UiSounds.Button);
        Open(autoClose: true);
    }

    /// <summary>
    /// The window gets the same AnchorData as this item and looks up the status there itself.
    /// </summary>
    private void Open(bool autoClose) =>
        _windowHandler.OpenWindow(WindowType.VexelPassRewardsWindow, new VexelPassRewardPopupData(_data, _isGolden, autoClose));
}
