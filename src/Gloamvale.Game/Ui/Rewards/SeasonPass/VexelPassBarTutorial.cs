using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.SeasonPass;

/// <summary>
/// Words and an arrow that point a newcomer at the season's button. They lift its bar above all others and darken what lies behind it, but
/// catch no click.
/// </summary>
public sealed class VexelPassBarTutorial : Element
{
    private const float FadeSeconds = 0.5f;
    private const int BelowWindows = 0;

    private Image _fade = null!;
    private Element _explanation = null!;
    private Label _text = null!;
    private Element _arrow = null!;
    private Vector3 _nod;

    public bool IsActive { get; private set; }

    /// <summary>Of the words and the arrow.</summary>
    public Vector2 Place
    {
        set => _explanation.Position = value;
    }

    public void StartTutorial()
    {
        if (IsActive)
            return;

        IsActive = true;
        Shown = true;
        _explanation.Shown = false;
        _fade.Opacity = 0;
        Parent!.OrderOverride = BelowWindows;
        _text.Text = Runtime.Texts.Format("PASS_EVENT_TUTORIAL_1", Runtime.Texts.Get("WINTER_2027_TITTLE"));
        Runtime.Tweens.Sequence(this).Then(_fade.FadeTo(1, FadeSeconds)).Call(() => _explanation.Shown = true).Unscaled();
        _arrow.Position = default;
        _arrow.Object.MoveLocalTo(_nod, 0.5f).Eased(Ease.InOutSine).Looped(kind: LoopKind.BackAndForth).Unscaled();
    }

    public void Clear()
    {
        Runtime.Tweens.StopFor(this);
        Runtime.Tweens.StopFor(_arrow.Object);
        (IsActive, Shown, Parent!.OrderOverride) = (false, false, null);
    }

    /// <summary>The words stand beside the arrow, clear of the toasts in the middle.</summary>
    public VexelPassBarTutorial PointingDown()
    {
        _explanation.At(Anchor.BottomRight).LaidOut(new Row(40) { Alignment = Anchor.Bottom });
        AddArrow(Icons.Down, Vector3.UnitY);
        AddWords();
        return this;
    }

    /// <summary>The words grow upwards, clear of the task below.</summary>
    public VexelPassBarTutorial PointingRight()
    {
        _explanation.At(Anchor.TopRight).LaidOut(new Row(6) { Alignment = Anchor.Bottom }).Pivot = Anchor.BottomRight;
        AddWords(width: 540);
        AddArrow(Icons.Right, Vector3.UnitX);
        return this;
    }

    protected override void OnAttach()
    {
        IgnoresPointer = true;
        this.Filling().Hidden();
        _fade = this.AddImage("Fade", color: Color.Black with { A = 0.2f }).Filling();
        _explanation = this.Add("Explanation");
    }

    private void AddWords(float width = 420) =>
        _text = _explanation.AddHudPlate("Words").Sized(width).AddHudText().Growing().With(label => label.FontSize = 30);

    private void AddArrow(Artwork arrow, Vector3 way)
    {
        (_arrow, _nod) = (_explanation.Add("Arrow").Sized(56, 56), way * 12);
        _arrow.AddIcon(arrow, 56, SkinColors.Amber).Filling();
    }
}
