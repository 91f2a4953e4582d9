using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Cheats.Tabs;

[Template]
public sealed class CheatSkinsTabView : TabView
{
    [Inject]
    private readonly SkinsController _skins = null!;

    [Inject]
    private readonly IWindowHandler _windows = null!;

    private DropDown _list = null!;

    private List<Skins.Skin> All => _skins.GetAllSkinsList(includeHidden: true);

    protected override void Build(Element root)
    {
        var row = root.AddRow(24);
        _list = row.AddChoice("Skin", [], width: 700);
        row.AddCheat("Wear", SetSkin);
        root.AddRow().AddCheat("Open all", () => _skins.OpenAllSkinsOrderly());
        root.AddRow().AddCheat("City skins", () => _windows.OpenWindow(WindowType.CitySkinShopMain));
    }

    protected override void OnWake() =>
        _list.Options = [.. All.Select(skin => new DropDownOption(Runtime.Texts.Get(skin.Id)))];

    private void SetSkin()
    {
        if (All.ElementAtOrDefault(_list.Value) is not { } skin)
            return;

        if (!skin.IsUnlocked)
            _skins.UnlockSkin(skin.Id, SkinsController.HasAlreadySource);
        _skins.EquipSkin(_skins.GetSkinsControllerDataBySkin(skin.Id)?.NpcType ?? NpcType.Neighbor, skin);
    }
}
