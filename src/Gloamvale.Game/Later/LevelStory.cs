using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Levels;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Later;

/// <summary>Stands in for the city skins: the level's own look is all there is to load.</summary>
public sealed class CitySkinDataHolder
{
    public bool IsLoaded => true;

    public CitySkinMap Data => default;
}

/// <summary>Stands in for the mini-games that are played in a level: there is none, so the story level goes on.</summary>
public sealed class LevelAsMiniGameController(Log log)
{
    public void Start(MiniGameType type) => log.Warning($"There is no mini-game {type} yet.");
}

/// <summary>Stands in for the quest chains with objects that carry no graph.</summary>
public static class EmptyQuestChains
{
    public static void AddTo(ContentCatalog content)
    {
        foreach (var chain in Enum.GetValues<TemplateResource>())
            content.AddTemplate($"{nameof(TemplateResource)}-{chain}", static _ => { });
    }
}
