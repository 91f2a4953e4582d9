/*
 * Lists the names of skins in one column per rarity. Build makes the columns and stores their
 * labels in Lists, and the controller fills them on opening and again whenever the language
 * changes. The subscription lasts from Open to OnClose, so the two must stay paired.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Skins.Boxes;

public interface ISkinBoxesInfoClose : IEvent<ISkinBoxesInfoClose>;

/// <summary>Lists what boxes can hold, by rarity.</summary>
public sealed class SkinBoxesInfo(SkinBoxesInfoView view, IWindowHandler windows, SkinsCollectionsHolder collections)
    : Controller<SkinBoxesInfoView>(view, windows), ISkinBoxesInfoClose
{
    public override void Open(object? openData)
    {
        Runtime.Texts.LanguageChanged += ShowLists;
        ShowLists();
    }

    public override void OnClose() => Runtime.Texts.LanguageChanged -= ShowLists;

    public void OnEvent() => Close();

    private void ShowLists()
    {
        // Skins with any attribute are left out. The names are looked up anew each time, since
        // they depend on the language.
        var names = collections.AllSkins.Where(skin => skin.Attributes == SkinsAttributes.None)
            .ToLookup(skin => skin.Rarity, skin => Runtime.Texts.Get(skin.Id));
        // A lookup gives an empty sequence for a rarity without skins, so that column becomes
        // blank and nothing throws.
        foreach (var (rarity, list) in ConcreteView.Lists)
            list.Text = string.Join('\n', names[rarity]);
    }
}

[WindowTemplate(WindowType.SkinBoxesInfo, WindowAttribute.Modal)]
public sealed class SkinBoxesInfoView : ViewUi<SkinBoxesInfo, ISkinBoxesInfoClose>
{
    public Dictionary<SkinRarity, Label> Lists { get; } = [];

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("SKINBOX_INFO_TITLE", width: 1440);
        dialog.Body.AddText("SKINBOX_INFO_TEXT");
        var columns = dialog.Body.Add("Rarities").LaidOut(new Row(20, Stretches: true));
        // The rarities named here decide what is listed. Skins of another rarity get into the
        // lookup but have no column.
        foreach (var rarity in (SkinRarity[])[SkinRarity.UNCOMMON, SkinRarity.RARE, SkinRarity.EPIC])
        {
            var column = columns.AddWell().Sized(420).LaidOut(new Column(12) { Alignment = Anchor.Top });
            column.AddHeading(rarity.ToTerm()).Colored(rarity.ToColor());
            Lists[rarity] = column.AddText().With(list => list.FontSize = 28);
        }

        OnClick(dialog.Buttons.AddButton("Ok", "POP_BUT_GOT_IT"), this.Event1);
        OnClick(dialog.CloseButton, this.Event1);
    }
}
