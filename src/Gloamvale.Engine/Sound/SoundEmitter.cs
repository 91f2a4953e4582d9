namespace Gloamvale.Engine.Sound;

/// <summary>Plays an event at its object from being enabled until being disabled.</summary>
public sealed class SoundEmitter : Component
{
    public required string Path { get; init; }

    public SoundHandle Sound { get; private set; }

    protected override void OnEnable() => Sound = Runtime.Sounds.Play(Path, Object);

    protected override void OnDisable() => Sound.Stop();
}
