using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;

namespace Gloamvale.Game.Quests;

/// <summary>Stands in for the block world's quest chain with an object that carries no graph.</summary>
public sealed class EmptyQuestChains : ITemplateSet
{
    public void AddTo(ContentCatalog content) =>
        content.AddTemplate($"{nameof(TemplateResource)}-{TemplateResource.Level1QuestChainsMinecraft}", static _ => { });
}
