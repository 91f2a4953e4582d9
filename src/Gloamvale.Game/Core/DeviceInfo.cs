namespace Gloamvale.Game.Core;

public sealed class DeviceInfo(Runtime runtime) : IDeviceInfo
{
    private const int Megabyte = 1 << 20;

    public long HasRAM => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / Megabyte;

    public long HasFreeSpace
    {
        get
        {
            try
            {
                return new DriveInfo(runtime.DataFolder).AvailableFreeSpace / Megabyte;
            }
            catch (Exception error) when (error is IOException or ArgumentException or UnauthorizedAccessException)
            {
                // A network share may not tell, and that is no reason to turn the player away.
                return long.MaxValue;
            }
        }
    }
}
