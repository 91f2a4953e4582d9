using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Store.Offers;

/// <summary>Opens the windows of the chosen offers in the scene, each when the one before has closed.</summary>
public sealed class OfferShower(OffersDataHolder offers, IWindowHandler windows, Scene scene)
    : IInitializable, IDisposable, IPublisher<IShowOfferEvent>
{
    private Routine? _queue;
    private WindowType _currentShowingOffer;

    public EventAggregator? EventAggregator { get; set; }

    public bool IsShowing => _queue is { IsRunning: true };

    /// <summary>At any time since the scene began.</summary>
    public bool HasShown => _queue is not null;

    public void Initialize() => offers.ShowOfferEvent += ShowOffer;

    public void Dispose() => offers.ShowOfferEvent -= ShowOffer;

    /// <summary>Ends what is being shown, for an offer that the player has asked for.</summary>
    public void CloseCurrentOffer()
    {
        _queue?.Stop();
        if (IsPending())
            windows.CloseWindow(_currentShowingOffer);
    }

    private void ShowOffer(IReadOnlyList<string> productIds, OfferPlaces place)
    {
        _queue?.Stop();
        _queue = scene.Routines.Start(ShowQueueOffers(productIds, place));
    }

    private IEnumerator<Wait> ShowQueueOffers(IReadOnlyList<string> productIds, OfferPlaces place)
    {
        var setPause = offers.GetOfferPlaceConfig(place).setPause;
        foreach (var id in productIds)
        {
            // Also a window of the queue before this one, since there is only one of each.
            yield return Wait.While(IsPending);

            var ownWindow = offers.GetOfferData(id)?.customWindowType ?? WindowType.Undefined;
            _currentShowingOffer = ownWindow == WindowType.Undefined ? WindowType.BaseOfferPopup : ownWindow;
            windows.OpenWindow(_currentShowingOffer,
                new OfferWindowOpenData(id, IsTopWindow: place == OfferPlaces.LoadingScreen, setPause));
            this.Event1(place);
        }

        yield return Wait.While(IsPending);
    }

    // Looked at instead of heard of, since a window that is refused never closes.
    private bool IsPending() => windows.IsOpenOrAskedFor(_currentShowingOffer);
}
