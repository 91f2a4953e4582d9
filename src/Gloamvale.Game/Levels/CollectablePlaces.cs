using Gloamvale.Game.Rewards.SeasonPass.Collectables;

namespace Gloamvale.Game.Levels;

/// <summary>Where the season's things may stand in a level: on the ground, and in sight of a way that a person walks.</summary>
internal sealed class CollectablePlaces(IReadOnlyList<Vector3> places) : ILevelSetUp
{
    public const string Name = "CollectablePlace";

    public IEnumerable<string> Models => [OddSock.ModelKey];

    public void SetUp(LevelBuilder level)
    {
        var root = level.Scene.Add("CollectablePlaces");
        SceneObject[] points = [.. places.Select(place => root.AddChild(Name, place))];
        level.Container.Bind<CollectableItemsSpawner>().WithArguments((IEnumerable<SceneObject>)points);
    }
}
