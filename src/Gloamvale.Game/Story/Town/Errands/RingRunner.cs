using Gloamvale.Game.Player;

namespace Gloamvale.Game.Story.Town.Errands;

/// <summary>Carries a runner round its middle. When the player stands in the way, he runs on the spot.</summary>
/// <param name="speed">Degrees a second.</param>
public sealed class RingRunner(SceneObject runner, float speed) : Component, IUpdate
{
    private const float ArmsLength = 1.2f;

    [Inject] private readonly PlayerControllerNew _player = null!;

    public void Update()
    {
        if (Vector3.Distance(runner.Position.Flat(), _player.Object.Position.Flat()) > ArmsLength)
            Object.LocalRotation *= Rotations.FromAngles(0, speed * Clock.Delta);
    }
}
