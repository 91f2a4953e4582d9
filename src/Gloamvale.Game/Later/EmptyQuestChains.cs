using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;

namespace Gloamvale.Game.Quests;

/// <summary>Stands in for the quest chains with objects that carry no graph.</summary>
public sealed class EmptyQuestChains : ITemplateSet
{
    public void AddTo(ContentCatalog content)
    {
        foreach (var chain in Enum.GetValues<TemplateResource>()
            .Except([TemplateResource.Level1QuestChains, TemplateResource.Level2QuestChains, TemplateResource.Level3QuestChains]))
            content.AddTemplate($"{nameof(TemplateResource)}-{chain}", static _ => { });
    }
}
