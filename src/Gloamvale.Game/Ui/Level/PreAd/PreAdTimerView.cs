using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.PreAd;

[WindowTemplate(WindowType.PreAdTimer)]
public sealed class PreAdTimerView : ViewUi<PreAdTimer>
{
    private Label _text = null!;

    public void SetTime(int seconds) => _text.SetTerm("POP_TEXT_START_ADS2", $"<color=#FFB53F>{seconds}</color>");

    protected override void Build(Element root) => _text = root.AddHudPlate().At(Anchor.Top, 0, 120).AddHudText();
}
