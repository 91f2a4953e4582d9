using System.Text.Json;
using System.Text.Json.Serialization;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Maps;

namespace Gloamvale.Game.Inventory;

/// <summary>The saved inventory.</summary>
public struct InventoryDto
{
    [JsonConverter(typeof(EntryByEntry))]
    public ItemContainer[] items;

    public BackpackSlotProductId[]? backpackSlotProductIds;

    /// <summary>An entry that can't be read becomes an empty one, so that it doesn't take the whole file with it.</summary>
    private sealed class EntryByEntry : JsonConverter<ItemContainer[]>
    {
        public override ItemContainer[] Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            JsonElement.ParseValue(ref reader) is { ValueKind: JsonValueKind.Array } list
                ? [.. list.EnumerateArray().Select(ReadEntry)]
                : throw new JsonException("The items are no list.");

        public override void Write(Utf8JsonWriter writer, ItemContainer[] value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, value, options);

        private static ItemContainer ReadEntry(JsonElement entry)
        {
            try
            {
                return Json.Read<ItemContainer>(entry.GetRawText());
            }
            catch (JsonException)
            {
                return default;
            }
        }
    }
}

/// <summary>One saved stack.</summary>
public struct ItemContainer(ItemType type, Coord coord, ItemAttribute attributes, string[] uid, string addData)
{
    public ItemType type = type;
    public Coord coord = coord;
    public ItemAttribute attributes = attributes;
    public string addData = addData;
    public string[] uid = uid;
}

/// <summary>The packs of further backpack cells. The names are the store's product ids.</summary>
public enum BackpackSlotProductId
{
    inventoryslots_10 = 0,
    inventoryslots_20 = 1,
    inventoryslots_30 = 2,
}
