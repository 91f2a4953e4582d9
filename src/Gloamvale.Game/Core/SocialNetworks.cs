namespace Gloamvale.Game.Core;

/// <summary>The pages that the game links to.</summary>
public enum SocialNetworks
{
    FaceBook = 0,
    Instagram = 1,
    YouTube = 2,
    Store = 3,
    PrivacyPolicy = 4,
    TermsOfUse = 5,
    TikTok = 6,
    Test = 7,
    Discord = 8,
    CrossPromo = 9,
    Telegram = 10,
}
