using System.Buffers.Binary;

namespace Gloamvale.Engine.Network;

/// <summary>
/// One object's place in 14 bytes: id 2, time 2 (milliseconds), centimetres 3 × 2, rotation and teleports 4. The rotation leaves out
/// its largest part, which follows from the others.
/// </summary>
internal readonly record struct PoseRecord(ushort Id, ushort Time, Vector3 Position, Quaternion Rotation, int Teleports)
{
    public const int Bytes = 14;
    public const int TeleportMask = 7;

    /// <summary>Objects farther from the origin, along any axis, are shown at this distance.</summary>
    public const float Reach = short.MaxValue / 100f;

    private const float LargestPart = 0.70710678f;

    // Even, so that an upright object stays exactly upright.
    private const int Steps = 510;
    private const int PartMask = 511;

    public static PoseRecord Read(ReadOnlySpan<byte> bytes)
    {
        var packed = BinaryPrimitives.ReadUInt32LittleEndian(bytes[10..]);
        return new PoseRecord(
            BinaryPrimitives.ReadUInt16LittleEndian(bytes),
            BinaryPrimitives.ReadUInt16LittleEndian(bytes[2..]),
            new Vector3(Metres(bytes[4..]), Metres(bytes[6..]), Metres(bytes[8..])),
            Unpack(packed),
            (int)(packed >> 29));
    }

    public void Write(Span<byte> bytes)
    {
        BinaryPrimitives.WriteUInt16LittleEndian(bytes, Id);
        BinaryPrimitives.WriteUInt16LittleEndian(bytes[2..], Time);
        for (var axis = 0; axis < 3; axis++)
            BinaryPrimitives.WriteInt16LittleEndian(bytes[(4 + 2 * axis)..], Centimetres(Position[axis]));
        BinaryPrimitives.WriteUInt32LittleEndian(bytes[10..], Pack(Rotation) | (uint)(Teleports & TeleportMask) << 29);
    }

    private static float Metres(ReadOnlySpan<byte> bytes) => BinaryPrimitives.ReadInt16LittleEndian(bytes) / 100f;

    private static short Centimetres(float metres) => (short)Math.Clamp(MathF.Round(metres * 100), short.MinValue, short.MaxValue);

    private static uint Pack(Quaternion rotation)
    {
        var largest = 0;
        for (var part = 1; part < 4; part++)
        {
            if (MathF.Abs(rotation[part]) > MathF.Abs(rotation[largest]))
                largest = part;
        }

        var packed = (uint)largest;
        for (var part = 0; part < 4; part++)
        {
            // A rotation and its negative are the same, so that the part left out can always be positive.
            var value = rotation[largest] < 0 ? -rotation[part] : rotation[part];
            if (part != largest)
                packed = packed << 9 | (uint)Math.Clamp(MathF.Round((value / LargestPart + 1) / 2 * Steps), 0, Steps);
        }

        return packed;
    }

    private static Quaternion Unpack(uint packed)
    {
        var rotation = default(Quaternion);
        var largest = (int)(packed >> 27 & 3);
        for (var part = 3; part >= 0; part--)
        {
            if (part == largest)
                continue;

            rotation[part] = ((packed & PartMask) / (float)Steps * 2 - 1) * LargestPart;
            packed >>= 9;
        }

        rotation[largest] = MathF.Sqrt(MathF.Max(1 - rotation.LengthSquared(), 0));
        return Quaternion.Normalize(rotation);
    }
}
