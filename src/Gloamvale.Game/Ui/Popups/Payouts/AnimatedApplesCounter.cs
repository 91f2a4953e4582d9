/*
 * Listens to the apples holder and plays one text animation for a gain or a loss. Both handlers
 * lead to Animate, which drops a change while the label is still moving. The label is made on
 * attach and reused, so each run resets it first.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Popups.Payouts;

/// <summary>Lets "+ N" or "- N" sink from its object when the apples change. A change that comes meanwhile is not shown.</summary>
public sealed class AnimatedApplesCounter : Component
{
    private const float Seconds = 1;
    private const float Drop = 50;

    [Inject] private readonly IApplesHolder _apples = null!;

    private Label _text = null!;

    public void AnimatePlus(int apples) => Animate($"+ {apples}", SkinColors.Moss.Lighter(0.5f));

    /// <summary>
    /// Expects the size of the loss without a sign: 5 becomes "- 5".
    /// </summary>
    public void AnimateMinus(int apples) => Animate($"- {apples}", SkinColors.Berry.Lighter(0.3f));

    protected override void OnAttach() =>
        _text = Object.Require<Element>().AddHudText().At(Anchor.Center).Hidden().With(label => label.Wraps = false);

    protected override void OnStart()
    {
        _apples.OnApplesAdd += AnimatePlus;
        _apples.OnApplesReduce += AnimateMinus;
        // Ties the unsubscribing to the component's token, so the holder stops calling it once
        // that is cancelled.
        Token.Register(() =>
        {
            _apples.OnApplesAdd -= AnimatePlus;
            _apples.OnApplesReduce -= AnimateMinus;
        });
    }

    private void Animate(string text, Color color)
    {
        if (Runtime.Tweens.IsTweening(_text))
            return;

        _text.Text = text;
        // The last run left the label in its end colour, transparent and 50 lower, so each start
        // value is set again.
        _text.Color = SkinColors.Cream;
        _text.Opacity = 0;
        _text.Position = default;
        _text.Shown = true;
        // Opacity reaches 1 at half a second and is back at 0 after one, while the colour and the
        // drop of 50 take the whole second.
        Runtime.Tweens.Sequence(_text)
            .Then(_text.ColorTo(color, Seconds))
            .With(_text.Object.MoveLocalTo(new Vector3(0, Drop, 0), Seconds))
            .With(_text.FadeTo(1, Seconds / 2))
            .At(Seconds / 2, _text.FadeTo(0, Seconds / 2))
            .Unscaled()
            .OnComplete(() => _text.Shown = false);
    }
}
