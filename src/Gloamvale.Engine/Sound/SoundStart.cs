namespace Gloamvale.Engine.Sound;

/// <summary>How a sound begins for the listener: its place as he stands and looks (x right, z ahead), and its loudness, 0 to about 1.</summary>
public readonly record struct SoundStart(string Path, Vector3? Place, float Loudness);
