namespace Gloamvale.Game.Services.Ads;

/// <summary>Stands in for the saved premium state: nothing can be bought yet.</summary>
public sealed class PremiumHolder
{
    public bool NoAds { get; set; }
}
