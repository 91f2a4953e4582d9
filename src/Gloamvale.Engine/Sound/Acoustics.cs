namespace Gloamvale.Engine.Sound;

/// <summary>How the place around the listener echoes.</summary>
public enum Acoustics
{
    Outdoors,
    Room,
    Hall,
    Tunnel,
}
