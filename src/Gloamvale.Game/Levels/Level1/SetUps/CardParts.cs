using Gloamvale.Game.World;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>
/// In the cardboard town, parts that are round elsewhere are square. Other set-ups ask for these looks, so it comes first.
/// </summary>
internal sealed class CardParts : ILevelSetUp
{
    private const string Key = "Models/World/CardParts";

    public IEnumerable<string> Models => [Key];

    public void SetUp(LevelBuilder level) => level.Container.BindInstance(new TownsParts(level.Scene.Runtime.Content.Require<Model>(Key)));
}
