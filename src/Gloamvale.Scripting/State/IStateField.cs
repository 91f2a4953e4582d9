namespace Gloamvale.Scripting.State;

/// <summary>One field of the file that <c>state</c> writes.</summary>
public interface IStateField
{
    string Name { get; }

    /// <summary>Texts, numbers, lists, dictionaries or anonymous objects of those; null where the scene has no such thing.</summary>
    object? Read(Runtime runtime);

    /// <summary>A point as the file has it: X, Y and Z to the centimetre.</summary>
    static float[] Rounded(Vector3 point) => [MathF.Round(point.X, 2), MathF.Round(point.Y, 2), MathF.Round(point.Z, 2)];
}
