/*
 * Builds the tablet's screen as a canvas in the world and draws its read-outs. Build creates the
 * elements once; LieOn then fastens the canvas to the tablet object, and the setters change only
 * fills, positions and artworks, so they need Build to have run. The unreadable lines come about
 * in two steps: EncodeDescription turns a text into Base32 letters, and GardenersScript draws each
 * letter as a plant.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;
using SkiaSharp;

namespace Gloamvale.Game.Ui.Level.Tablet;

/// <summary>It covers little more than half of the picture's width, so everything on it is large.</summary>
[WindowTemplate(WindowType.AlienTablet, WindowAttribute.Modal)]
public sealed class AlienTabletView : ViewUi<AlienTablet, IBtnClick>
{
    /// <summary>
    /// Scales layout units to the world: 1000 units become 0.29.
    /// </summary>
    private const float MetresPerUnit = 0.00029f;
    private const int ShortestScrawl = 10;
    private const float DialSweep = 120;

    private static readonly Color Mint = Color.Hex(0xA6F0D4);
    private static readonly Color Cell = Color.Hex(0xFFE04A);
    private static readonly Artwork Needle = Icons.Sign("", "M12 2.5 13.3 12A1.3 1.3 0 1 1 10.7 12Z", 0.2f);
    private static readonly Artwork Dial =
        Icons.Sign("M3.3 17A10 10 0 1 1 20.7 17M12 2V4M4.9 4.9 6.3 6.3M19.1 4.9 17.7 6.3M2 12H4M20 12H22", width: 0.8f);

    private Element _pointThermometer = null!;
    private Image _energyFill = null!;
    private Image _speedFill = null!;
    private Image _arrow = null!;
    private Label _energyCounter = null!;
    private Image _speedometerDescription = null!;
    private Image _timerDescription = null!;
    private Button _findButton = null!;

    /// <summary>
    /// LieOn casts the canvas to WorldCanvas, so it relies on this render mode.
    /// </summary>
    public override WindowCanvasConfig CanvasConfig => new() { RenderMode = CanvasRenderMode.World };

    /// <summary>The first 10 or more letters of the text in Base32, and fewer than the text has.</summary>
    public static string EncodeDescription(string text, Random chance)
    {
        var encoded = text.EncodeAsBase32String(addPadding: false);
        // A text of 20 letters is cut to between 10 and 19, as Next leaves out its upper bound.
        // The cut always fits, because Base32 makes 8 letters out of 5 bytes and so is never
        // shorter than the text. A text of 10 letters or fewer is encoded whole, as Next would
        // otherwise get a range that is empty or reversed.
        return text.Length > ShortestScrawl ? encoded[..chance.Next(ShortestScrawl, text.Length)] : encoded;
    }

    public void LieOn(SceneObject tablet, Camera viewer)
    {
        var screen = Canvas.Object;
        // The old world pose is dropped, because position, rotation and scale are all set anew
        // relative to the tablet.
        screen.SetParent(tablet, keepWorldPose: false);
        (screen.LocalPosition, screen.LocalRotation) = (new Vector3(0, 0, -0.03f), Quaternion.Identity);
        screen.LocalScale = new Vector3(MetresPerUnit);
        // The whole tree is moved, since a layer on the canvas object alone would leave its
        // elements on their old ones.
        screen.SetLayerOfTree(Layers.ItemInHands);
        ((WorldCanvas)Canvas).Camera = viewer;
    }

    /// <summary>
    /// Offsets grow downwards, so the sign is turned to make a higher value rise.
    /// </summary>
    public void SetViewTemperature(float height) => _pointThermometer.At(Anchor.Center, 0, -height);

    public void SetEnergyCells(int current, int max)
    {
        var share = Maths.Fraction(0, max, current);
        (_energyFill.Fill, _speedFill.Fill, _energyCounter.Text) = (share, float.Lerp(0.1f, 0.9f, share), $"{current}/{max}");
        _arrow.Turned(float.Lerp(-DialSweep, DialSweep, share));
    }

    public void SetDescriptions(TimeSpan time)
    {
        // The length is drawn anew on each call, so the scrawls change with every update of the
        // charge although the texts and the time stay the same.
        _speedometerDescription.Artwork = GardenersScript.Of(EncodeDescription(Runtime.Texts.Get("TABLET_SPEED"), Runtime.Random));
        _timerDescription.Artwork = GardenersScript.Of(EncodeDescription($"{Runtime.Texts.Get("TABLET_TIMER")} {time:c}", Runtime.Random));
    }

    public void SetHintsActive(bool isActive) => _findButton.Shown = isActive;

    protected override void Build(Element root)
    {
        root.AddStyled("Title", "TABLET_TITLE", SkinText.Lettered, 96, Mint).At(Anchor.TopLeft, 80, 50);
        var close = root.AddIconButton("Close", Icons.Close, size: 150)
            .At(Anchor.TopRight, -50, 40).With(button => button.StandsBack = true);
        close.Keys = [.. AlienTabletHudView.Keys];
        OnClick(close, () => this.Event1(BtnType.Close));

        var thermometer = root.AddWell("Thermometer").Sized(70, 460).At(Anchor.Left, 110, -50);
        _pointThermometer = thermometer.AddIcon(SkinArt.Dot, 96, SkinColors.Berry.Lighter(0.3f));

        _energyFill = AddGauge(root, "Energy", Cell, new Vector2(820, 170), new Vector2(300, 470));
        _energyCounter = root.AddStyled("Counter", null, SkinText.Lettered, 220, Cell).Sized(820, 250).At(Anchor.TopLeft, 300, 205);

        var dial = root.AddIcon(Dial, 440, Mint);
        // The needle is a child of the dial with the same size and centre, so turning it moves it
        // around the middle of the dial.
        _arrow = dial.At(Anchor.TopRight, -190, 200).AddIcon(Needle, 440, SkinColors.Cream).At(Anchor.Center);
        _speedFill = AddGauge(root, "Speed", Mint, new Vector2(420, 56), new Vector2(1300, 590));

        _speedometerDescription = AddScrawl(root, 800);
        _timerDescription = AddScrawl(root, 910);

        _findButton = root.AddControl<Button>("Find", SkinArt.GreenButton).Sized(660, 230).At(Anchor.BottomRight, -70, -70);
        var caption = _findButton.AddColumn(0).At(Anchor.Center, 0, -6);
        caption.AddStyled("What", "TABLET_FIND", SkinText.Strong, 80, SkinColors.Cream).Sized(600, 96).Wraps = false;
        var price = caption.AddRow(20);
        price.AddIcon(Icons.Video, 72, SkinColors.Cream);
        price.AddStyled("Price", "FREE", SkinText.Strong, 64, SkinColors.Cream);
        OnClick(_findButton, () => this.Event1(BtnType.Find));

        // It starts a commercial. Without the first focus it takes no press that was still meant for jumping.
        _findButton.StandsBack = true;
    }

    private static Image AddGauge(Element root, string name, Color color, Vector2 size, Vector2 corner)
    {
        // The padding of 12 leaves a rim around the bar: a well of 820 by 170 holds a fill of 796
        // by 146.
        var well = root.AddWell(name).Sized(size.X, size.Y).At(Anchor.TopLeft, corner.X, corner.Y).Padded(new Insets(12, 12));
        var fill = well.Add<Image>("Fill").Filling();
        (fill.Artwork, fill.Color) = (SkinArt.Bar, color);
        return fill;
    }

    private static Image AddScrawl(Element root, float top) =>
        root.Add<Image>("Scrawl").Sized(GardenersScript.Line.X, GardenersScript.Line.Y).At(Anchor.TopLeft, 90, top)
            .With(line => line.Color = Mint);
}

/// <summary>The gardeners' alphabet: each letter is a stalk, and its five bits are leaves and buds.</summary>
internal static class GardenersScript
{
    public static readonly Vector2 Line = new(1020, 84);

    private const float Pitch = 48;

    public static Artwork Of(string letters) => new DrawnArtwork(Line, (canvas, _) =>
    {
        using var pen = new SKPaint { IsAntialias = true, StrokeWidth = 6, StrokeCap = SKStrokeCap.Round, Color = SKColors.White };
        // At a pitch of 48 a line of 1020 has room for 21 letters; further ones are dropped. The
        // first stalk stands at 24 and the last at 984.
        foreach (var (index, letter) in letters.Take((int)(Line.X / Pitch)).Index())
        {
            var x = (index + 0.5f) * Pitch;
            canvas.DrawLine(x, 78, x, 24, pen);
            for (var leaf = 0; leaf < 4; leaf++)
            {
                // Leaves 0 and 1 sit at height 66 and leaves 2 and 3 at 44; even ones point left
                // and odd ones right. Leaf 3 is thus the upper right one.
                var (y, side) = (66 - leaf / 2 * 22, leaf % 2 * 2 - 1);
                if ((letter >> leaf & 1) != 0)
                    canvas.DrawLine(x, y, x + side * 15, y - 14, pen);
            }
            // The fifth bit is drawn the other way round: a bud means that it is not set. "A" is
            // 65, so it has the lower left leaf and a bud; "Q" is 81 and has the same leaf without
            // one.
            if ((letter & 16) == 0)
                canvas.DrawCircle(x, 13, 8, pen);
        }
    });
}
