/*
 * Builds the HUD's minimap plate and keeps its marks up to date. Build creates a fixed set of
 * icons for goals and enemies, and MarkGoals and MarkEnemies then only show, hide and move them,
 * placing each through OnMap. Noise is a brief flash: SetNoiseLevel lights one image and Update
 * puts it out again. The setters write straight to elements that Build makes, so Build has to run
 * before them.
 */
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Hud.Minimap;

[WindowTemplate(WindowType.HudMinimapBar, WindowAttribute.IgnoreSort)]
public sealed class HudMinimapBarView : ViewUi<HudMinimapBar>, IUpdate
{
    /// <summary>
    /// The number of enemy icons that Build makes. MarkEnemies leaves out marks beyond it.
    /// </summary>
    public const int MostMarks = 6;
    public const int MostGoals = 4;

    private const float Side = 240;
    private const float FlashSeconds = 0.2f;
    /// <summary>
    /// 240 / 2 - 20 = 100 units from the middle, so a mark held at the rim keeps its centre 20
    /// units inside the edge.
    /// </summary>
    private const float Rim = Side / 2 - 20;
    /// <summary>
    /// A height difference of exactly 2 still counts as the same floor, as both comparisons in
    /// MarkEnemies are strict.
    /// </summary>
    private const float OtherFloor = 2;

    private static readonly Artwork Arrow = Icons.Painted(("M12 2 20.5 21 12 16.5 3.5 21Z", SkinColors.Amber));
    /// <summary>
    /// The enemy shapes are white, so that the colour that comes with each mark can tint them.
    /// </summary>
    private static readonly Artwork Enemy = Icons.Painted(("M4 12A8 8 0 1 1 4 12.1Z", Color.White));
    private static readonly Artwork EnemyAbove = Icons.Painted(("M12 3 21 20H3Z", Color.White));
    private static readonly Artwork EnemyBelow = Icons.Painted(("M12 21 21 4H3Z", Color.White));
    private static readonly Artwork Goal = Icons.Painted(
        ("M6.5 0H17.5L15.8 16.5H8.2ZM7 20A5 5 0 1 1 7 20.1Z", SkinColors.Ink),
        ("M9 2H15L13.8 14.5H10.2ZM9.3 20A2.7 2.7 0 1 1 9.3 20.1Z", SkinColors.Amber));
    private static readonly Artwork Ear =
        Icons.Sign("M6.5 9.5A5.6 5.6 0 1 1 17.6 10C17.3 13.6 13.6 14 13.4 17.6A3 3 0 0 1 7.8 18.8M10 9.6A2.2 2.2 0 1 1 14 10.4L11.6 13");
    private static readonly Artwork Frame = Outline((canvas, shape) => canvas.Outline(shape, SkinColors.Ink, 16));
    private static readonly Artwork Border = Outline((canvas, shape) => canvas.Outline(shape, Color.Hex(0xB8B8B8), 4));
    private static readonly Artwork Alarm = Outline((canvas, shape) =>
    {
        canvas.Outline(shape, Color.White, 34, blur: 14);
        canvas.Outline(shape, SkinColors.Ink, 16);
        canvas.Outline(shape, Color.White, 4);
    });

    private readonly List<Image> _volumeImages = [];
    private readonly Image[] _enemies = new Image[MostMarks];
    private readonly Image[] _goals = new Image[MostGoals];
    private Element _bar = null!;
    private Image _minimapImage = null!;
    private Image _vignette = null!;
    private Image _border = null!;
    /// <summary>
    /// The lit noise image, or null when none is lit. It also serves as the busy flag that makes
    /// SetNoiseLevel ignore new levels.
    /// </summary>
    private Image? _flash;
    private double _flashEnds;

    public override WindowCanvasConfig CanvasConfig => HudLayout.Canvas;

    /// <summary>What covers the map while the game is offline.</summary>
    public Element NoiseOverlay { get; private set; } = null!;

    /// <summary>
    /// Without a picture the image also goes to opacity 0, so that no blank square is left. This is
    /// apart from Shown, which MinimapSetActive controls, and the map is seen only when both allow
    /// it.
    /// </summary>
    public void SetMap(Picture? picture) =>
        (_minimapImage.Artwork, _minimapImage.Opacity) = picture is null ? (null, 0) : (new PictureArtwork(picture), 1);

    public void MinimapSetActive(bool isShown) => _minimapImage.Shown = isShown;

    public void SetOpacity(float value) => _bar.Opacity = value;

    public void SetVignetteActive(bool isActive) => _vignette.Shown = isActive;

    public void SetBorderColor(Color color) => _border.Color = color;

    /// <summary>An enemy beyond the map is shown at its rim, and one on another floor as an arrow up or down.</summary>
    public void MarkEnemies(ReadOnlySpan<EnemyMark> marks)
    {
        for (var i = 0; i < MostMarks; i++)
        {
            // Icons without a mark are hidden. With two marks, icons 0 and 1 show and 2 to 5 are
            // hidden, and an empty span hides them all.
            _enemies[i].Shown = i < marks.Length;
            if (i >= marks.Length)
                continue;

            var (place, color) = marks[i];
            (_enemies[i].Artwork, _enemies[i].Color) =
                (place.Y > OtherFloor ? EnemyAbove : place.Y < -OtherFloor ? EnemyBelow : Enemy, color);
            // The height only chooses the shape above. OnMap uses just X and Z.
            _enemies[i].Position = OnMap(place);
        }
    }

    /// <summary>The places that the current quest marks. Those beyond the map are at its rim, and so tell the way.</summary>
    public void MarkGoals(ReadOnlySpan<Vector3> places)
    {
        for (var i = 0; i < MostGoals; i++)
        {
            _goals[i].Shown = i < places.Length;
            if (i < places.Length)
                _goals[i].Position = OnMap(places[i]);
        }
    }

    /// <summary>Lights the bars up to that level for a moment. What comes meanwhile is not shown.</summary>
    public void SetNoiseLevel(int level)
    {
        if (_flash is not null || level <= 0)
            return;

        // The list holds the images for 1, 2 and 3 bars in that order, so level 2 takes index 1,
        // and level 5 is cut to 3 and takes index 2.
        _flash = _volumeImages[Math.Min(level, _volumeImages.Count) - 1];
        (_flash.Shown, _flashEnds) = (true, Clock.Time + FlashSeconds);
    }

    public void Update()
    {
        // Clearing _flash together with hiding the image lets the next noise level through.
        if (_flash is not null && Clock.Time >= _flashEnds)
            (_flash.Shown, _flash) = (false, null);
    }

    protected override void Build(Element root)
    {
        _bar = root.AddImage("Minimap", color: SkinColors.Night).At(Anchor.TopLeft, HudLayout.Margin + 8, HudLayout.Margin + 8)
            .Sized(Side, Side);
        _minimapImage = _bar.AddImage("Map").Filling();
        _bar.AddIcon(Arrow, 30);
        for (var i = 0; i < MostGoals; i++)
            _goals[i] = _bar.AddIcon(Goal, 50).Named("Goal").Hidden();
        for (var i = 0; i < MostMarks; i++)
            _enemies[i] = _bar.AddIcon(Enemy, 30).Named("Enemy").Hidden();
        // Added after the map and its icons but before the frame, so that the cover hides the
        // marks while the border stays in view.
        NoiseOverlay = _bar.AddImage("Offline", color: SkinColors.Night).Filling().Hidden();
        _bar.AddImage("Frame", Frame).Filling();
        _border = _bar.AddImage("Border", Border).Filling();
        _vignette = _bar.AddImage("Chase", Alarm, SkinColors.Berry).Filling().Hidden();

        var meter = _bar.AddImage("NoiseMeter", SkinArt.HudPlate).At(Anchor.Bottom, 0, 30).Sized(112, 56);
        meter.AddIcon(Ear, 40, SkinColors.Cream).At(Anchor.Left, 12);
        // The faint set of three bars stays as a background. The coloured ones lie at the same
        // place and light up over it.
        meter.AddIcon(Bars(3), 44, SkinColors.Cream with { A = 0.25f }).At(Anchor.Right, -10);
        // The order matters: SetNoiseLevel takes the index as the bar count less one.
        foreach (var (count, color) in new[] { (1, SkinColors.Cream), (2, SkinColors.Amber), (3, SkinColors.Berry) })
            _volumeImages.Add(meter.AddIcon(Bars(count), 44, color).At(Anchor.Right, -10).Named($"Noise{count}").Hidden());
    }

    private static Vector2 OnMap(Vector3 place)
    {
        // The place is an offset from the middle of the map, already turned to its heading, as
        // nothing is subtracted or rotated here. Z is negated because screen Y grows downwards.
        var at = new Vector2(place.X, -place.Z) * (Side / MinimapCameraController.MetresAcross);
        // Dividing both axes by the same number keeps the direction. With 240 / 44 units to a
        // metre, a place 44 metres to the side lands at 240, is divided by 2.4 and ends at 100.
        // Inside the rim the divisor is 1.
        return at / MathF.Max(1, MathF.Max(MathF.Abs(at.X), MathF.Abs(at.Y)) / Rim);
    }

    /// <summary>
    /// Joins the first strokes into one path, from the shortest bar to the tallest, so a higher
    /// count keeps the bars of the lower ones.
    /// </summary>
    private static Artwork Bars(int count) =>
        Icons.Sign(string.Concat(new[] { "M4.5 20V16", "M12 20V11", "M19.5 20V5" }.Take(count)), width: 5);

    /// <summary>
    /// The fixed seed gives the frame, the border and the alarm the same crooked shape, so their
    /// lines cover each other exactly.
    /// </summary>
    private static DrawnArtwork Outline(Action<SkiaSharp.SKCanvas, SkiaSharp.SKPath> draw) => new(new Vector2(Side), (canvas, size) =>
    {
        using var shape = Sketch.Crooked(new Rect(default, size), 14, 1.5f, seed: 3);
        draw(canvas, shape);
    })
    { Bleed = 44 };
}
