using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Popups.Toast;

[WindowTemplate(WindowType.PopupText, WindowAttribute.OnePlace)]
public sealed class PopupTextView : ViewUi<PopupText, IBackgroundClick>, ILateUpdate
{
    private const float AboveHints = 120;
    private const float Gap = 14;

    private Element _line = null!;
    private Button _background = null!;
    private Label _text = null!;

    /// <summary>The text stands above them.</summary>
    public Element? Captions { get; set; }

    // They may come and grow while it is shown. When they go it stays where it is, since a text that moves is hard to read.
    public void LateUpdate()
    {
        if (Captions is not { IsDestroyed: false, Size.Y: > 0 })
            return;

        var free = Transform.FromScreen(Captions.ScreenRect.Position).Y - Transform.Size.Y - Gap;
        _line.Position = new Vector2(0, Math.Min(_line.Position.Y, free));
    }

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
        _line = root.AddColumn().Named("Toast");
        _background = _line.Add<Button>("Background").Filling();
        (_background.Artwork, _background.Focusable) = (SkinArt.HudPlate, false);
        _background.Clicked += this.Event1;
        _text = _line.AddHudText().Aligned(Anchor.Center);
    }
}
