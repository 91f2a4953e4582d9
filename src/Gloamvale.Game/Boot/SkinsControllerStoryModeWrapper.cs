/*
 * Answers which skin a character wears, depending on the level that is loaded. Outside the
 * cardboard level the base class decides; inside it, the character's first Pixel skin is returned.
 * The level is asked at each call, so no saved choice is changed here.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Boot;

/// <summary>In the cardboard town everybody wears a costume of its style, whatever the player has chosen.</summary>
public sealed class SkinsControllerStoryModeWrapper(
    SceneControllerStoryModeWrapper scenes, IReadOnlyList<SkinsControllerData> characters, SkinsDataHolder saves,
    SkinsCollectionsHolder collections, SkinboxOpenController drops, IApplesHolder apples, AnalyticProvider analytics, Log log)
    : SkinsController(characters, saves, collections, drops, apples, analytics, log)
{
    public override bool IsChoiceWorn => !scenes.IsCardboardLoaded;

    public override Skin GetSelectedSkin(NpcType type) =>
        IsChoiceWorn ? base.GetSelectedSkin(type) : FirstOf(type, SkinWorld.Pixel);

    /// <summary>
    /// A character without a skin of that world keeps the base class's selection.
    /// </summary>
    private Skin FirstOf(NpcType type, SkinWorld world) =>
        GetSkinsControllerDataByNpcType(type).Skins.FirstOrDefault(skin => skin.SkinWorld == world) ?? base.GetSelectedSkin(type);
}
