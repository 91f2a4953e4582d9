using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Minigames;

namespace Gloamvale.Scripting.Minigames;

/// <summary>The test player's hands in a mini-game: on keys and mouse, or on the pad alone.</summary>
public class Hands(Runtime runtime, bool holdPad)
{
    /// <summary>Degrees in a frame: a quick hand, but a hand.</summary>
    private const float FastestTurn = 3;

    private readonly HashSet<Key> _used = [];

    public Runtime Runtime => runtime;

    public bool HoldPad => holdPad;

    /// <summary>Degrees to the right and downwards, from the angles in which something looks to a direction.</summary>
    public static Vector2 TurnTo(Vector3 direction, Vector3 angles)
    {
        var miss = Rotations.ToAngles(Rotations.Looking(direction)) - angles;
        return new Vector2(Rotations.Signed(miss.Y), Rotations.Signed(miss.X));
    }

    public IEnumerable Press(Key key, Key button, float seconds = 0) => runtime.FramesOfPress(Choose(key, button), seconds);

    public virtual void Hold(Key key, Key button, bool isDown) => runtime.Input.FeedKey(Choose(key, button), isDown);

    public IEnumerable Wait(float seconds) => runtime.FramesFor(seconds);

    /// <summary>With the mouse or the right stick, as much of the way as they go in the next frame.</summary>
    public virtual void Aim(Vector2 degrees, float degreesPerPixel)
    {
        var turn = Vector2.Clamp(degrees, new(-FastestTurn), new(FastestTurn));
        var pixels = turn / (degreesPerPixel * runtime.Need<MinigameAim>().Sensitivity);
        if (!holdPad)
        {
            runtime.Input.FeedMovement(pixels);
            return;
        }

        runtime.Input.FeedSticks(default, Tilted(pixels * new Vector2(1, -1), DesktopControls.TiltFor(pixels.Length() / Clock.FixedStep)));
    }

    /// <summary>Pushes the left stick all the way, or lets it go.</summary>
    public void Push(Vector2 direction) => runtime.Input.FeedSticks(Tilted(direction, 1), default);

    public void LetGo()
    {
        foreach (var key in _used)
            runtime.Input.FeedKey(key, isDown: false);
        runtime.Input.FeedSticks(default, default);
    }

    private static Vector2 Tilted(Vector2 direction, float tilt) =>
        direction == default ? default : Vector2.Normalize(direction) * float.Lerp(InputState.DeadZone, 1, MathF.Min(tilt, 1));

    private Key Choose(Key key, Key button)
    {
        _used.Add(holdPad ? button : key);
        return holdPad ? button : key;
    }
}
