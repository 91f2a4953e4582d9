namespace Gloamvale.Game.Minigames.Catapult.Level;

/// <summary>Turns the slingshot for as long as a round is undecided.</summary>
public sealed class MiniGameCatapultTouchHandler(MinigameAim aim, Provider provider, Handler round) : ITickable
{
    // The record's speed is for one frame at this rate.
    private const float FramesPerSecond = 60;

    public void Tick()
    {
        if (!round.IsUndecided)
            return;

        var speeds = provider.Config.playerConfig;
        var turn = aim.Turn(speeds.speedRotation * FramesPerSecond, speeds.rotationSpeedTouch);
        provider.RotatePlayer(new Vector3(turn.Y, turn.X, 0));
    }
}
