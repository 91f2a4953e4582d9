using System.Reflection;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Maps;
using Gloamvale.Game.Inventory.Rules;
using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Game.Inventory.Items;

/// <summary>Makes items without units and without a cell; the items holder knows them from then on.</summary>
public interface IItemFactory
{
    Item Create(ItemType type);

    /// <param name="additionalData">The kind's own record, or its JSON.</param>
    Item Create(ItemType type, object additionalData);

    bool IsAssignableFrom<T>(ItemType type) where T : Item;
}

/// <summary>Names the kind that an item class stands for.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class KindAttribute(ItemType type) : Attribute
{
    public ItemType Type => type;

    /// <summary>Whether two items of the kind merge. The configuration says up to how many units.</summary>
    public bool Stacks { get; init; }

    public Grip Grip { get; init; }

    /// <summary>
    /// What a unit can do in the level: a <see cref="BackpackItem"/>, made with its object if the constructor asks for it,
    /// or an <see cref="IItemViews"/>. Left out, it can only be carried and thrown.
    /// </summary>
    public Type? View { get; init; }

    /// <summary>Twinkles while it lies about, because it is small and the story needs it.</summary>
    public bool Glints { get; init; }
}

public sealed class ItemFactory(
    IMap map, ItemsHolder items, IConfigHolder configs, StackableTrigger stack, SwapTrigger swap, BeltShiftTrigger shift,
    Log log) : IItemFactory
{
    private static readonly Dictionary<ItemType, (Type Class, KindAttribute Row)> Kinds = (
        from type in AttributedMembers.With<KindAttribute>(typeof(Item).Assembly).Cast<Type>()
        from kind in type.GetCustomAttributes<KindAttribute>()
        select KeyValuePair.Create(kind.Type, (type, kind))).ToDictionary();

    public static bool Knows(ItemType type) => Kinds.ContainsKey(type);

    public static KindAttribute RowOf(ItemType type) => Kinds[type].Row;

    public Item Create(ItemType type) => Make(type, null);

    public Item Create(ItemType type, object additionalData) => Make(type, additionalData);

    public bool IsAssignableFrom<T>(ItemType type) where T : Item => Kinds[type].Class.IsAssignableTo(typeof(T));

    private Item Make(ItemType type, object? additionalData)
    {
        var kind = Kinds[type];
        var conf = configs.ItemsConfig.GetConfByItemType(type);
        var item = (Item)Activator.CreateInstance(kind.Class)!;
        item.Join(map, kind.Row.Stacks ? stack | swap | shift : swap | shift, log);
        item.Init(type, conf.attributes);
        if ((additionalData ?? conf.additionalData) is { } data and not "")
            item.SetAdditionalData(data);
        items.Add(item);
        return item;
    }
}
