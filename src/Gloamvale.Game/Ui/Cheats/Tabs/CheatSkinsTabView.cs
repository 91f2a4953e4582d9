using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Ui.Cheats.Tabs;

[Template]
public sealed class CheatSkinsTabView : TabView
{
    [Inject]
    private readonly SkinsController _skins = null!;

    private DropDown _list = null!;

    protected override void Build(Element root)
    {
        var row = root.AddRow(24);
        _list = row.AddChoice("Skin", [], width: 700);
        row.AddCheat("Wear", SetSkin);
        root.AddRow().AddCheat("Open all", () => _skins.OpenAllSkinsOrderly());
    }

    protected override void OnWake() =>
        _list.Options = [.. _skins.GetAllSkinsList(includeHidden: true).Select(skin => new DropDownOption(skin.Id))];

    private void SetSkin()
    {
        if (_skins.GetSkin(_list.Chosen?.Text) is not { } skin)
            return;

        if (!skin.IsUnlocked)
            _skins.UnlockSkin(skin.Id, SkinsController.HasAlreadySource);
        _skins.EquipSkin(_skins.GetSkinsControllerDataBySkin(skin.Id)?.NpcType ?? NpcType.Neighbor, skin);
    }
}
