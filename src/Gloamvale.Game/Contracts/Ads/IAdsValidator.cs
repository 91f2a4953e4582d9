namespace Gloamvale.Game.Contracts.Ads;

/// <summary>A kind of ad is shown only when every validator allows it.</summary>
public interface IAdsValidator
{
    bool InterstitialValidate();
    bool RewardedInterstitialValidate();
    bool RewardedValidate();
    bool BannerValidate();
    bool AppOpenValidate();
    bool AppReturnValidate();
}
