namespace Gloamvale.Game.Contracts;

/// <summary>The one who guards the level: he hears what happens there, and comes.</summary>
public interface IWatchman
{
    /// <param name="struck">What the noisy thing has hit. Nothing happens if that is the watchman himself.</param>
    void StartWalkToNoise(Vector3 place, int level, SceneObject? struck = null);

    /// <summary>The watchman comes at once, wherever he is.</summary>
    void Summon(Vector3 place);
}
