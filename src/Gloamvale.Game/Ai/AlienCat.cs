/*
 * Decides when the cat warns, calls the neighbour, is petted or lies stunned, while the view does
 * the showing. The view's events start and stop two routines, one that watches a player who stays
 * near and one that times a stun. Both read settings that arrive with the level's spawn event.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;

namespace Gloamvale.Game.Ai;

public interface IAlienCatAlertEvent : IEvent<IAlienCatAlertEvent, Vector3, bool>;

public interface IAlienCatInteractionCompleteEvent : IEvent<IAlienCatInteractionCompleteEvent>;

/// <summary>The cat's rules: it calls the neighbour when the player stays near it for some time without petting it.</summary>
public sealed class AlienCat : INpcLevelSpawnEvent
{
    private const float MeowDelay = 2;
    private const float TimeBeforeMeowCall = 3;

    private readonly AlienCatView _view;
    private readonly DifficultyDataHolder _difficulty;
    private readonly EventAggregator _events;
    private readonly NpcLevelSpawner _characters;
    private AlienCatSettings _settings;
    private Routine? _timer;
    private Routine? _stun;

    public AlienCat(DifficultyDataHolder difficulty, AlienCatView view, EventAggregator events, NpcLevelSpawner characters)
    {
        _view = view;
        _difficulty = difficulty;
        _events = events;
        _characters = characters;
        events.Subscribe<INpcLevelSpawnEvent>(this);
        view.OnPlayerEntered += StartTimer;
        view.OnPlayerExited += StopTimer;
        view.OnInteracted += PetCat;
        view.OnCatStunned += () => StartStun(isFrozen: false);
        view.OnCatFrozen += () => StartStun(isFrozen: true);
        view.OnInteractionComplete += events.Publish<IAlienCatInteractionCompleteEvent>;
    }

    public void OnEvent()
    {
        _settings = _difficulty.GetCurrentDifficultySettings.catSettings;
        _view.DetectRange = _settings.detectRange;
    }

    private void StartTimer()
    {
        // Only one watch may run, or the neighbour would be called twice.
        StopTimer();
        _timer = _view.Routines.Start(Watch());
    }

    private void StopTimer() => _timer?.Stop();

    private void PetCat()
    {
        // The view forgets the player when the cat is petted or stunned and then raises no exit
        // event, so the watch has to be stopped here.
        StopTimer();
        _view.PetCat();
    }

    private void StartStun(bool isFrozen)
    {
        StopTimer();
        // The old stun ends without waking the cat, and the new one runs its full time: with a
        // stunDuration of 10, a second hit after 6 seconds wakes it at 16.
        _stun?.Stop();
        _stun = _view.Routines.Start(BeStunned(isFrozen));
    }

    private IEnumerator<Wait> Watch()
    {
        _view.AnimateStand();
        yield return Wait.Seconds(_settings.timer);
        _view.AnimatePounce();
        yield return Wait.Seconds(MeowDelay);
        _view.Meow();
        // The remainder of the 3 seconds after the pounce. With a timer of 5, the cat pounces at
        // 5, meows at 7 and calls at 8.
        yield return Wait.Seconds(TimeBeforeMeowCall - MeowDelay);
        _events.Publish<IAlienCatAlertEvent, Vector3, bool>(_view.NoisePoint, false);
        // Without a neighbour the alert is still published, but nobody walks.
        _characters.Neighbor?.StartWalkToNoise(_view.NoisePoint, NoiseLevel.Alarm);
    }

    private IEnumerator<Wait> BeStunned(bool isFrozen)
    {
        _view.StunCat(isFrozen);
        yield return Wait.Seconds(_settings.stunDuration);
        _view.UnStunCat();
    }
}
