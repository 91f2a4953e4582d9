/*
 * Picks a notebook cover by the season word at the end of a golden pass product id, out of four
 * looks that are built once and shared.
 */
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.SeasonPass;

/// <summary>The cover of a season's notebook. Season and golden pass share their name and picture.</summary>
internal sealed class SeasonLook(string season, Color top, Color bottom)
{
    private static readonly SeasonLook[] All =
    [
        new("winter", Color.Hex(0x4A6FB8), Color.Hex(0x2A3A78)), new("spring", Color.Hex(0x5AA878), Color.Hex(0x2E6A58)),
        new("summer", Color.Hex(0xE79F38), Color.Hex(0xB0622A)), new("autumn", Color.Hex(0xA8503A), Color.Hex(0x62294A)),
    ];

    public Artwork Cover { get; } = Paper.CoverOf(top, bottom);

    /// <summary>
    /// Case is ignored, so an id ending in "Summer" gets the summer look. An id that ends in none
    /// of the four words gets winter, the first entry.
    /// </summary>
    public static SeasonLook Of(string goldenPassProductId) =>
        Array.Find(All, look => look.Fits(goldenPassProductId)) ?? All[0];

    private bool Fits(string goldenPassProductId) => goldenPassProductId.EndsWith(season, StringComparison.OrdinalIgnoreCase);
}
