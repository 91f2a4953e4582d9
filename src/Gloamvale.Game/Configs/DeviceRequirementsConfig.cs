using Gloamvale.Game.Core;

namespace Gloamvale.Game.Configs;

/// <summary>What the game needs of a computer, in megabytes.</summary>
public struct DeviceRequirementsConfig
{
    public bool correctParseMarker;
    public int RequiredFreeSpace;
    public int RequiredRam;

    public readonly bool NoFreeSpace(IDeviceInfo device) => device.HasFreeSpace < RequiredFreeSpace;

    public readonly bool NotEnoughRAM(IDeviceInfo device) => device.HasRAM < RequiredRam;
}
