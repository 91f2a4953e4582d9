using Gloamvale.Engine.Navigation;

namespace Gloamvale.Game.Story.Basement;

/// <summary>
/// The navigation mesh has a floor at both ends of the float's way. Only the one where it rests is open, and who stands on it
/// when it begins to sink is carried down.
/// </summary>
/// <param name="deck">The room above the upper floor.</param>
public sealed class FloatDeck(SceneObject platform, Bounds deck, float depth) : Component
{
    private const float Tolerance = 0.01f;

    protected override void OnStart() => Routines.Start(FollowTheFloat());

    private IEnumerator<Wait> FollowTheFloat()
    {
        var (top, below) = (platform.Position.Y, Block(deck.Center - Vector3.UnitY * depth));
        while (platform.Position.Y > top - Tolerance)
            yield return Wait.NextFrame;

        var riders = Runtime.Scenes.Active.GetAll<NavAgent>()
            .FindAll(agent => agent.IsOnMesh && deck.Contains(agent.Object.Position with { Y = agent.Object.Position.Y + 1 }));
        riders.ForEach(rider => rider.Enabled = false);
        Block(deck.Center);
        for (var height = top; height > top - depth + Tolerance; height = platform.Position.Y)
        {
            yield return Wait.NextFrame;
            foreach (var rider in riders)
                rider.Object.Position += Vector3.UnitY * (platform.Position.Y - height);
        }

        below.Enabled = false;
        riders.ForEach(rider => rider.Enabled = true);
    }

    private NavObstacle Block(Vector3 center) => Runtime.CreateObject("FloatFloor", center).Add(new NavObstacle { Size = deck.Size });
}
