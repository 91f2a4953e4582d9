using Gloamvale.Game.Contracts;
using Gloamvale.Game.Player;

namespace Gloamvale.Game.World.Props;

/// <summary>Tells the neighbour when its body hits something, the louder the faster.</summary>
public sealed class NoiseGenerator : Component, IContactListener
{
    [Inject] private readonly IWatchman _watchman = null!;

    /// <summary>0 is silence.</summary>
    public static int LevelOf(float speed) => speed switch
    {
        < 1 => 0,
        < 3.5f => NoiseLevel.Footstep,
        < 7 => NoiseLevel.Landing,
        _ => NoiseLevel.Alarm,
    };

    public void OnContactBegan(Contact contact)
    {
        if (Object.Get<Body>() is { } body && LevelOf(body.Velocity.Length()) is > 0 and var level)
            _watchman.StartWalkToNoise(Object.Position, level, contact.Other.Object);
    }
}
