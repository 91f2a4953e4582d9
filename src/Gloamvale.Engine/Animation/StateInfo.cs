namespace Gloamvale.Engine.Animation;

/// <summary>A state as it is being played. The default stands for none.</summary>
/// <param name="Length">Of the clip, in seconds.</param>
/// <param name="NormalizedTime">1 is the clip's end; it goes on counting after that.</param>
public readonly record struct StateInfo(string? Name, string? Tag, float Length, float NormalizedTime, bool Loops);
