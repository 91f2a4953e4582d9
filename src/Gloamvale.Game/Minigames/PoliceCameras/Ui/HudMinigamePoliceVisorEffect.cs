/*
 * Covers the camera's picture with scan lines, and with snow while the camera in view is stunned.
 * The controller passes on the mode and the stun time left, and the view counts that time down and
 * fades the snow in and out. A switch of camera sets the snow at once, while a hit on the current
 * camera lets it rise.
 */
using Gloamvale.Game.Ui.Framework.Windows;
using SkiaSharp;

namespace Gloamvale.Game.Minigames.PoliceCameras.Ui;

public sealed class HudMinigamePoliceVisorEffect(
    HudMinigamePoliceVisorEffectView view, IWindowHandler windows, CamerasMiniGameDataHolder run, CamerasMinigameStunHolder stuns)
    : Controller<HudMinigamePoliceVisorEffectView>(view, windows)
{
    public override void Open(object? openData)
    {
        run.OnCameraModeChanged += ConcreteView.SetMode;
        run.OnCameraIndexChanged += OnCameraChanged;
        stuns.OnCameraStunTimeChanged += OnCameraHit;
        ConcreteView.SetMode(run.IsModeShock);
        OnCameraChanged(run.CameraIndex);
    }

    public override void OnClose()
    {
        run.OnCameraModeChanged -= ConcreteView.SetMode;
        run.OnCameraIndexChanged -= OnCameraChanged;
        stuns.OnCameraStunTimeChanged -= OnCameraHit;
    }

    /// <summary>
    /// The snow belongs to a camera, so it must not fade over into the next one's picture: with no
    /// time left it's gone at once, otherwise it's there in full.
    /// </summary>
    private void OnCameraChanged(int index) => ConcreteView.ShowNoise(stuns.Cameras[index].TimeLeft, atOnce: true);

    private void OnCameraHit(int index)
    {
        // A stun on another camera is passed over here, and OnCameraChanged reads its remaining
        // time if the player switches to it.
        if (index == run.CameraIndex)
            ConcreteView.ShowNoise(stuns.CurrentCamera.TimeLeft, atOnce: false);
    }
}

/// <summary>The scanner's lines, and snow while the camera is out of order.</summary>
[WindowTemplate(WindowType.MinigamePoliceCamerasVisorEffect, WindowAttribute.IgnoreSort)]
public sealed class HudMinigamePoliceVisorEffectView : ViewUi<HudMinigamePoliceVisorEffect>, IUpdate
{
    private const float NoiseOpacity = 0.85f;
    private const float NoiseFadeTime = 1;

    /// <summary>
    /// Painted once and shared, since noise is too costly to draw anew for each frame. Different
    /// seeds give different grain.
    /// </summary>
    private static readonly Artwork[] Snow = [PaintSnow(1), PaintSnow(2), PaintSnow(3)];

    /// <summary>
    /// A column one pixel wide is enough, as the image is stretched over the screen. A white pixel
    /// in every third row makes 270 / 3 = 90 lines.
    /// </summary>
    private static readonly Artwork ScanLines = new PictureArtwork(Picture.Paint(1, 270, canvas =>
    {
        using var line = new SKPaint { Color = SKColors.White };
        for (var y = 0; y < 270; y += 3)
            canvas.DrawRect(0, y, 1, 1, line);
    }));

    private Image _scannerEffect = null!;
    private Image _noiseEffect = null!;
    private float _noiseLeft;

    public override WindowCanvasConfig CanvasConfig => new() { OrderRange = -11 };

    public void SetMode(bool isShock) => _scannerEffect.Shown = !isShock;

    public void ShowNoise(float seconds, bool atOnce)
    {
        _noiseLeft = seconds;
        // Otherwise the opacity is left alone and Update moves it towards its goal.
        if (atOnce)
            _noiseEffect.Opacity = seconds > 0 ? NoiseOpacity : 0;
    }

    public void Update()
    {
        // May run far below zero, as only its being above zero counts.
        _noiseLeft -= Clock.Delta;
        // A full fade takes NoiseFadeTime: a frame of 0.1 seconds moves the opacity by 0.085, a
        // tenth of 0.85.
        var step = NoiseOpacity * Clock.Delta / NoiseFadeTime;
        _noiseEffect.Opacity = Maths.MoveTowards(_noiseEffect.Opacity, _noiseLeft > 0 ? NoiseOpacity : 0, step);
        _noiseEffect.Shown = _noiseEffect.Opacity > 0;
        // Twelve pictures a second in turn: at 0.25 seconds the count is 3, and 3 % 3 leads back
        // to the first.
        _noiseEffect.Artwork = Snow[(int)(Clock.Time * 12) % Snow.Length];
    }

    protected override void Build(Element root)
    {
        _scannerEffect = root.AddImage("Scanner", ScanLines, PoliceCameraView.ScanModeColor with { A = 0.16f }).Filling();
        _noiseEffect = root.AddImage("Noise", Snow[0]).Filling().Hidden();
    }

    private static PictureArtwork PaintSnow(int seed) => new(Picture.Paint(320, 180, canvas =>
    {
        using var paint = new SKPaint();
        using var grain = paint.Shader = SKShader.CreatePerlinNoiseTurbulence(0.7f, 0.9f, 1, seed);
        // The first three rows each take twice the noise's red, which makes the grain grey and
        // brighter. The last ignores the noise's alpha and sets a constant 1, so the snow's
        // strength depends on the image's opacity alone.
        using var grey = paint.ColorFilter = SKColorFilter.CreateColorMatrix([2, 0, 0, 0, 0, 2, 0, 0, 0, 0, 2, 0, 0, 0, 0, 0, 0, 0, 0, 1]);
        canvas.DrawPaint(paint);
    }));
}
