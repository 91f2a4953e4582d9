/*
 * Moves a toy car along a closed path from server time, which the host alone does, and shares its
 * look in two ways. The paint index travels as a replicated value, while a hop is a client call
 * that stamps the local clock. Height is worked out from that stamp on each read and isn't part of
 * the pose that Update sets.
 */
using Gloamvale.Engine.Network;

namespace Gloamvale.Gallery.Network;

/// <summary>A toy that the host drives in a figure of eight. Its paint is a replicated value, and its hop a call.</summary>
internal sealed class ToyCar : NetComponent, IUpdate
{
    public const string Template = "Gallery/ToyCar";

    private const float HopSeconds = 0.4f;
    private const float HopHeight = 0.8f;

    private static readonly Color[] Paints = [Color.Hex(0xD8503C), Color.Hex(0x3C86D8), Color.Hex(0xE8B83C), Color.Hex(0x58A858)];

    private readonly Replicated<int> _paint = new();
    /// <summary>
    /// Negative infinity makes the elapsed share infinite, so Height is 0 until the first hop.
    /// </summary>
    private double _hoppedAt = double.NegativeInfinity;

    public float Start { get; set; }

    public Color Paint => Paints[_paint.Value];

    /// <summary>How high it is in its hop.</summary>
    public float Height
    {
        get
        {
            var share = (float)(Clock.Time - _hoppedAt) / HopSeconds;
            // A parabola, 0 at both ends and highest halfway: 0.2 s into a hop the share is 0.5,
            // and 4 * 0.8 * 0.5 * 0.5 gives 0.8.
            return share is >= 0 and < 1 ? 4 * HopHeight * share * (1 - share) : 0;
        }
    }

    /// <summary>What is seen of a car, on either lawn.</summary>
    public static Material AddBody(SceneObject root)
    {
        // Hull and roof share this material, which is returned so that a caller can recolour both
        // at once.
        var paint = new Material(Color.White);
        Add(new Vector3(0, 0.35f, 0), Shapes.Box(new Vector3(0.9f, 0.35f, 1.7f)), paint);
        Add(new Vector3(0, 0.68f, -0.1f), Shapes.Box(new Vector3(0.75f, 0.35f, 0.8f)), new Material(Color.Hex(0xDCE8F0)));
        Add(new Vector3(0, 0.88f, -0.1f), Shapes.Box(new Vector3(0.8f, 0.06f, 0.85f)), paint);
        var (wheel, rubber) = (Shapes.Cylinder(0.22f, 0.16f), new Material(Color.Hex(0x2C2A30)));
        foreach (var x in (float[])[-0.48f, 0.48f])
        {
            foreach (var z in (float[])[-0.55f, 0.55f])
                Add(new Vector3(x, 0.22f, z), wheel, rubber).LocalAngles = new Vector3(0, 0, 90);
        }

        return paint;

        SceneObject Add(Vector3 center, Mesh mesh, Material material)
        {
            var part = root.AddChild("Part", center);
            part.Add(new MeshRenderer(mesh, material));
            return part;
        }
    }

    /// <summary>
    /// Counts 0, 1, 2, 3 and then 0 again, so the index stays within Paints.
    /// </summary>
    public void Repaint() => _paint.Value = (_paint.Value + 1) % Paints.Length;

    public void Hop() => Call(HopClientRpc);

    public void Update()
    {
        if (!IsSpawned || !Network.IsHost)
            return;

        var angle = (float)Network.ServerTime * 0.7f + Start;
        // The derivative of the position below, divided by 5: (5 cos a, 3 cos 2a) becomes (cos a,
        // 0.6 cos 2a). Change the 5 or the 1.5 and this must follow, or the car drives askew.
        var way = new Vector3(MathF.Cos(angle), 0, MathF.Cos(2 * angle) * 0.6f);
        Object.SetPose(new Vector3(MathF.Sin(angle) * 5, 0, MathF.Sin(2 * angle) * 1.5f), Rotations.Looking(way));
    }

    [ClientCall]
    private void HopClientRpc() => _hoppedAt = Clock.Time;
}
