using Gloamvale.Game.Ui.Framework.Widgets;

namespace Gloamvale.Game.Ui.Town;

/// <summary>A framed picture of a look. Where there is none, an evening sky stays.</summary>
public sealed class TownPhoto : Image
{
    private PictureFile _picture = null!;

    public void Show(string sprite) => _picture.Show($"Pictures/CitySkins/{sprite}").Forget(Log);

    public void Clear() => _picture.Clear();

    protected override void OnAttach()
    {
        Artwork = TownArt.Photo;
        _picture = this.Add<PictureFile>("Picture").Filling(7);
        _picture.Opacity = 0;
    }
}
