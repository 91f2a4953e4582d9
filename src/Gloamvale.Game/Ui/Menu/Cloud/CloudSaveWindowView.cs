/*
 * Builds the cloud save dialog and lets the controller fill it. Build creates the controls that
 * the other methods write to, so it has to run first; clicks then go to CloudSaveWindow as a
 * BtnType. The transfer card has two states: ResetTransfer puts it back to the start without a
 * code, and ShowCode turns it to waiting.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Menu.Cloud;

[WindowTemplate(WindowType.CloudSaveWindow, WindowAttribute.Modal)]
public sealed class CloudSaveWindowView : ViewUi<CloudSaveWindow, IBtnClick>
{
    private Label _text = null!;
    private Label _place = null!;
    private Label _sharingHint = null!;
    private Element _transfer = null!;
    private Label _receiveHint = null!;
    private Label _code = null!;
    private Button _receive = null!;
    private TextField _sendInput = null!;
    private Button _delete = null!;

    public void ShowPlace(ICloudPlace place)
    {
        (_text.Term, _place.Text) = (place.TextTerm, place.Location);
        _sharingHint.SetTerm(place.HintTerm, [.. place.HintValues]);
    }

    /// <summary>
    /// The code is hidden whatever isShown says, and captions or input left from an earlier opening
    /// are replaced.
    /// </summary>
    public void ResetTransfer(bool isShown)
    {
        (_transfer.Shown, _code.Shown) = (isShown, false);
        (_receiveHint.Term, _receive.Caption!.Term) = ("CLOUD_TRANSFER_GET_HINT", "CLOUD_TRANSFER_GET");
        _sendInput.SetSilently("");
    }

    /// <summary>
    /// The waiting hint and the cancel caption stay until the next ResetTransfer.
    /// </summary>
    public void ShowCode(string code)
    {
        (_code.Text, _code.Shown) = (code, true);
        (_receiveHint.Term, _receive.Caption!.Term) = ("CLOUD_TRANSFER_WAITING", "CLOUD_TRANSFER_CANCEL");
    }

    /// <summary>
    /// Leaves Shown alone, so a card that ResetTransfer has hidden stays hidden even when
    /// canTransfer is true.
    /// </summary>
    public void SetButtons(bool canTransfer, bool canDelete) => (_transfer.Interactable, _delete.Interactable) = (canTransfer, canDelete);

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("CLOUD_TITLE", width: 1000);
        _text = dialog.Body.AddText();
        // Gets a plain location instead of a term. Tags are off so that characters in a path
        // aren't read as markup.
        _place = dialog.Body.AddNote().Colored(SkinColors.Amber).With(path => path.ReadsTags = false);
        _sharingHint = dialog.Body.AddNote();
        BuildTransfer(dialog.Body);
        _delete = dialog.Buttons.AddButton("Delete", "CLOUD_DELETE_BUTTON", ButtonKind.Danger);

        // The only other button, and the focus must not begin on the one that deletes.
        dialog.CloseButton.IsDefault = true;

        OnClick(_delete, () => this.Event1(BtnType.Delete));
        OnClick(dialog.CloseButton, () => this.Event1(BtnType.Close));
    }

    private void BuildTransfer(Element body)
    {
        _transfer = body.AddCard("Transfer");
        _transfer.AddText("CLOUD_TRANSFER_TEXT");
        _receiveHint = _transfer.AddNote();
        _code = _transfer.AddHeading();
        // Made without a term, because ResetTransfer sets the caption, as it does for the hint
        // above.
        _receive = _transfer.AddButton("Receive", null, ButtonKind.Secondary);
        var sending = _transfer.AddRow(20);
        _sendInput = sending.AddTextField("Code").Growing();

        OnClick(_receive, () => this.Event1(BtnType.Receive));
        OnClick(sending.AddButton("Send", "CLOUD_TRANSFER_SEND", ButtonKind.Secondary), () => this.Event1(BtnType.Send));
    }
}
