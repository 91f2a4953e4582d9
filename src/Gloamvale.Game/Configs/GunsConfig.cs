namespace Gloamvale.Game.Configs;

public struct GunsConfig
{
    public bool correctParseMarker; // Not read.
    public BubbleGunSettings BubbleGun;
}

public struct BubbleGunSettings
{
    public int projectTileCount; // The most bubbles that exist at once.
    public float bulletLifeTime;
    public int clampSize; // Shots in a magazine.
    public int bulletsCount; // Bubbles in a burst.
    public float shootCountdown;
}
