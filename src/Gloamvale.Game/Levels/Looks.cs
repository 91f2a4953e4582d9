using Gloamvale.Engine.Drawing.Effects;

namespace Gloamvale.Game.Levels;

/// <summary>A material of each kind in the game, with pictures of its own.</summary>
public static class Looks
{
    public static Material[] All() =>
    [
        new(), new() { Picture = Spots.Dot() }, new(Shading.Water), new(Shading.Distant),
        .. PassingLooks.All(),
    ];
}
