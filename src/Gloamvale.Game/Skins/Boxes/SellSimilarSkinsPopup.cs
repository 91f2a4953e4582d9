/*
 * Tells the player which skins were exchanged and for how many apples. Open turns the ids into
 * readable names, joins them with commas and gives them to the view together with the sum. The
 * button that looks like a sale only closes the window, as no payment happens here.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Skins.Boxes;

/// <param name="SkinNames">Ids of characters' or of house skins.</param>
public readonly record struct SellSimilarSkinsPopupData(string[] SkinNames, int RewardApples);

public interface ISellSimilarSkinsClose : IEvent<ISellSimilarSkinsClose>;

/// <summary>Says which skins of a bundle were turned into apples. The apples have been paid already.</summary>
public sealed class SellSimilarSkinsPopup(
    SellSimilarSkinsPopupView view, IWindowHandler windows, HouseSkinSettingsAsset houses, AnalyticProvider analytics)
    : Controller<SellSimilarSkinsPopupView>(view, windows), ISellSimilarSkinsClose
{
    public override void Open(object? openData)
    {
        if (openData is SellSimilarSkinsPopupData data)
            ConcreteView.Show(string.Join(", ", data.SkinNames.Select(NameOf)), data.RewardApples);
        analytics.GetEvent<IOpenWindowDesignAe>().Publish(Type);
    }

    public void OnEvent() => Close();

    /// <summary>
    /// House skins carry a title of their own. Where the house settings have none for an id, the id
    /// itself serves as the text key, as it does for characters' skins.
    /// </summary>
    private string NameOf(string id) => Runtime.Texts.Get(houses.GetSkinById(id).Title ?? id);
}

[WindowTemplate(WindowType.SellSimilarSkins, WindowAttribute.Modal)]
public sealed class SellSimilarSkinsPopupView : ViewUi<SellSimilarSkinsPopup, ISellSimilarSkinsClose>
{
    private Label _skins = null!;
    private Button _sell = null!;

    /// <summary>
    /// With 150 apples the button reads "+ 150". The caption is built without a text term, so it
    /// stays blank until this call.
    /// </summary>
    public void Show(string skins, int apples) => (_skins.Text, _sell.Caption!.Text) = (skins, $"+ {apples}");

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("SKIN_SIMILAR_TITLE", width: 1000);
        // Leaves the button with the apples as the one control of the dialog that closes it.
        dialog.CloseButton.Shown = false;
        _skins = dialog.Body.AddHeading();
        dialog.Body.AddText("SKIN_SIMILAR_TEXT");
        _sell = dialog.Buttons.AddButton("Sell", null, ButtonKind.Positive);
        _sell.AddIcon(Icons.Apple, 52);
        OnClick(_sell, this.Event1);
    }
}
