using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Cheats.Tabs;

[Template]
public sealed class CheatPantryTabView : TabView
{
    [Inject]
    private readonly IInventoryProvider _inventory = null!;

    [Inject]
    private readonly ItemsHolder _items = null!;

    [Inject]
    private readonly SpritesHolder _sprites = null!;

    [Inject]
    private readonly ViewPool _pool = null!;

    private Element _list = null!;

    private List<Item> InPantry => _items.GetItems(item => item.ContainsInInventory(InventoryType.Pantry));

    protected override void Build(Element root)
    {
        _list = root.AddRow(16);
        root.AddRow().AddCheat("Clear", () =>
        {
            foreach (var type in InPantry.Select(item => item.Type).Distinct())
                _inventory.RemoveItemsByInventoryType(type, InventoryType.Pantry);
            OnEnable();
        });
    }

    protected override void OnEnable() => List().Forget(Log);

    private async Task List()
    {
        _list.Object.GetAllInChildren<CheatItemView>(includeInactive: true).ForEach(view => view.Push());
        foreach (var item in InPantry)
        {
            var view = await _pool.PopAsync<CheatItemView>(nameof(CheatItemView), _list.Object);
            view!.Show(await _sprites.GetSpriteByItemType(item.Type), item.Count);
        }
    }
}

[Template]
public sealed class CheatItemView : View
{
    private Image _image = null!;
    private Label _count = null!;

    public void Show(Picture icon, int count) => (_image.Artwork, _count.Text) = (new PictureArtwork(icon), $"x{count}");

    protected override void OnAttach()
    {
        var root = Object.Add<Element>().LaidOut(new Column());
        (_image, _count) = (root.AddIcon(Icons.Gift, 96), root.AddText());
    }
}
