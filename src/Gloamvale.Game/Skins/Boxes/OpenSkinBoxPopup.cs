/*
 * Asks whether a box is to be opened now or kept. The view's buttons raise one event with a bool,
 * and the controller closes the window and then either opens a box of the neighbour or adds one to
 * the count of waiting boxes. Both ways end with a report of the chosen button.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Skins.Boxes;

/// <summary>Says whether the box is to be opened.</summary>
public interface IOpenSkinBoxClick : IEvent<IOpenSkinBoxClick, bool>;

/// <summary>Hands the player one of the neighbour's boxes, to be opened now or at the next visit to the menu.</summary>
public sealed class OpenSkinBoxPopup(
    OpenSkinBoxPopupView view, IWindowHandler windows, SkinsController skins, SkinboxOpenController drops, AnalyticProvider analytics)
    : Controller<OpenSkinBoxPopupView>(view, windows), IOpenSkinBoxClick
{
    /// <summary>
    /// Leaving by the back action counts as "later", so the box is saved and not lost.
    /// </summary>
    public override void Back() => OnEvent(false);

    public void OnEvent(bool opens)
    {
        Close();
        if (opens)
            drops.OpenSkinbox(NpcType.Neighbor);
        else
            skins.AddSkinBoxCount(NpcType.Neighbor, 1);
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, opens ? ButtonId.Open : ButtonId.Save);
    }
}

[WindowTemplate(WindowType.OpenSkinBoxPopup, WindowAttribute.Modal)]
public sealed class OpenSkinBoxPopupView : ViewUi<OpenSkinBoxPopup, IOpenSkinBoxClick>
{
    [Inject] private readonly StoreSpriteHolder _sprites = null!;

    private Image _box = null!;

    public override Task OnPop()
    {
        // Asked for at each showing and not in Build, because the view is built once but can be
        // popped again. The token ties the request to this showing.
        _sprites.Show(_box, nameof(PayoutId.NeighborSkinBox), Token);
        return Task.CompletedTask;
    }

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("SKINBOX_TITLE");
        _box = dialog.Body.AddRow().AddIcon(Icons.Gift, 300);
        dialog.Body.AddText("SKINBOX_TEXT");
        OnClick(dialog.Buttons.AddButton("Later", "SKINBOX_LATER", ButtonKind.Secondary), () => this.Event1(false));
        OnClick(dialog.Buttons.AddButton("Open", "SKINBOX_OPEN"), () => this.Event1(true));
        // The close button saves the box, just like "Later".
        OnClick(dialog.CloseButton, () => this.Event1(false));
    }
}
