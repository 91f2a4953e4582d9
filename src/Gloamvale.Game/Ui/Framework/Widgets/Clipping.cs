namespace Gloamvale.Game.Ui.Framework.Widgets;

public enum TypeClipping
{
    /// <summary>Covers the screen and clears it again.</summary>
    Clipping = 0,
    FadeIn = 1,
    FadeOut = 2,
}

/// <summary>A black cover over the whole screen, behind which its owner swaps what is seen.</summary>
public sealed class Clipping : Image, IUpdate
{
    public const int CoverOrder = 999;

    private const float FadeTime = 0.5f;
    private const float HoldTime = 0.15f;

    /// <summary>The screen is fully covered.</summary>
    public event Action? HalfFade;

    public event Action? FinishFade;

    /// <summary>A clear cover on a canvas of its own.</summary>
    public static Clipping AddTo(SceneObject parent) =>
        parent.AddChild("Cover").Add(new Canvas { Order = CoverOrder }).Add<Clipping>("Clipping");

    public void Clip(TypeClipping type)
    {
        Runtime.Tweens.StopFor(this);
        Opacity = type == TypeClipping.FadeOut ? 1 : 0;
        var sequence = Runtime.Tweens.Sequence(this);
        if (type != TypeClipping.FadeOut)
            sequence.Then(this.FadeTo(1, FadeTime));
        sequence.Call(OnHalfFade).Pause(HoldTime);
        if (type != TypeClipping.FadeIn)
            sequence.Then(this.FadeTo(0, FadeTime).Eased(Ease.InQuad));
        sequence.Unscaled().OnComplete(OnFinishFade);
    }

    public void EnableInstantly()
    {
        Runtime.Tweens.StopFor(this);
        Opacity = 1;
        OnHalfFade();
    }

    public void OnHalfFade() => Log.Raise(HalfFade);

    public void OnFinishFade() => Log.Raise(FinishFade);

    void IUpdate.Update() => CatchesPointer = Opacity > 0.5f;

    protected override void OnAttach() => (this.Filling().Color, Opacity) = (Color.Black, 0);
}
