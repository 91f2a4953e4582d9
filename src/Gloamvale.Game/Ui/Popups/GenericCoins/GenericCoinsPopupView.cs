/*
 * Lays out a question dialog once and refills it for each question. Build makes the controls
 * without button captions, and Show then supplies the terms, the price and the choice of buttons.
 * Clicks go to the controller as a BtnType, so the view knows nothing of the actions behind them.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Popups.GenericCoins;

[WindowTemplate(WindowType.GenericCoinsPopup, WindowAttribute.Modal, WindowAttribute.AsTransient)]
public sealed class GenericCoinsPopupView : ViewUi<GenericCoinsPopup, IBtnClick>
{
    private Dialog _dialog = null!;
    private Label _body = null!;
    private Element _price = null!;
    private Label _coins = null!;
    private Button _green = null!;
    private Button _blue = null!;

    /// <summary>
    /// Sets every varying part each time, so nothing stays from an earlier question. With 0 coins
    /// the price row is hidden; with 5 it shows "5" beside the apple.
    /// </summary>
    public void Show(GenericCoinsPopupOpenData data)
    {
        (_dialog.Title.Term, _body.Term) = (data.HeaderKey, data.BodyKey);
        (_green.Caption!.Term, _blue.Caption!.Term, _blue.Shown) = (data.GreenButtonKey, data.BlueButtonKey, data.HasBlueButton);
        (_coins.Text, _price.Shown) = ($"{data.Coins}", data.Coins > 0);
    }

    protected override void Build(Element root)
    {
        _dialog = root.AddDialog();
        _body = _dialog.AddMessage();
        _price = _dialog.Body.AddRow(16);
        _coins = _price.AddStyled("Coins", null, SkinText.Outlined, 68, SkinColors.Amber);
        _price.AddIcon(Icons.Apple, 84);
        _blue = _dialog.Buttons.AddButton("Blue", null, ButtonKind.Secondary);
        _green = _dialog.Buttons.AddButton("Green", null, ButtonKind.Positive);

        OnClick(_green, () => this.Event1(BtnType.Green));
        OnClick(_blue, () => this.Event1(BtnType.Blue));
        OnClick(_dialog.CloseButton, () => this.Event1(BtnType.Close));
    }
}
