/*
 * Passes a choice to the map, which raises its event on change.
 */
using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Skins.City;

public sealed class CitySkinFacade(CitySkinDataHolder town)
{
    public void Set(QuarterId quarter, CategoryId category, BundleId bundle) => town.Data.Set(quarter, category, bundle);
}
