namespace Gloamvale.Engine.Models;

/// <summary>Model files are right-handed, the game is left-handed: everything is mirrored along Z once, when it is read.</summary>
internal static class FileSpace
{
    public static Vector3 ToGame(Vector3 point) => point with { Z = -point.Z };

    public static Quaternion ToGame(Quaternion rotation) => new(-rotation.X, -rotation.Y, rotation.Z, rotation.W);

    public static Matrix4x4 ToGame(Matrix4x4 matrix)
    {
        var mirror = Matrix4x4.CreateScale(1, 1, -1);
        return mirror * matrix * mirror;
    }
}
