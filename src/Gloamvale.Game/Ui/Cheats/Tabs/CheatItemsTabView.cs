using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Cheats.Tabs;

[Template]
public sealed class CheatItemsTabView : TabView
{
    private static readonly Color Selected = new(1, 0.5f, 0.784f);

    [Inject]
    private readonly IInventoryProvider _inventory = null!;

    [Inject]
    private readonly IApplesHolder _apples = null!;

    [Inject]
    private readonly SpritesHolder _sprites = null!;

    private DropDown _area = null!;
    private TextField _amount = null!;
    private TextField _appleCount = null!;
    private Button _add = null!;
    private Element _icons = null!;
    private (ItemType Type, Button? Icon) _selected;

    protected override void Build(Element root)
    {
        var row = root.AddRow(16);
        _area = row.AddChoice("Area", Enum.GetNames<InventoryType>(), width: 300);
        _amount = row.AddTextField("Amount", width: 140).With(field => field.Value = "1");
        _add = row.AddCheat("Add", AddToInventory);
        row.AddIcon(Icons.Apple);
        _appleCount = row.AddTextField("Apples", width: 220);
        row.AddCheat("Set", SetApples);
        _icons = root.Add("Kinds").Growing().AddScrollArea("List").Filling().Content!.LaidOut(new Grid(new Vector2(96), 12));
    }

    protected override void OnWake() => _appleCount.Value = $"{_apples.GetGoldenApplesCount()}";

    protected override void OnStart() => AddIcons().Forget(Log);

    private async Task AddIcons()
    {
        foreach (var type in Enum.GetValues<ItemType>().Where(type => Runtime.Content.Has<Picture>(SpritesHolder.KeyOf(type))))
        {
            var picture = await _sprites.GetSpriteByItemType(type);
            Token.ThrowIfCancellationRequested();
            var icon = _icons.AddControl<Button>($"{type}", new PictureArtwork(picture), growth: 0.1f);
            icon.Clicked += () =>
            {
                _selected.Icon?.Color = Color.White;
                (_selected, icon.Color) = ((type, icon), Selected);
            };
        }
    }

    private void AddToInventory()
    {
        var area = Enum.Parse<InventoryType>(_area.Chosen!.Text);
        if (_selected.Type == ItemType.None)
        {
            Log.Error("Wrong item type!");
            return;
        }

        if (!int.TryParse(_amount.Value, out var amount))
            Log.Error("Wrong input data!");
        for (var i = 0; i < amount; i++)
        {
            var item = _inventory.CreateItem(_selected.Type);
            if (_inventory.PlaceInInventory(item, area))
                continue;

            item.RemoveAllUnits();
            break;
        }
        Log.Info($"Added {_selected.Type} to {area}");
        DisableButton(_add, 0.5f);
    }

    private void SetApples()
    {
        if (int.TryParse(_appleCount.Value, out var count) && count >= 0)
            _apples.AddGoldenApples(count - _apples.GetGoldenApplesCount(), ResourceItemType.Play, ItemId.Cheat);
        else
            Log.Error("Apples was not added, not valid input data!");
    }
}
