using System.Reflection;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Maps;
using Gloamvale.Game.Inventory.Rules;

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
}

public sealed class ItemFactory(
    IMap map, ItemsHolder items, IConfigHolder configs, StackableTrigger stack, SwapTrigger swap, BeltShiftTrigger shift) : IItemFactory
{
    private static readonly Dictionary<ItemType, (Type Class, bool Stacks)> Kinds = (
        from type in typeof(Item).Assembly.GetTypes()
        where type.IsSubclassOf(typeof(Item))
        from kind in type.GetCustomAttributes<KindAttribute>()
        select KeyValuePair.Create(kind.Type, (type, kind.Stacks))).ToDictionary();

    public static bool Knows(ItemType type) => Kinds.ContainsKey(type);

    public Item Create(ItemType type) => Make(type, null);

    public Item Create(ItemType type, object additionalData) => Make(type, additionalData);

    public bool IsAssignableFrom<T>(ItemType type) where T : Item => Kinds[type].Class.IsAssignableTo(typeof(T));

    private Item Make(ItemType type, object? additionalData)
    {
        var kind = Kinds[type];
        var conf = configs.ItemsConfig.GetConfByItemType(type);
        var item = (Item)Activator.CreateInstance(kind.Class)!;
        item.Join(map, kind.Stacks ? stack | swap | shift : swap | shift);
        item.Init(type, conf.attributes);
        if ((additionalData ?? conf.additionalData) is { } data and not "")
            item.SetAdditionalData(data);
        items.Add(item);
        return item;
    }
}
