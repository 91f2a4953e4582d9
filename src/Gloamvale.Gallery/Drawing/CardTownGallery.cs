/*
 * Swaps the atmosphere, the dressing flag and the model list that LevelGallery reads, and leaves
 * it to load these models and build the scene.
 */
using Gloamvale.Game.Levels.Level1;

namespace Gloamvale.Gallery.Drawing;

/// <summary>The town of cardboard, to fly through.</summary>
public sealed class CardTownGallery : LevelGallery
{
    public override string Name => "Gallery/CardTown";

    protected override Atmosphere Atmosphere => Blanket.Atmosphere;

    protected override bool CanBeDressed => false;

    protected override IEnumerable<string> Models(ContentCatalog content) =>
        ["Models/Level1/Town", "Models/Level1/House", .. content.Keys<Model>("Models/CardTown")];
}
