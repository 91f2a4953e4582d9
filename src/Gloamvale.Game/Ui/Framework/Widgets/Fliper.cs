using Gloamvale.Engine.Interface.Controls;

namespace Gloamvale.Game.Ui.Framework.Widgets;

/// <summary>Turns its element round, as a card or an arrow is turned.</summary>
public class Fliper : Component
{
    private const float FlipTime = 0.5f;

    private Tween? _turn;

    public float FlipAngle { get; set; } = -180;

    public bool IsFlipped { get; private set; }

    public void Flip()
    {
        // A turn that is left halfway would leave it askew for good.
        _turn?.Complete();
        IsFlipped = !IsFlipped;
        _turn = Object.RotateBy(new Vector3(0, 0, FlipAngle), FlipTime).Unscaled();
    }
}

public sealed class ButtonFliper : Fliper
{
    public bool FlipByClick { get; init; } = true;

    protected override void OnStart()
    {
        if (FlipByClick)
            Object.Require<Button>().Clicked += Flip;
    }
}
