using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Hud.Minimap;

[WindowTemplate(WindowType.HudMinimapBar, WindowAttribute.IgnoreSort)]
public sealed class HudMinimapBarView : ViewUi<HudMinimapBar>, IUpdate
{
    private const float Side = 240;
    private const float FlashSeconds = 0.2f;

    private static readonly Artwork Arrow = Icons.Painted(("M12 2 20.5 21 12 16.5 3.5 21Z", SkinColors.Amber));
    private static readonly Artwork Frame = Outline((canvas, shape) => canvas.Outline(shape, SkinColors.Ink, 16));
    private static readonly Artwork Border = Outline((canvas, shape) => canvas.Outline(shape, Color.Hex(0xB8B8B8), 4));
    private static readonly Artwork Alarm = Outline((canvas, shape) => canvas.Outline(shape, Color.Hex(0xFF2A3C), 34, blur: 14));

    private readonly List<Image> _volumeImages = [];
    private Element _bar = null!;
    private Image _minimapImage = null!;
    private Image _vignette = null!;
    private Image _border = null!;
    private Image? _flash;
    private double _flashEnds;

    public override WindowCanvasConfig CanvasConfig => HudLayout.Canvas;

    /// <summary>What covers the map while the game is offline.</summary>
    public Element NoiseOverlay { get; private set; } = null!;

    public void SetMap(Picture? picture) =>
        (_minimapImage.Artwork, _minimapImage.Opacity) = picture is null ? (null, 0) : (new PictureArtwork(picture), 1);

    public void MinimapSetActive(bool isShown) => _minimapImage.Shown = isShown;

    public void SetOpacity(float value) => _bar.Opacity = value;

    public void SetVignetteActive(bool isActive) => _vignette.Shown = isActive;

    public void SetBorderColor(Color color) => _border.Color = color;

    /// <summary>Lights the ring of that level for a moment. What comes meanwhile is not shown.</summary>
    public void SetNoiseLevel(int level)
    {
        if (_flash is not null || level <= 0)
            return;

        _flash = _volumeImages[Math.Min(level, _volumeImages.Count) - 1];
        (_flash.Shown, _flashEnds) = (true, Clock.Time + FlashSeconds);
    }

    public void Update()
    {
        if (_flash is not null && Clock.Time >= _flashEnds)
            (_flash.Shown, _flash) = (false, null);
    }

    protected override void Build(Element root)
    {
        _bar = root.AddImage("Minimap", color: SkinColors.Night).At(Anchor.TopLeft, HudLayout.Margin + 8, HudLayout.Margin + 8)
            .Sized(Side, Side);
        _minimapImage = _bar.AddImage("Map").Filling();
        foreach (var (size, color) in new[] { (70, SkinColors.Cream with { A = 0.5f }), (130, SkinColors.Amber), (200, SkinColors.Berry) })
            _volumeImages.Add(_bar.AddIcon(Ring(size), size, color).Named($"Noise{_volumeImages.Count + 1}").Hidden());
        _bar.AddIcon(Arrow, 30);
        NoiseOverlay = _bar.AddImage("Offline", color: SkinColors.Night).Filling().Hidden();
        _vignette = _bar.AddImage("Chase", Alarm).Filling().Hidden();
        _bar.AddImage("Frame", Frame).Filling();
        _border = _bar.AddImage("Border", Border).Filling();
    }

    private static Artwork Ring(float size) => Icons.Sign("M1 12A11 11 0 1 1 1 12.1Z", width: 100 / size);

    private static DrawnArtwork Outline(Action<SkiaSharp.SKCanvas, SkiaSharp.SKPath> draw) => new(new Vector2(Side), (canvas, size) =>
    {
        using var shape = Sketch.Crooked(new Rect(default, size), 14, 1.5f, seed: 3);
        draw(canvas, shape);
    })
    { Bleed = 44 };
}
