/*
 * Builds the update dialog and passes its clicks to UpdateGame as events. Build has to run before
 * SetDescription or ScaleFadeIn, because it creates the dialog and the label they use.
 */
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Boot.Start.Update;

[WindowTemplate(WindowType.UpdateGame, WindowAttribute.Modal)]
public sealed class UpdateGameView : ViewUi<UpdateGame, ICloseBtnClick, IUpdateBtnClick>
{
    private Dialog _dialog = null!;
    private Label _description = null!;

    public void SetDescription(string text) => _description.Text = text;

    public void ScaleFadeIn() => this.ScaleFadeIn(_dialog.Tint, _dialog.Panel);

    protected override void Build(Element root)
    {
        _dialog = root.AddDialog("UPDATE_TITLE");
        _description = _dialog.AddMessage();
        // Event1 and Event2 follow the order of the events in the class's type arguments, so the
        // cross and "Later" both raise ICloseBtnClick.
        OnClick(_dialog.CloseButton, this.Event1);
        OnClick(_dialog.Buttons.AddButton("Later", "UPDATE_LATER", ButtonKind.Secondary), this.Event1);
        OnClick(_dialog.Buttons.AddButton("Update", "UPDATE_NOW"), this.Event2);
    }
}
