using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Popups.NoInternet.Restriction;

public sealed record NoInternetrestrictionElementData(string CaptionKey, Artwork IconSprite);

/// <summary>Shows on its element one thing that needs the internet. The caption follows the language.</summary>
public sealed class NoInternetRestrictionElement(NoInternetrestrictionElementData data) : Component
{
    protected override void OnAttach() => Object.Require<Element>().AddCaptionedRow(data.CaptionKey, data.IconSprite);
}
