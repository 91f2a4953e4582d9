using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Queue;

namespace Gloamvale.Game.Store.Offers.Places;

/// <summary>How often each place's moment has come in this run.</summary>
public sealed class OfferOccasions
{
    private readonly Dictionary<OfferPlaces, int> _counts = [];

    public int Count(OfferPlaces place) => _counts[place] = _counts.GetValueOrDefault(place) + 1;
}

/// <summary>One offer in a visit to a level, and none in a chase, a film or a mini-game.</summary>
public abstract class LevelOfferPlace : OfferPlace
{
    [Inject] private readonly OfferOccasions _occasions = null!;
    [Inject] private readonly QuietMoment _quiet = null!;
    [Inject] private readonly PromptMessageWindowValidator _prompts = null!;
    [Inject] private readonly SessionDataHolder _session = null!;
    [Inject] private readonly GlobalDataHolder _global = null!;

    [Inject] protected IWindowHandler Windows { get; private set; } = null!;

    /// <summary>The level is played for its story, and not by a beginner.</summary>
    protected bool IsUsualVisit => _session.Data.miniGameType == MiniGameType.None && !_global.Data.isTutorialActive;

    protected override bool CanTrigger() => base.CanTrigger() && !Shower.HasShown && _quiet.IsNow;

    protected async Task Check(Func<bool> isMoment, float delay = 0)
    {
        await Scheduler.Until(isMoment, Scene.Token);
        var occurrence = _occasions.Count(CurrentPlace);
        await Scheduler.Delay(delay, TimeKind.Game, Scene.Token);
        if (!CheckTrigger(occurrence))
            return;

        // A film or a mini-game may begin in the very moment in which the offer opens, and then stand still behind it.
        await Scheduler.Until(() => _prompts.IsLocked || !Shower.IsShowing, Scene.Token);
        Shower.CloseCurrentOffer();
    }
}

/// <summary>A level has been uncovered.</summary>
public sealed class AfterLoadLevel(ILoader loader) : LevelOfferPlace, IInitializable
{
    /// <summary>If the story goes on with a film, that has begun by then.</summary>
    private const float Delay = 1.5f;

    public override OfferPlaces CurrentPlace => OfferPlaces.AfterLoadLevel;

    public void Initialize()
    {
        if (IsUsualVisit)
            Check(() => loader.IsLoaded && !Windows.IsOpen(WindowType.LoadingWindow), Delay).Forget(Scene.Runtime.Log);
    }
}

/// <summary>The level is still covered, and so is the offer's own place above the cover.</summary>
public sealed class LoadingScreenOfferPlace : LevelOfferPlace, IInitializable
{
    public override OfferPlaces CurrentPlace => OfferPlaces.LoadingScreen;

    public void Initialize()
    {
        if (IsUsualVisit)
            Check(() => Windows.IsOpen(WindowType.LoadingWindow)).Forget(Scene.Runtime.Log);
    }
}

/// <summary>The player was caught and has bought himself free.</summary>
public sealed class AfterRebornOfferPlace : LevelOfferPlace, IRebornPlayerEvent
{
    /// <summary>By then the enemy who caught the player has let go of him.</summary>
    private const float Delay = 1;

    public override OfferPlaces CurrentPlace => OfferPlaces.AfterReborn;

    public void OnEvent() => Check(() => !Windows.IsCovered, Delay).Forget(Scene.Runtime.Log);
}
