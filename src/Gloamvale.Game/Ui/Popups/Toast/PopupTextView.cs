using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Popups.Toast;

[WindowTemplate(WindowType.PopupText, WindowAttribute.OnePlace)]
public sealed class PopupTextView : ViewUi<PopupText, IBackgroundClick>
{
    private const float AboveHints = 120;

    private Element _line = null!;
    private Button _background = null!;
    private Label _text = null!;

    public void SetText(string text) => _text.Text = text;

    /// <summary>Counted from above the hints, so that it covers neither them nor the face of whom it is about.</summary>
    public void SetTextPositionY(int y) => _line.At(Anchor.Bottom, 0, -AboveHints - y);

    public void SetSlim(bool isSlim)
    {
        _line.Padded(isSlim ? new Insets(24, 1) : new Insets(48, 24)).MaxSize = _line.MaxSize with { X = isSlim ? 1720 : 860 };
        (_text.FontSize, _text.Color) = isSlim ? (30, SkinColors.Amber) : (38, SkinColors.Cream);
    }

    public void ShowShadow(bool isShown) => _background.Object.IsActive = isShown;

    protected override void Build(Element root)
    {
        _line = root.AddColumn();
        _background = _line.Add<Button>("Background").Filling();
        (_background.Artwork, _background.Focusable) = (SkinArt.HudPlate, false);
        _background.Clicked += this.Event1;
        _text = _line.AddHudText().Aligned(Anchor.Center);
    }
}
