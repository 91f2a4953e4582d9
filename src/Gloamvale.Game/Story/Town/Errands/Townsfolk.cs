using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.People;

namespace Gloamvale.Game.Story.Town.Errands;

/// <summary>The three who have errands for the player. Each is spawned below the anchor whose name quests use.</summary>
public sealed class Townsfolk : ITemplateSet
{
    public static readonly IReadOnlyDictionary<string, NpcCharacter> All = new Dictionary<string, NpcCharacter>
    {
        ["Peter"] = new("Models/People/Peter", "PERSON_Peter", "event:/Errands/Peter") { Height = 2.25f },
        ["Agatha"] = new("Models/People/Agatha", "PERSON_Agatha", "event:/Errands/Agatha") { Height = 1.7f },
        ["Brancy"] = new("Models/People/Brancy", "PERSON_Brancy", "event:/Errands/Brancy") { Height = 1.7f },
    };

    public void AddTo(ContentCatalog content)
    {
        foreach (var (name, character) in All)
            content.AddTemplate(name, root => character.Build(root));
    }
}
