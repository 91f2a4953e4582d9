/*
 * Registers the skins' services and saves with the container, after the costumes and collections
 * that they are built from.
 */
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Skins.Selection;

namespace Gloamvale.Game.Skins;

public sealed class SkinsProjectInstaller : IInstaller
{
    public void Install(Container container)
    {
        // Create runs once, and the collections are made from the same character that is bound.
        // With a second call, boxes would hold other Skin objects, whose states SkinsController
        // never updates.
        foreach (var character in Wardrobe.Create())
        {
            container.BindInstance(character);
            container.BindInstance(Wardrobe.CollectionsOf(character));
        }

        container.Bind<SkinsCollectionsHolder>();
        container.BindDataHolder<SkinsDataHolder, SkinsData>();
        container.BindDataHolder<SkinboxesDataHolder, SkinboxesData>();
        container.Bind<SkinboxOpenController>();
        container.BindInterfaces<BoughtSkinsRestorer>();
        container.Bind<HouseSkinSettingsAsset>();
        container.BindDataHolder<HouseSkinSavesHolder, HouseSkinSaveData>();
        container.BindInterfaces<HouseSkinHandler>();
        container.Bind<SelectSkinDataProvider>();
        container.Bind<SkinCatalogViewConfigHolder>().Eager();
    }
}
