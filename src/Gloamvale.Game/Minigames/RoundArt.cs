using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Ui.Skin;
using SkiaSharp;

namespace Gloamvale.Game.Minigames;

/// <summary>Pieces of the windows through which one aims.</summary>
public static class RoundArt
{
    /// <summary>White at the rim and clear in the middle, to be stretched over the screen and tinted.</summary>
    public static readonly Artwork Vignette = new PictureArtwork(Picture.Paint(128, 128, canvas =>
    {
        using var paint = new SKPaint();
        using var shade = paint.Shader = SKShader.CreateRadialGradient(
            new SKPoint(64, 64), 88, [SKColors.White.WithAlpha(0), SKColors.White], [0.5f, 1], SKShaderTileMode.Clamp);
        canvas.DrawPaint(paint);
    }));
}
