namespace Gloamvale.Game.Contracts;

/// <summary>Whoever minds the level. He hears what happens there, and comes.</summary>
public interface IWatchman
{
    /// <param name="struck">What the noisy thing has hit. He doesn't go to look for what hit himself.</param>
    void StartWalkToNoise(Vector3 place, int level, SceneObject? struck = null);

    /// <summary>He comes at once, wherever he is.</summary>
    void Summon(Vector3 place);
}
