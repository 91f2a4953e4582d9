using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.SeasonPass;

/// <summary>Words and an arrow that point a newcomer at the season's button. They neither darken the game nor catch a click.</summary>
public sealed class VexelPassBarTutorial : Element
{
    private const float PauseBefore = 0.5f;

    private const float SecondsToRead = 5;

    /// <summary>In a level the player has other things to read, so it then goes by itself.</summary>
    private const float SecondsAfterwards = 4;

    private Label _text = null!;
    private Element _arrow = null!;
    private Vector3 _nod;
    private bool _isBrief;

    public event Action? Read;

    public bool IsActive { get; private set; }

    public void StartTutorial()
    {
        if (IsActive)
            return;

        (IsActive, Shown, Opacity) = (true, true, 0);
        _text.Text = Runtime.Texts.Format("PASS_EVENT_TUTORIAL_1", Runtime.Texts.Get("WINTER_2027_TITTLE"));
        var coming = Runtime.Tweens.Sequence(this).Pause(PauseBefore).Then(this.FadeTo(1, 0.2f)).Pause(SecondsToRead).Call(() => Read?.Invoke());
        if (_isBrief)
            coming.Pause(SecondsAfterwards).Then(this.FadeTo(0, 0.3f)).Call(Clear);
        coming.Unscaled();
        _arrow.Position = default;
        _arrow.Object.MoveLocalTo(_nod, 0.5f).Eased(Ease.InOutSine).Looped(kind: LoopKind.BackAndForth).Unscaled();
    }

    public void Clear()
    {
        Runtime.Tweens.StopFor(this);
        Runtime.Tweens.StopFor(_arrow.Object);
        (IsActive, Shown) = (false, false);
    }

    /// <summary>The words stand beside the arrow, clear of the toasts in the middle.</summary>
    public VexelPassBarTutorial PointingDown()
    {
        AddArrow(Icons.Down, Vector3.UnitY);
        AddWords();
        return this.LaidOut(new Row(40) { Alignment = Anchor.Bottom }).Hidden();
    }

    public VexelPassBarTutorial PointingRight()
    {
        _isBrief = true;
        AddWords();
        AddArrow(Icons.Right, Vector3.UnitX);
        return this.LaidOut(new Row(6)).Hidden();
    }

    protected override void OnAttach() => IgnoresPointer = true;

    private void AddWords() => _text = this.AddHudPlate("Words").Sized(420).AddHudText().Growing().With(label => label.FontSize = 30);

    private void AddArrow(Artwork arrow, Vector3 way)
    {
        (_arrow, _nod) = (this.Add("Arrow").Sized(56, 56), way * 12);
        _arrow.AddIcon(arrow, 56, SkinColors.Amber).Filling();
    }
}
