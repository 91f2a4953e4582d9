using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Popups.SimpleText;

[WindowTemplate(WindowType.SimplePopupText, WindowAttribute.Modal, WindowAttribute.AsTransient)]
public sealed class SimplePopupTextView : ViewUi<SimplePopupText, ICloseBtnClick>
{
    private Label _text = null!;

    public void SetText(string text) => _text.Text = text;

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("POP_TITLE_NOTE");
        _text = dialog.AddMessage();
        OnClick(dialog.Buttons.AddButton("Ok", "POP_BUT_OK"), this.Event1);
        OnClick(dialog.CloseButton, this.Event1);
    }
}
