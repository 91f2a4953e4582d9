using Gloamvale.Engine.Storage;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Spawn;

namespace Gloamvale.Game.Inventory.Views;

/// <summary>Items for a spawn group. By its uid the level knows one that the player has already, and leaves it out.</summary>
public static class ItemSpawns
{
    private const float DropHeight = 0.2f;

    /// <summary>It falls into place from a little above the ground, and a little askew.</summary>
    public static SpawnItemData Lying(ItemType kind, Vector3 ground, string uid, float pitch = 0) =>
        Loose(kind, ground + Vector3.UnitY * DropHeight, new Vector3(pitch, 35, 0), uid);

    public static SpawnItemData Loose(ItemType kind, Vector3 place, Vector3 angles, string uid) =>
        Of(kind, place, angles, new() { uid = uid });

    /// <summary>It stays exactly there until it is taken.</summary>
    public static SpawnItemData Fixed(ItemType kind, Vector3 place, Vector3 angles, string uid, BackpackItemViewAttribute hold = default) =>
        Of(kind, place, angles, new() { uid = uid, isKinematic = true, attributes = hold });

    private static SpawnItemData Of(ItemType kind, Vector3 place, Vector3 angles, BackpackItemAdditionalData data) =>
        new($"{kind}", place, angles, additionalData: Json.Write(data));
}
