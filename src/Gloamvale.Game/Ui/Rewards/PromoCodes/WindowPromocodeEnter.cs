using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Rewards.PromoCodes;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.PromoCodes;

public interface ICloseClick : IEvent<ICloseClick>;

public interface ICodeSubmit : IEvent<ICodeSubmit, string>;

/// <summary>Where promo codes are typed: the number that Mr Cao asks for at his till.</summary>
public sealed class WindowPromocodeEnter(
    WindowPromocodeEnterView view, IWindowHandler windows, PromocodeController promocodes, AnalyticProvider analytics)
    : Controller<WindowPromocodeEnterView>(view, windows), ICloseClick, ICodeSubmit
{
    public override void Open(object? openData) => ConcreteView.Reset();

    void IEvent<ICodeSubmit, string>.OnEvent(string code)
    {
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(WindowType.PromocodeReward, ButtonId.Submit);
        if (!promocodes.IsPromocodeValid(code))
        {
            ConcreteView.Refuse();
            return;
        }

        WindowHandler.OpenWindow(WindowType.PromocodeReward);
        Close();
    }

    void IEvent<ICloseClick>.OnEvent()
    {
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(WindowType.PromocodeReward, ButtonId.Close);
        Close();
    }
}

[WindowTemplate(WindowType.PromocodeEnter, WindowAttribute.Modal)]
public sealed class WindowPromocodeEnterView : ViewUi<WindowPromocodeEnter, ICloseClick, ICodeSubmit>
{
    private const float RoomForNo = 230;

    private TextField _code = null!;
    private Label _error = null!;
    private Image _till = null!;

    public void Reset()
    {
        (_code.Value, _error.Shown, _till.Color) = ("", false, Color.White);
        AwaitNumber();
    }

    /// <summary>Says across the slip that the number is wrong. The next one replaces it.</summary>
    public void Refuse()
    {
        AwaitNumber();
        (_error.Shown, _error.Object.LocalScale, _till.Color) = (true, new Vector3(1.6f), new Color(0.5f, 0.5f, 0.5f));
        _error.Object.ScaleTo(1, 0.25f).Eased(Ease.OutBack).Unscaled();
    }

    protected override void Build(Element root)
    {
        root.AddTint();
        var shop = root.Add("Shop").At(Anchor.Center).Sized(1500, 860);
        shop.AddImage("Counter", ShopCounter.Top).At(Anchor.Bottom).Sized(1500, 400);
        _till = shop.AddImage("Till", ShopCounter.Till).At(Anchor.TopRight, -100, 70).Sized(560, 480);
        _till.AddStyled("Display", null, SkinText.Strong, 54, SkinColors.Amber).At(Anchor.Top, 0, 30).Text = "? ? ?";

        var slip = shop.AddSlip("Slip", Paper.Cream).At(Anchor.BottomLeft, 110, -150).Sized(700).Turned(-2);
        slip.LaidOut(new Column(26)).Padded(new Insets(60, 44, 60, 50));
        slip.AddStyled("Question", "PROMOCODE_SLIP", SkinText.Handwritten, 50, Paper.Ink).Aligned(Anchor.Left)
            .Padded(new Insets(0, 0, RoomForNo, 0)).Wraps = false;
        slip.AddStyled("Signed", "PROMOCODE_SIGNED", SkinText.Handwritten, 44, Paper.Ink).Aligned(Anchor.Right);
        var row = slip.AddRow(24);
        _code = row.AddTextField("Code", "PROMOCODE_FIELD").Growing();
        _code.IsDefault = true;
        _code.Submitted += code => this.Event2(code);
        OnClick(row.AddButton("Submit", "PROMOCODE_SUBMIT").With(button => button.IsDefault = false), () => this.Event2(_code.Value));
        slip.AddStyled("Hint", "PROMOCODE_HINT", SkinText.Handwritten, 30, Paper.Ink).Aligned(Anchor.Left);
        _error = slip.AddStyled("Error", "PROMOCODE_WRONG", SkinText.Handwritten, 130, Paper.Red)
            .At(Anchor.TopRight, -50, 60).Turned(-9).Hidden()
            .Sized(240, 160).With(label => (label.Wraps, label.MinFontSize) = (false, 50));

        OnClick(shop.AddWayOut("Close", Icons.Close, 80).At(Anchor.TopRight, 20, -10).Turned(5), () => this.Event1());
    }

    private void AwaitNumber()
    {
        // A pad types on a board, which would cover the slip.
        if (Runtime.Input.LastDevice == InputDevice.Pad)
        {
            _code.Value = "";
            return;
        }

        _code.BeginEditing();
        _code.SelectAll();
    }
}
