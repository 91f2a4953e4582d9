using Gloamvale.Game.Core.Input;

namespace Gloamvale.Game.Minigames.Catapult.Level;

/// <summary>Turns the slingshot while a round runs: keys and stick by time, the mouse by pixels.</summary>
public sealed class MiniGameCatapultTouchHandler
{
    // The record's speed is for one frame at this rate.
    private const float FramesPerSecond = 60;

    public MiniGameCatapultTouchHandler(InputManagerBase input, Provider provider, Clock clock)
    {
        (InputManagerAxis Axis, Action<float> Turn)[] axes =
        [
            (InputManagerAxis.Horizontal, value => provider.RotatePlayer(Vector3.UnitY * ByTime(value))),
            (InputManagerAxis.Vertical, value => provider.RotatePlayer(-Vector3.UnitX * ByTime(value))),
            (InputManagerAxis.HorizontalLook, value => provider.RotatePlayer(Vector3.UnitY * ByPixels(value))),
            (InputManagerAxis.VerticalLook, value => provider.RotatePlayer(-Vector3.UnitX * ByPixels(value))),
        ];
        provider.Initialized += () => Array.ForEach(axes, entry => input.SubscribeAxis(entry.Axis, entry.Turn));
        provider.Disabled += () => Array.ForEach(axes, entry => input.UnSubscribeAxis(entry.Axis, entry.Turn));

        float ByTime(float value) => value * provider.Config.playerConfig.speedRotation * clock.Delta * FramesPerSecond;

        float ByPixels(float value) => value * provider.Config.playerConfig.rotationSpeedTouch;
    }
}
