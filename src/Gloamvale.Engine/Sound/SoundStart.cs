namespace Gloamvale.Engine.Sound;

/// <summary>How a sound begins for the listener.</summary>
/// <param name="Place">From the listener's view: x right, z ahead.</param>
/// <param name="Loudness">0 to about 1.</param>
/// <param name="Muffling">0 in the open, 1 behind a wall, more on another storey.</param>
public readonly record struct SoundStart(string Path, Vector3? Place, float Loudness, float Muffling);
