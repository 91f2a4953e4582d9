/*
 * Swings its object back and forth along the local x axis and plays a sound at random intervals.
 * Injection supplies the loader and a sound controller of its own, and has to come before the
 * first update. Update does the flight, while a routine started on enabling and stopped on
 * disabling does the sounds.
 */
using Gloamvale.Game.Core.CrossScene;


namespace Gloamvale.Game.Core.Audio.Seasonal;

/// <summary>The witch: she swings to either side of where the loaded scene has put her, and cackles now and then.</summary>
public sealed class SeasonalRandomSoundPlayer(ProximitySoundType soundType, float maxPlaySoundDelay) : Component, IUpdate
{
    private const float Speed = 10;
    private const float TurnDistance = 0.1f;
    private const float TurnsPerSecond = 2;

    private ILoader _loader = null!;
    private ProximitySoundController _voice = null!;
    private Routine? _cackling;
    private Vector3? _startLocalPosition;
    private Vector3 _offset = new(25, 0, 0);

    /// <summary>Her cool-down is her own, and she doesn't ask whether the decorations are switched on.</summary>
    [Inject]
    public void InstallBindings(ILoader loader, EnvironmentSoundsData soundsData, IAudioSystem audioSystem)
    {
        _loader = loader;
        // The copy made by "with" leaves the shared sounds data as it was for the other users.
        _voice = new ProximitySoundController(soundsData with { enable = true }, audioSystem, Clock);
    }

    public void Update()
    {
        // Once the start is known the loader is no longer asked, so a later load does not halt the
        // flight.
        if (_startLocalPosition is null && !_loader.IsLoaded)
            return;

        _startLocalPosition ??= Object.LocalPosition;
        var target = _startLocalPosition.Value + _offset;
        Object.LocalPosition = Maths.MoveTowards(Object.LocalPosition, target, Speed * Clock.Delta);
        Object.LocalRotation = Quaternion.Slerp(
            Object.LocalRotation, Rotations.Looking(_offset), Maths.Clamp01(TurnsPerSecond * Clock.Delta));
        // With a start at x = 3 the first target is 28. Within 0.1 of it the offset flips to -25
        // and the next target is -22, a sweep of 50 units or about 5 seconds at this speed.
        if (Vector3.Distance(Object.LocalPosition, target) < TurnDistance)
            _offset = -_offset;
    }

    protected override void OnEnable() => _cackling = Routines.Start(Cackle());

    protected override void OnDisable() => _cackling?.Stop();

    private IEnumerator<Wait> Cackle()
    {
        while (true)
        {
            // A new delay is drawn for each round, and it comes before the sound, so enabling her
            // is not itself a cue to cackle.
            yield return Wait.Seconds(Runtime.Random.Between(0, maxPlaySoundDelay));
            _voice.TryPlaySound(soundType, Object);
        }
    }
}
