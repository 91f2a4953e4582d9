/*
 * Shows the cloud save's status as a card with a text and two buttons. OnAttach builds the parts,
 * and Show then sets them from the controller's present status with the help of
 * CloudSaveStatusText. The row neither follows the controller nor handles clicks, so its user has
 * to call Show after a change and wire the buttons.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Menu.Cloud;

/// <summary>The state of the cloud save, with its two buttons.</summary>
public sealed class CloudStatusRow : Image
{
    private Label _status = null!;

    public Button Sync { get; private set; } = null!;

    public Button More { get; private set; } = null!;

    public void Show(CloudSyncController cloud, TimeProvider time)
    {
        // Read once, so that the text and both buttons speak of the same status.
        var (status, lastSyncedUtc) = (cloud.Status, cloud.LastSyncedUtc);
        var term = CloudSaveStatusText.Term(status, lastSyncedUtc);
        // Disabled has no term and hides the row. The old contents stay untouched until a later
        // status sets them anew.
        Shown = term is not null;
        if (term is null)
            return;

        _status.Text = CloudSaveStatusText.Text(Runtime.Texts, term, lastSyncedUtc, time);
        Sync.Caption!.Term = CloudSaveStatusText.ButtonTerm(status);
        Sync.Interactable = CloudSaveStatusText.CanPressButton(status);
        More.Shown = CloudSaveStatusText.ShowsMore(status);
        // While Busy the button stays visible, as ShowsMore includes that status, but can't be
        // pressed.
        More.Interactable = status != CloudSyncStatus.Busy;
    }

    protected override void OnAttach()
    {
        base.OnAttach();
        Artwork = SkinArt.Card;
        this.LaidOut(new Row(18)).Padded(new Insets(22, 16));
        this.AddIcon(Icons.Cloud, 48, SkinColors.Lilac);
        _status = this.AddNote().Colored(SkinColors.Cream).Aligned(Anchor.Left).Growing();
        More = this.AddButton("CloudMore", CloudSaveStatusText.MoreTerm, ButtonKind.Secondary).Smaller();
        Sync = this.AddButton("CloudSync", CloudSaveStatusText.SyncNowTerm, ButtonKind.Secondary).Smaller();
    }
}
