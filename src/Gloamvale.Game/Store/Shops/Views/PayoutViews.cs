using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Store.Shops.Views;

/// <summary>A picture with a text beside it: the form of every row in a list of goods or rewards.</summary>
public abstract class IconRow : ElementView
{
    protected Image Icon { get; private set; } = null!;

    protected Label Text { get; private set; } = null!;

    protected override void Build(Element root)
    {
        Icon = root.LaidOut(new Row(14)).AddIcon(Icons.Gift, 96);
        Text = root.AddHudText().With(label => label.Wraps = false);
    }
}

[Template]
public sealed class CommonRewardItem : IconRow
{
    public void SetData(Artwork? sprite, int count) => (Icon.Artwork, Text.Text) = (sprite, $"{count}");
}

[Template]
public class SetItem : IconRow
{
    public void BuildItem(Artwork? sprite, int count) => (Icon.Artwork, Text.Text) = (sprite, $"x {count}");
}

[Template]
public class SetInfoItem : IconRow
{
    /// <param name="isApples">The description is then shown as it is; otherwise it is a term.</param>
    public void Init(Artwork? sprite, string? description, bool isApples)
    {
        Icon.Artwork = sprite;
        if (isApples)
            Text.Text = description ?? "";
        else
            Text.Term = description;
    }
}

/// <summary>An item payout with its count.</summary>
[Template]
public sealed class PayoutItem : SetItem
{
    public sealed class Factory(ViewPool pool, StoreSpriteHolder sprites)
    {
        public async Task<PayoutItem> Create(ProductPayout payout, Element parent, CancellationToken token = default)
        {
            var sprite = await sprites.GetSprite(payout);
            var view = await pool.Place<PayoutItem>(payout.view is [_, ..] own ? own : Const.PAYOUT_ITEM, parent, token);
            view.BuildItem(sprite, payout.count);
            return view;
        }
    }
}

/// <summary>An item payout with its name.</summary>
[Template]
public sealed class PayoutItemInfo : SetInfoItem
{
    public sealed class Factory(ViewPool pool, StoreSpriteHolder sprites, IConfigHolder configs)
    {
        public async Task<PayoutItemInfo> Create(ProductPayout payout, Element parent, CancellationToken token = default)
        {
            var sprite = await sprites.GetSprite(payout);
            var view = await pool.Place<PayoutItemInfo>(payout.view is [_, ..] own ? own : Const.PAYOUT_ITEM_INFO, parent, token);
            view.Init(sprite, payout.NameTerm(configs.ItemsConfig), isApples: false);
            return view;
        }
    }
}

public static class PayoutTexts
{
    /// <summary>The term of the skin or the item that it grants; null for other kinds.</summary>
    public static string? NameTerm(this ProductPayout payout, ItemsConfig items) => payout.id switch
    {
        PayoutId.Skin => payout.name,
        PayoutId.BackPackItem => items.items?.FirstOrDefault(item => item.type.ToString() == payout.name).name,
        _ => null,
    };

    /// <summary>The term of what is said about that skin or item; null for other kinds.</summary>
    public static string? DescriptionTerm(this ProductPayout payout, ItemsConfig items) => payout.id switch
    {
        PayoutId.Skin when payout.name is { } skin => Skin.DescriptionOf(skin),
        PayoutId.BackPackItem => items.items?.FirstOrDefault(item => item.type.ToString() == payout.name).description,
        _ => null,
    };
}
