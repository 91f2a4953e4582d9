using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Skins;

/// <summary>Stands in for the city skins: the level's own look is all there is to load.</summary>
public sealed class CitySkinDataHolder
{
    public bool IsLoaded => true;

    public CitySkinMap Data => default;
}
