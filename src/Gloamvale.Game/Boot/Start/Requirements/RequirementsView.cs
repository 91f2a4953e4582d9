/*
 * Lays out the memory warning, whose text comes ready-made from the controller through Show, and
 * forwards its two buttons as separate events.
 */
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Boot.Start.Requirements;

[WindowTemplate(WindowType.Requirements, WindowAttribute.Modal)]
public sealed class RequirementsView : ViewUi<Requirements, ICloseBtnClick, IGotItBtnClick>
{
    private Dialog _dialog = null!;
    private Label _description = null!;

    public void Show(string description)
    {
        _description.Text = description;
        this.ScaleFadeIn(_dialog.Tint, _dialog.Panel);
    }

    protected override void Build(Element root)
    {
        _dialog = root.AddDialog("REQUIREMENTS_TITLE");
        _description = _dialog.AddMessage();
        // The event numbers follow the order of the class's type arguments: Event1 is
        // ICloseBtnClick, Event2 is IGotItBtnClick.
        OnClick(_dialog.CloseButton, this.Event1);
        OnClick(_dialog.Buttons.AddButton("GotIt", "POP_BUT_GOT_IT"), this.Event2);
    }
}
