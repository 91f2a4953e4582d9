namespace Gloamvale.Game.Ui.Framework.Widgets;

/// <summary>Gives the image on its object the picture of a content key, not before it is first shown.</summary>
public sealed class SetSpriteFromResources(string spritePath) : Component
{
    protected override void OnWake() => Object.Require<Image>().Artwork = new PictureArtwork(Runtime.Content.Require<Picture>(spritePath));
}
