namespace Gloamvale.Engine.Sound;

/// <summary>The ears of one frame.</summary>
internal readonly record struct Listener(Vector3 Position, Quaternion Rotation, Acoustics Acoustics, float Gain, SoundBlocker? IsMuffled)
{
    public Vector3 ToLocal(Vector3 point) => Vector3.Transform(point - Position, Quaternion.Conjugate(Rotation));
}

/// <summary>Whether something that keeps sound back stands between two points.</summary>
public delegate bool SoundBlocker(Vector3 from, Vector3 to);
