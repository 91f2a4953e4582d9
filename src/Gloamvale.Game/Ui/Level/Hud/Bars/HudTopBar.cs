using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Payouts;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Hud.Bars;

public sealed class HudTopBar(
    HudTopBarView view, IWindowHandler windows, HudHandler hud, SettingsHolder settings, DifficultyDataHolder difficulty)
    : HudBar<HudTopBarView>(view, windows, hud), HudTopBarView.IBtnClick
{
    public override void Open(object? openData)
    {
        base.Open(openData);
        OnOpacityChanged(settings.ControlsUIOpacity);
        ConcreteView.SetInteractableBalanceButton(difficulty.MayShop);
        settings.OnControlsOpacityChanged += OnOpacityChanged;
    }

    public override void OnClose()
    {
        base.OnClose();
        settings.OnControlsOpacityChanged -= OnOpacityChanged;
    }

    public void OnEvent(HudTopBarView.BtnType button) => WindowHandler.OpenWindow(WindowType.Shop);

    private void OnOpacityChanged(float value) => ConcreteView.Transform.Opacity = Math.Clamp(value, SettingsHolder.MINOpacity, 1);
}

/// <summary>The golden apples, as a button that leads to the shop.</summary>
[WindowTemplate(WindowType.HudTopBar, WindowAttribute.IgnoreSort)]
public sealed class HudTopBarView : ViewUi<HudTopBar, HudTopBarView.IBtnClick>
{
    private Button _balanceBtn = null!;

    public enum BtnType
    {
        Balance = 0,
    }

    public interface IBtnClick : IEvent<IBtnClick, BtnType>;

    public override WindowCanvasConfig CanvasConfig => HudLayout.Canvas;

    public void SetInteractableBalanceButton(bool interactable) =>
        (_balanceBtn.Interactable, _balanceBtn.Opacity) = (interactable, interactable ? 1 : ControlColors.Default.Disabled.A);

    protected override void Build(Element root)
    {
        _balanceBtn = root.AddHudButton("Balance", Key.B, Key.PadRight).At(Anchor.TopRight, -HudLayout.Margin - 172, HudLayout.Margin);
        var apple = _balanceBtn.AddIcon(Icons.Apple, 40);
        _balanceBtn.AddStyled("Count", null, SkinText.Strong, 32, SkinColors.Cream).Object.Add(new Purse(apple));
        _balanceBtn.Add("Change").At(Anchor.Left, -80, -20).Object.Add<AnimatedApplesCounter>();
        OnClick(_balanceBtn, () => this.Event1(BtnType.Balance));
    }
}
