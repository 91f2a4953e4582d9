namespace Gloamvale.Engine.Sound;

/// <summary>Plays an event now and then, here and there around its object: unlike a loop, it never repeats itself.</summary>
public sealed class SoundScatterer : Component, IUpdate
{
    private float _wait;

    public required string Path { get; init; }

    /// <summary>Seconds from one sound to the next.</summary>
    public required (float Least, float Most) Pause { get; init; }

    /// <summary>Metres to each side, on the level.</summary>
    public float Spread { get; init; }

    private Random Random => Runtime.CosmeticRandom;

    public void Update()
    {
        _wait -= Runtime.Clock.Delta;
        if (_wait > 0)
            return;

        _wait = Random.Between(Pause.Least, Pause.Most);
        Runtime.Sounds.Play(Path, Object.Position + new Vector3(Random.Between(-Spread, Spread), 0, Random.Between(-Spread, Spread)));
    }

    protected override void OnEnable() => _wait = Random.Between(0, Pause.Most);
}
