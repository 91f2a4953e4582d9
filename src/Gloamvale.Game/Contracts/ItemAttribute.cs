namespace Gloamvale.Game.Contracts;

[Flags]
public enum ItemAttribute
{
    None = 0,
    InHands = 1,

    /// <summary>Taken away when a new game starts.</summary>
    Story = 2,

    /// <summary>Taken away when a level is entered or left.</summary>
    Mission = 4,

    /// <summary>Cannot be thrown.</summary>
    Special = 8,

    /// <summary>Taken away when a level is entered or left.</summary>
    Obsolete = 16,

    /// <summary>Granted by a payout; bulk removals and moves pass it by.</summary>
    Bought = 32,

    BeltShift = 64,
    Unique = 128,
    Rent = 256,
}
