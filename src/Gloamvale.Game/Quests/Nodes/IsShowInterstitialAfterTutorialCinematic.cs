using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Services.Ads;

namespace Gloamvale.Game.Quests.Nodes;

/// <summary>Whether the ads' record wants an interstitial after the tutorial's film.</summary>
public sealed class IsShowInterstitialAfterTutorialCinematic : Node
{
    [Inject] private readonly AdsMediationManager _ads = null!;

    public Value<bool> Result => ValueOut(() => _ads.Config1.showInterstitialAfterTutorialCinematic);
}
