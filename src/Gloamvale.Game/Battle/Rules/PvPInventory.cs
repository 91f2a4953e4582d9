using Gloamvale.Engine.Network;

namespace Gloamvale.Game.Battle.Rules;

/// <summary>What a player has in a match.</summary>
public record struct PvPInventory : INetRecord
{
    /// <summary>A weapon mask. The saber counts as owned in any case.</summary>
    public ushort Weapons;

    public int Apples;
    public int Batteries;

    // What is loaded.
    public int CryoShots;
    public int ChakraShots;
    public int ShockerShots;
    public int EggShots;
    public int FlowerShots;
    public int BubbleShots;

    public int StickyDarts;

    public void NetworkSerialize(NetSerializer fields)
    {
        fields.Value(ref Weapons);
        fields.Value(ref Apples);
        fields.Value(ref Batteries);
        fields.Value(ref CryoShots);
        fields.Value(ref ChakraShots);
        fields.Value(ref ShockerShots);
        fields.Value(ref EggShots);
        fields.Value(ref FlowerShots);
        fields.Value(ref BubbleShots);
        fields.Value(ref StickyDarts);
    }

    public override readonly string ToString() =>
        $"weapons={Weapons} apples={Apples} batteries={Batteries} darts={StickyDarts} shots="
        + $"cryo{CryoShots}/chakra{ChakraShots}/shocker{ShockerShots}/egg{EggShots}/flower{FlowerShots}/bubble{BubbleShots}";
}

/// <summary>A pocket of the weapon panel: a thing and how many of it.</summary>
public readonly record struct PvPCell(PvPItemId Item, int Count)
{
    public bool IsEmpty => Item == PvPItemId.None;

    public override string ToString() => IsEmpty ? "-" : $"{Item}x{Count}";
}
