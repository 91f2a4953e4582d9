using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Store.Offers.Places;

/// <summary>The menu that the start of the game leads to, but not the very first one.</summary>
public class FirstStartMainMenuOfferPlace(ISceneController scenes, SettingsHolder settings) : OfferPlace
{
    public override OfferPlaces CurrentPlace => OfferPlaces.FirstStartMainMenu;

    protected virtual bool IsAtItsMoment => IsAfterStart;

    protected bool IsAfterStart => scenes.LastSceneName == Scenes.StartScene;

    public async Task Check()
    {
        await UntilStoreAnswers(Scene.Token);
        var visit = settings.Data.countMainMenuLoad;
        if (visit >= 2 && IsAtItsMoment)
            CheckTrigger(visit);
    }
}

/// <summary>The menu that the player comes back to.</summary>
public sealed class StartMainMenuOfferPlace(ISceneController scenes,
    SettingsHolder settings) : FirstStartMainMenuOfferPlace(scenes, settings)
{
    public override OfferPlaces CurrentPlace => OfferPlaces.StartMainMenu;

    protected override bool IsAtItsMoment => !IsAfterStart;
}

/// <summary>The player has opened a note that promises an offer, which takes the place of any other.</summary>
public sealed class PushNotificationOfferPlace : OfferPlace, IPushNotifyShowOfferEvent
{
    private bool _hasBegun;
    private bool _isPromised;

    public override OfferPlaces CurrentPlace => OfferPlaces.Notification;

    /// <summary>The menu's turn for offers has come. What was promised before is shown now.</summary>
    public void Begin()
    {
        _hasBegun = true;
        if (_isPromised)
            Show(Scene.Token).Forget(Scene.Runtime.Log);
    }

    public void OnEvent()
    {
        _isPromised = true;
        if (_hasBegun)
            Show(Scene.Token).Forget(Scene.Runtime.Log);
    }

    private async Task Show(CancellationToken token)
    {
        await UntilStoreAnswers(token);
        Shower.CloseCurrentOffer();
        Trigger();
    }
}
