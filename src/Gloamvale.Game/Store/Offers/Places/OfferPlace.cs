using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Time;

namespace Gloamvale.Game.Store.Offers.Places;

/// <summary>A moment of the game at which an offer may be shown.</summary>
public abstract class OfferPlace
{
    [Inject] private readonly OffersDataHolder _offers = null!;
    [Inject] private readonly IStoreProvider _store = null!;
    [Inject] private readonly IInternetStatus _internet = null!;

    public abstract OfferPlaces CurrentPlace { get; }

    [Inject] protected OfferShower Shower { get; private set; } = null!;

    [Inject] protected Scene Scene { get; private set; } = null!;

    protected Scheduler Scheduler => Scene.Runtime.Scheduler;

    /// <summary>Only while the store is there: without it, nobody knows what the player owns already.</summary>
    protected virtual bool CanTrigger() =>
        _store.IsInit && _internet.HasInternet && _offers.CanTrigger() && !Shower.IsShowing;

    /// <summary>A store that is still starting may have its say, and one that has failed ends the wait.</summary>
    protected Awaitable UntilStoreAnswers(CancellationToken token) => Scheduler.While(() => _store.IsInitializing, token);

    /// <summary>Whether an offer is shown now.</summary>
    /// <param name="occurrence">Which time it is that this moment has come, from 1.</param>
    protected bool CheckTrigger(int occurrence)
    {
        var frequency = _offers.GetOfferPlaceConfig(CurrentPlace).frequencyShow;
        return frequency > 0 && occurrence % frequency == 0 && Trigger();
    }

    protected bool Trigger()
    {
        if (!CanTrigger())
            return false;

        _offers.TriggerOffer(CurrentPlace);
        return Shower.IsShowing;
    }
}
