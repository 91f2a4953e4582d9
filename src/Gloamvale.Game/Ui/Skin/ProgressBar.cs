/*
 * Keeps its value nowhere but in the fill of the amber image, which OnAttach creates, so Value can
 * be used only once that has run.
 */
namespace Gloamvale.Game.Ui.Skin;

/// <summary>An amber bar in a well.</summary>
public sealed class ProgressBar : Image
{
    public Image Bar { get; private set; } = null!;

    /// <summary>0 to 1.</summary>
    public float Value
    {
        get => Bar.Fill;
        set => Bar.Fill = Maths.Clamp01(value);
    }

    protected override void OnAttach()
    {
        Artwork = SkinArt.Well;
        Bar = this.AddImage("Bar", SkinArt.Bar, SkinColors.Amber).Filling(5);
        Value = 0;
    }
}
