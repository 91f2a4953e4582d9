/*
 * Builds a full-screen commercial in OnAttach and drives it from Update. Two numbers carry it:
 * _growth runs from 0 to 1 and gives the size and place of the set, _time runs up to Seconds and
 * picks the scene. Once it is watched or closed early, _time stops and _growth runs back to 0, and
 * then IsGone turns true. The component neither removes itself nor pays out a reward; its owner
 * reads IsWatched, IsClosedEarly and IsGone for that.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Ui.Skin;
using SkiaSharp;

namespace Gloamvale.Game.Ads.Local;

/// <summary>
/// Plays a commercial on a television set, which grows out of a small one and shrinks back. It goes by real time, since the game's clocks
/// stand still meanwhile.
/// </summary>
public sealed class CommercialScreen(Commercial commercial, bool isRewarded) : Component, IUpdate
{
    public const float Seconds = 5;

    /// <summary>The middle of the small one, from the middle of the screen.</summary>
    public static readonly Vector2 Seed = new(0, -170);

    private static readonly Vector2 FullPlace = new(0, -64);

    private const float SeedScale = 0.3f;
    private const float GrowSeconds = 0.25f;
    /// <summary>
    /// A stall of 2 seconds counts as 0.1, so it cannot skip a scene.
    /// </summary>
    private const float LongestFrame = 0.1f;
    private const float EntranceSeconds = 0.3f;

    private static readonly Key[] SecondPress = [Key.PadEast];
    /// <summary>
    /// The scenes run from 0 to 1.5, 1.5 to 3 and 3 to 5 seconds. There must be one start for each
    /// line, and the first must be 0, where the search in Update stops.
    /// </summary>
    private static readonly float[] SceneStarts = [0, 1.5f, 3];
    private static readonly Artwork Rays = new DrawnArtwork(new Vector2(1400, 740), DrawRays);

    private readonly List<(Element Root, Image Picture, Element Words)> _scenes = [];
    private Image _room = null!;
    private Element _set = null!;
    private Element _bar = null!;
    private ProgressBar _progress = null!;
    private float _time;
    private float _growth;

    public event Action? Clicked;

    public bool IsWatched => _time >= Seconds;

    public bool IsClosedEarly { get; private set; }

    /// <summary>It is over, and out of the way.</summary>
    public bool IsGone => IsOver && _growth == 0;

    private bool IsOver => IsWatched || IsClosedEarly;

    public void Update()
    {
        var delta = Math.Min(Clock.RealDelta, LongestFrame);
        // At the longest frame a step is 0.1 / 0.25 = 0.4, so the set is grown after three. The
        // clamp gives the exact 0 that IsGone tests for, and the step comes before the return so
        // that the set still shrinks at the end.
        Grow(Maths.Clamp01(_growth + (IsOver ? -delta : delta) / GrowSeconds));
        if (IsOver)
            return;

        _time += delta;
        _progress.Value = _time / Seconds;

        // Searched from the end: at 2 seconds, 3 is too late and 1.5 fits, which gives scene 1.
        var current = SceneStarts.Length - 1;
        while (SceneStarts[current] > _time)
            current--;
        for (var i = 0; i < _scenes.Count; i++)
            _scenes[i].Root.Shown = i == current;

        // At 1.65 seconds scene 1 is 0.15 old, half of its entrance, so its words are at half
        // opacity.
        var (since, (_, picture, words)) = (_time - SceneStarts[current], _scenes[current]);
        picture.Object.LocalScale = new Vector3(Ease.OutBack(Maths.Clamp01(since / EntranceSeconds)));
        picture.Turned(7 * MathF.Sin(since * 6));
        words.Opacity = Maths.Clamp01(since / EntranceSeconds);
    }

    protected override void OnAttach()
    {
        var canvas = Object.Add(new Canvas { Order = short.MaxValue, NeedsPointer = true });
        var room = canvas.AddImage("Room", color: SkinColors.Ink).Filling().With(image => image.CatchesPointer = true);
        var set = room.AddImage("Set", SkinArt.Panel).At(Anchor.Center).Sized(1500, 840);
        (_room, _set) = (room, set);
        var tube = set.AddControl<Button>("Commercial", Rays).Filling(50);
        (tube.Color, tube.Focusable) = (commercial.Color.Lighter(0.2f), false);
        tube.Colors = new ControlColors(Color.White, Color.White, Color.White, Color.White);
        tube.Clicked += () => Clicked?.Invoke();

        // The tube's colour is its own; what stands on it keeps its colours.
        foreach (var (index, line) in commercial.Lines.Index())
            AddScene(set, index, line);
        set.AddHudPlate("Mark").At(Anchor.TopLeft, 74, 72).AddNote("AD_MARK");

        var bar = room.AddRow(36).At(Anchor.Center, 0, 440).Sized(1500);
        bar.AddText(isRewarded ? "AD_REWARD_FOLLOWS" : "AD_GAME_FOLLOWS").Wraps = false;
        _progress = bar.AddProgressBar().Growing();
        var close = bar.AddButton("Skip", isRewarded ? "AD_CLOSE_EARLY_NO_REWARD" : "AD_CLOSE_EARLY", ButtonKind.Secondary);
        (close.Keys, close.Focusable) = ([Key.Escape, Key.PadEast, Key.PadStart], !isRewarded);
        var cap = close.AddCornerKeyCap(Key.PadEast);
        // A second key sign, empty unless the next press would just move the focus.
        cap.Parent!.AddKeyCap().Keys = () => isRewarded && !close.HasFocus ? SecondPress : [];
        close.Clicked += () =>
        {
            // Closing early gives up the reward. By keys it takes two presses: the first only moves the
            // focus here, and the sign shows the key twice.
            if (isRewarded && !close.HasFocus && Runtime.Input.LastDevice != InputDevice.Mouse)
                Runtime.Interface.Focused = close;
            else
                IsClosedEarly = true;
        };
        _bar = bar;
        // Needs the fields set above, and gives the set its small size before the first Update.
        Grow(0);
    }

    private void Grow(float growth)
    {
        _growth = growth;
        // Halfway, the eased value is 0.5 too: the set stands at y -117 with a scale of 0.65.
        var eased = Ease.InOutSine(growth);
        _set.Position = Vector2.Lerp(Seed, FullPlace, eased);
        _set.Object.LocalScale = new Vector3(float.Lerp(SeedScale, 1, eased));
        (_room.Color, _bar.Opacity) = (SkinColors.Ink with { A = eased }, eased);
    }

    private static void DrawRays(SKCanvas canvas, Vector2 size)
    {
        const int Count = 14;
        // The rays start at 350 of 1400, behind the picture that AddScene puts 350 left of the
        // middle. They are as long as the glass is wide, so they reach past its far corners and
        // are clipped to it.
        var (middle, reach) = (size * new Vector2(0.25f, 0.5f), size.X);
        using var glass = Sketch.Crooked(new Rect(default, size), 60, 8, seed: 3);
        canvas.Fill(glass, Color.Hex(0xD8D0E0), Color.Hex(0x8F84A8));
        canvas.Within(glass, () =>
        {
            for (var ray = 0; ray < Count; ray++)
            {
                // Each wedge takes half of its step of 360 / 14 degrees, which leaves an equal gap
                // to the next.
                using var wedge = Sketch.Polygon(middle, Rim(ray), Rim(ray + 0.5f));
                canvas.Fill(wedge, Color.White with { A = 0.45f });
            }
            canvas.Haze(glass, SkinColors.Ink, 150);
        });

        SKPoint Rim(float ray) => middle + reach * new Vector2(float.CosPi(2 * ray / Count), float.SinPi(2 * ray / Count));
    }

    private void AddScene(Element set, int index, string line)
    {
        // Update finds scenes by their place in the list, so they must be added in the order of
        // the lines.
        var root = set.Add("Scene").Filling(50).Hidden();
        var picture = root.AddIcon(commercial.PictureOf(index, Runtime.Content), 480).At(Anchor.Center, -350, -10);
        var words = root.AddColumn(26).At(Anchor.Center, 290, -10).Sized(720);
        var isLast = index == SceneStarts.Length - 1;
        words.AddTitle(line).Turned(isLast ? -3 : 0).Colored(isLast ? SkinColors.Amber : SkinColors.Cream).FontSize = isLast ? 96 : 80;
        if (isLast)
        {
            words.AddHudText(commercial.Slogan).FontSize = 52;
            root.AddHudText(commercial.SmallPrint).At(Anchor.Bottom, 0, -34).FontSize = 28;
        }
        _scenes.Add((root, picture, words));
    }
}
