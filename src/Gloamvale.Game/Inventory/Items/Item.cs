using Gloamvale.Engine.Storage;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Maps;

namespace Gloamvale.Game.Inventory.Items;

/// <summary>A stack of units of one kind, each known by its uid. It outlives scenes, and ends with its last unit.</summary>
public abstract class Item : Resident
{
    private ItemAttribute _itemAttributes;

    /// <summary>The units or the additional data have changed.</summary>
    public event Action? CountEvent;

    public event Action? AttributesEvent;

    public ItemType Type { get; private set; }

    /// <summary>In order of arrival: the last one is the top of the stack. Replaced at every change, never written into.</summary>
    public string[] UId { get; private set; } = [];

    public int Count => UId.Length;

    /// <summary>The player has let go of it in a level, but still owns it: it is in the chest when the level ends.</summary>
    public bool IsLeftBehind
    {
        get;
        set
        {
            (var before, field) = (field, value);
            if (before != value)
                Log.Raise(AttributesEvent);
        }
    }

    public void Init(ItemType type, ItemAttribute[]? attributes)
    {
        Type = type;
        foreach (var attribute in attributes ?? [])
            AddAttribute(attribute);
    }

    public void AddAttribute(ItemAttribute flags) => SetAttributes(_itemAttributes | flags);

    public void RemoveAttribute(ItemAttribute flags) => SetAttributes(_itemAttributes & ~flags);

    /// <summary>True when every given flag is set.</summary>
    public bool HasAttribute(ItemAttribute flags) => (_itemAttributes & flags) == flags;

    public void AddUid(params string[] uids)
    {
        if (uids.Any(string.IsNullOrEmpty))
            throw new ArgumentException("Can`t add item with empty uid.");

        UId = [.. UId, .. uids];
        CountEventInvoke();
    }

    public void RemoveUid(params string[] uids)
    {
        UId = [.. UId.Where(uid => !uids.Contains(uid))];
        CountEventInvoke();
        if (Count == 0)
            Dispose();
    }

    /// <summary>One by one, so that listeners hear of each.</summary>
    public void RemoveAllUnits()
    {
        foreach (var uid in UId)
            RemoveUid(uid);
    }

    public void CountEventInvoke() => Log.Raise(CountEvent);

    public virtual ItemContainer ToContainer() => new(Type, Coord, _itemAttributes, UId, addData: "");

    public override void Dispose()
    {
        CountEvent = AttributesEvent = null;
        base.Dispose();
    }

    public override string ToString() => $"{Count} {Type}";

    /// <summary>Takes the kind's own record, or its JSON.</summary>
    internal virtual void SetAdditionalData(object data) => throw new KeyNotFoundException($"{Type} has no additional data.");

    private void SetAttributes(ItemAttribute flags)
    {
        (var before, _itemAttributes) = (_itemAttributes, flags);
        if (before != flags)
            Log.Raise(AttributesEvent);
    }
}

public abstract class Item<TAdditionalData> : Item where TAdditionalData : struct
{
    public TAdditionalData AdditionalData
    {
        get;
        set
        {
            field = value;
            CountEventInvoke();
        }
    }

    public override ItemContainer ToContainer() => base.ToContainer() with { addData = Json.Write(AdditionalData) };

    internal override void SetAdditionalData(object data) =>
        AdditionalData = data is string json ? Json.Read<TAdditionalData>(json) : (TAdditionalData)data;
}
