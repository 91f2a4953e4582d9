namespace Gloamvale.Game.Battle.Players;

/// <summary>How a player who stays in play reels from a blow: away from where it came, and back on his feet.</summary>
public sealed class Reeling(SceneObject body)
{
    private const float Seconds = 0.6f;
    private const float Angle = 20;
    private const float Way = 0.2f;

    private Vector3 _away;
    private double _struckAt = double.NegativeInfinity;

    /// <summary>How far he is pushed, and how he leans, as his body sees it. Soon at the worst, and slowly over.</summary>
    public (Vector3 Offset, Quaternion Lean) Now
    {
        get
        {
            var share = (float)(body.Runtime.Clock.Time - _struckAt) / Seconds;
            if (share is < 0 or >= 1 || _away == Vector3.Zero)
                return (Vector3.Zero, Quaternion.Identity);

            var strength = MathF.Sin(MathF.PI * MathF.Sqrt(share));
            return (_away * Way * strength, Rotations.About(Vector3.Cross(Vector3.UnitY, _away), Angle * strength));
        }
    }

    /// <param name="from">Where whoever has struck him stands.</param>
    public void Begin(Vector3 from)
    {
        var away = Vector3.Transform(body.Position - from, Quaternion.Inverse(body.Rotation)).Flat();
        (_away, _struckAt) = (away.LengthSquared() > 1e-4f ? away.Normalized() : Vector3.Zero, body.Runtime.Clock.Time);
    }
}
