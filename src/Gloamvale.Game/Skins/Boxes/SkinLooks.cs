/*
 * Supplies the rarity names, colours, cards and the night backdrop that the skin windows share.
 * Cards and backdrop are drawn by code and held in static fields, so all windows use the same
 * artwork objects. The colour of a rarity is the source for its card as well, so a change in
 * ToColor reaches both texts and cards.
 */
using System.Collections.Frozen;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Ui.Skin;
using SkiaSharp;

namespace Gloamvale.Game.Skins.Boxes;

/// <summary>What the windows about skins have in common.</summary>
public static class SkinLooks
{
    /// <summary>
    /// Holds a card for each defined rarity, so ToCard throws only for a value outside the enum.
    /// </summary>
    private static readonly FrozenDictionary<SkinRarity, Artwork> Cards =
        Enum.GetValues<SkinRarity>().ToFrozenDictionary(rarity => rarity, rarity => (Artwork)CardIn(rarity.ToColor()));

    private static readonly Artwork Night = new DrawnArtwork(new Vector2(1920, 1080), DrawNight);

    /// <summary>
    /// RARE becomes the text key "RARITY_RARE", so renaming an enum member also changes the key.
    /// </summary>
    public static string ToTerm(this SkinRarity rarity) => $"RARITY_{rarity}";

    public static Color ToColor(this SkinRarity rarity) => rarity switch
    {
        SkinRarity.UNCOMMON => Color.Hex(0x8FDC9A),
        SkinRarity.RARE => Color.Hex(0x7CC4FF),
        SkinRarity.EPIC => Color.Hex(0xF09BFF),
        _ => SkinColors.Lilac,
    };

    /// <summary>A card with a rim in the rarity's colour.</summary>
    public static Artwork ToCard(this SkinRarity rarity) => Cards[rarity];

    /// <summary>
    /// Catches the pointer, so that clicks beside the buttons don't reach what lies behind.
    /// </summary>
    public static Image AddStageBackdrop(this Element root) =>
        root.AddImage("Backdrop", Night).Filling().With(sky => sky.CatchesPointer = true);

    private static DrawnArtwork CardIn(Color rim) => new(new Vector2(200, 220), (canvas, size) =>
    {
        using var card = Sketch.Crooked(new Rect(default, size), 20, 4, seed: 4);
        canvas.Shadow(card, 5, 5);
        // The order matters, as each step paints over the last: the dark outline, then the fill,
        // then the thinner rim in the rarity's colour.
        canvas.Outline(card, SkinColors.Ink, 14);
        canvas.Fill(card, rim.Darker(0.72f), rim.Darker(0.42f));
        canvas.Outline(card, rim, 6);
    })
    { Bleed = 18 };

    private static void DrawNight(SKCanvas canvas, Vector2 size)
    {
        var box = new Rect(default, size);
        using var sky = Sketch.Crooked(box.Inset(-2), 0, 0, seed: 0);
        canvas.Fill(sky, SkinColors.Ink, SkinColors.Night, SkinColors.Violet, SkinColors.Berry.Darker(0.3f));
        canvas.Stars(box with { Height = size.Y * 0.55f }, 60, SkinColors.Lilac with { A = 0.6f }, seed: 9);
        canvas.Rooftops(new Rect(0, size.Y * 0.42f, size.X, size.Y * 0.24f), SkinColors.Ink, SkinColors.Ember.Darker(0.4f), seed: 6);
        // At a height of 1080 the ground starts at 702 and the strip of rooftops ends at 712.8, so
        // the ground covers their feet. It ends at 1090.8, past the lower edge, and leaves no gap.
        using var ground = Sketch.Crooked(new Rect(-2, size.Y * 0.65f, size.X + 4, size.Y * 0.36f), 0, 0, seed: 0);
        canvas.Fill(ground, SkinColors.Ink, SkinColors.Violet.Darker(0.3f));
    }
}
