using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory.Rent;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Store.Shops;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Hud.Bars;

public enum RentBarBtn
{
    Shop = 0,
    AddTime = 1,
}

public interface IRentBarClick : IEvent<IRentBarClick, RentBarBtn>;

/// <summary>Leads to the vending machine, and shows the time that is left for a rented item in the player's hands.</summary>
public sealed class HudRentBar(
    HudRentBarView view, IWindowHandler windows, HudHandler hud, SettingsHolder settings, PlayerInteractSystem hands,
    StoreSpriteHolder sprites, InventoryItemRentManager rents)
    : HudBar<HudRentBarView>(view, windows, hud), IRentBarClick
{
    private ItemType? _rented;
    private Lifetime _request;

    public override void Open(object? openData)
    {
        base.Open(openData);
        ConcreteView.SetOpacity(settings.ControlsUIOpacity);
        settings.OnControlsOpacityChanged += ConcreteView.SetOpacity;
        hands.ItemInHandsChanged += UpdateView;
        UpdateView();
    }

    public override void OnClose()
    {
        base.OnClose();
        settings.OnControlsOpacityChanged -= ConcreteView.SetOpacity;
        hands.ItemInHandsChanged -= UpdateView;
        _request.End(Runtime.Log);
    }

    public void OnEvent(RentBarBtn button)
    {
        if (button == RentBarBtn.Shop)
            WindowHandler.OpenWindow(WindowType.Shop, new ShopOpenData { ShopName = Const.VendingMachineShopName });
        else if (_rented is { } type)
            rents.RentForAd(type).Forget(Runtime.Log);
    }

    private void UpdateView()
    {
        _request.End(Runtime.Log);
        _request.Begin();
        _rented = hands.ItemInHands?.Get<BackpackItem>() is { IsRent: true } held ? held.ItemType : null;
        ConcreteView.SetRentViewActive(_rented is not null);
        if (_rented is not { } type)
            return;

        sprites.Show(ConcreteView.ItemIcon, type.ToString(), _request.Token);
        Runtime.Routines.Start(FollowTime(type, _request.Token));
    }

    private IEnumerator<Wait> FollowTime(ItemType type, CancellationToken token)
    {
        while (!token.IsCancellationRequested && rents.TryGetRentInfo(type, out var info))
        {
            ConcreteView.SetTimeLeft(info.timeLeft, info.duration);
            var second = rents.TimeHelper.NowSeconds;
            while (!token.IsCancellationRequested && rents.TimeHelper.NowSeconds == second)
                yield return Wait.NextFrame;
        }
    }
}

[WindowTemplate(WindowType.HudRentBar, WindowAttribute.IgnoreSort)]
public sealed class HudRentBarView : ViewUi<HudRentBar, IRentBarClick>
{
    private const int FewSeconds = 60;
    private const float ClockFadeInterval = 5;
    private const float ClockFadeDuration = 0.15f;

    private Element _bar = null!;
    private Label _noWeapon = null!;
    private Element _rent = null!;
    private Label _timeLeft = null!;
    private ProgressBar _share = null!;
    private Image _clockFace = null!;
    private Image _clockBack = null!;

    public override WindowCanvasConfig CanvasConfig => HudLayout.Canvas;

    public Image ItemIcon { get; private set; } = null!;

    public void SetOpacity(float value) => _bar.Opacity = Math.Clamp(value, SettingsHolder.MINOpacity, 1);

    public void SetTimeLeft(long timeLeft, long duration)
    {
        (_timeLeft.Text, _share.Value) = (DailyAdLimit.FormatCountDown(timeLeft), (float)timeLeft / Math.Max(1, duration));
        _timeLeft.Color = timeLeft < FewSeconds ? Color.Hex(0xFF4A4A) : SkinColors.Cream;
    }

    public void SetRentViewActive(bool isActive)
    {
        _rent.Shown = isActive;
        _noWeapon.Shown = !isActive;
        _clockFace.Opacity = 1;
        _clockBack.Opacity = 0;
        Runtime.Tweens.StopFor(this);
        if (!isActive)
            return;

        Runtime.Tweens.Sequence(this)
            .Pause(ClockFadeInterval).Then(_clockFace.FadeTo(0, ClockFadeDuration)).With(_clockBack.FadeTo(1, ClockFadeDuration))
            .Pause(ClockFadeInterval).Then(_clockFace.FadeTo(1, ClockFadeDuration)).With(_clockBack.FadeTo(0, ClockFadeDuration))
            .Looped();
    }

    public override void OnPush() => Runtime.Tweens.StopFor(this);

    protected override void Build(Element root)
    {
        // Beside the minimap, since the task tracker lies below that.
        _bar = root.AddRow(12).At(Anchor.TopLeft, HudLayout.Margin + 276, HudLayout.Margin);
        var shop = _bar.AddHudButton("VendingMachine", Key.N, Key.PadLeftStick).Sized(null, 72);
        shop.AddIcon(Icons.Basket, 38, SkinColors.Cream);
        _noWeapon = shop.AddNote("RENT_NO_WEAPON").With(label => (label.FontSize, label.Wraps) = (26, false));
        OnClick(shop, () => this.Event1(RentBarBtn.Shop));

        _rent = _bar.AddRow(12);
        var plate = _rent.AddHudPlate("Rent").Sized(null, 72).Padded(new Insets(14, 4, 20, 4));
        ItemIcon = plate.AddIcon(Icons.Star, 60);
        var time = plate.AddColumn(2).Sized(130);
        _timeLeft = time.AddHudText().With(label => (label.FontSize, label.Wraps) = (32, false));
        _share = time.AddProgressBar(18);

        var addTime = _rent.AddHudButton("AddTime", Key.H, Key.PadRightStick).Sized(null, 72);
        addTime.AddIcon(Icons.Plus, 24, SkinColors.Amber);
        var clock = addTime.Add("Clock").Sized(40, 40);
        _clockFace = clock.AddIcon(Icons.Video, 40, SkinColors.Cream);
        _clockBack = clock.AddIcon(Icons.Clock, 40, SkinColors.Cream);
        OnClick(addTime, () => this.Event1(RentBarBtn.AddTime));
    }
}
