using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Boot.Loading;

/// <summary>A picture of a level with a bar at its foot. It looks the same in every scene, so that a scene change is not seen.</summary>
public sealed class LoadingScreen : Element
{
    public const string Pictures = "Pictures/Loading/";
    public const string DefaultPicture = Pictures + "Street";

    /// <summary>The picture covers a screen of any shape.</summary>
    public static readonly WindowCanvasConfig CanvasConfig = new() { ScreenMatchMode = CanvasFit.Shrink, NeedsPointer = true };

    private Image _picture = null!;

    public ProgressBar Bar { get; private set; } = null!;

    /// <summary>A column for what is to be said meanwhile.</summary>
    public Element AboveBar { get; private set; } = null!;

    /// <summary>Any from the place's own folder, or else of the town.</summary>
    public static string PickPicture(Runtime runtime, string place)
    {
        var byFolder = runtime.Content.Keys<Picture>(Pictures).ToLookup(key => key[..(key.LastIndexOf('/') + 1)]);
        var folder = byFolder.Contains($"{Pictures}{place}/") ? $"{Pictures}{place}/" : Pictures;
        var pictures = byFolder[folder].ToList();
        return pictures.Count > 0 ? runtime.Random.Pick(pictures) : DefaultPicture;
    }

    public void Show(string pictureKey)
    {
        var content = Runtime.Content;
        foreach (var other in content.Keys<Picture>(Pictures).Except([pictureKey]))
            content.Unload<Picture>(other);
        _picture.Artwork = content.Has<Picture>(pictureKey) ? new PictureArtwork(content.Require<Picture>(pictureKey)) : SkinArt.Dusk;
    }

    protected override void OnAttach()
    {
        this.Filling();
        _picture = this.AddImage("Picture").At(Anchor.Center).Sized(CanvasConfig.ReferenceResolution.X, CanvasConfig.ReferenceResolution.Y);
        _picture.CatchesPointer = true;
        Bar = this.AddProgressBar(36).Spanning(new Vector2(0.24f, 1), new Vector2(0.76f, 1));
        Bar.Position = new Vector2(0, -64);
        AboveBar = this.AddColumn(8).At(Anchor.Bottom, 0, -116);
    }
}
