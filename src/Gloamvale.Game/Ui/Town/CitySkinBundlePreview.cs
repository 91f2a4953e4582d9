/*
 * Shows a large picture of the town in one bundle, with a button that puts it on. Open takes the
 * bundle's id, asks the dresser what can be done and passes the answer to the view. Use and Close
 * both end in closing, and the bill that opens this window reads the state anew when it is
 * unblocked.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Town;

/// <summary>The town in a whole bundle. Using it puts on as much of it as the player has.</summary>
public sealed class CitySkinBundlePreviewController(CitySkinBundlePreviewView view, IWindowHandler windows, BundleDresser dresser)
    : Controller<CitySkinBundlePreviewView>(view, windows), CitySkinBundlePreviewView.IBtnClickEvent
{
    private BundleId _bundleId;

    public override void Open(object? openData)
    {
        _bundleId = (BundleId)openData!;
        // Three cases come out of this. If an owned part isn't worn, the button works, even when
        // the rest of the bundle isn't owned. If the whole bundle is owned and worn, it is off and
        // says so. If nothing more can be put on and the bundle isn't wholly owned, it is off but
        // keeps the words for choosing.
        var canUse = dresser.CanPutOn(_bundleId);
        ConcreteView.Show(_bundleId, canUse, isUp: !canUse && dresser.IsOwned(_bundleId));
    }

    public override void OnClose() => ConcreteView.Photo.Clear();

    public void OnEvent(CitySkinBundlePreviewView.BtnType button)
    {
        if (button == CitySkinBundlePreviewView.BtnType.Use)
            dresser.PutOn(_bundleId);
        // Use falls through to here too, after the town has been dressed.
        Close();
    }
}

[WindowTemplate(WindowType.CitySkinBundlePreview, WindowAttribute.Modal)]
public sealed class CitySkinBundlePreviewView : ViewUi<CitySkinBundlePreviewController, CitySkinBundlePreviewView.IBtnClickEvent>
{
    private Label _bundleNameText = null!;
    private Button _useButton = null!;

    public enum BtnType
    {
        Close = 0,
        Use = 1,
    }

    public interface IBtnClickEvent : IEvent<IBtnClickEvent, BtnType>;

    public TownPhoto Photo { get; private set; } = null!;

    public void Show(BundleId bundle, bool canUse, bool isUp)
    {
        _bundleNameText.Term = IdParser.ElementTerm(bundle);
        (_useButton.Interactable, _useButton.Caption!.Term) = (canUse, IdParser.ElementBtnTerm(!isUp));
        Photo.Show(IdParser.SpriteName(bundle));
    }

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog(width: 1120);
        // The dialog's own title serves as the name. It is made without a term, as is the button,
        // and Show fills in both at each opening.
        _bundleNameText = dialog.Title;
        Photo = dialog.Body.Add<TownPhoto>("Photo").Sized(920, 690);
        _useButton = dialog.Buttons.AddButton("Use", null);
        OnClick(_useButton, () => this.Event1(BtnType.Use));
        OnClick(dialog.CloseButton, () => this.Event1(BtnType.Close));
    }
}
