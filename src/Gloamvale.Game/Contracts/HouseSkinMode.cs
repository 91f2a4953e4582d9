namespace Gloamvale.Game.Contracts;

/// <summary>The variant of a level that a house skin switches to; its name is the suffix of the variant's scene.</summary>
public enum HouseSkinMode
{
    Default = 0,
    Minecraft = 1,
}
