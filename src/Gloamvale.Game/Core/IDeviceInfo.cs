namespace Gloamvale.Game.Core;

/// <summary>What the computer offers, in megabytes.</summary>
public interface IDeviceInfo
{
    /// <summary>Free space on the drive that holds the player's data.</summary>
    long HasFreeSpace { get; }

    long HasRAM { get; }
}
