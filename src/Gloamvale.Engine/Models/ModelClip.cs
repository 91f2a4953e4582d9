namespace Gloamvale.Engine.Models;

/// <summary>An animation as the file holds it: keyframes of local poses.</summary>
public sealed record ModelClip(string Name, float Length, IReadOnlyList<NodeTrack> Tracks, Extras Extras);

/// <summary>What a clip does to one node; a channel that it leaves alone is null.</summary>
public sealed record NodeTrack(ModelNode Node, Keyframes<Vector3>? Position, Keyframes<Quaternion>? Rotation, Keyframes<Vector3>? Scale);

/// <summary>Values at rising times in seconds; between two of them a value is blended, unless it is stepped.</summary>
public sealed record Keyframes<T>(float[] Times, T[] Values, bool IsStepped);
