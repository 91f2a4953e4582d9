/*
 * Lets an amount rise and fade over whatever holds it, then returns itself to the pool. The
 * manager takes a view, calls Init for the content and Move for the motion. After the last step
 * the view may be handed out again, so a caller shouldn't keep using it.
 */
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Popups.Payouts;

/// <summary>An amount with its icon, which rises and fades.</summary>
[Template(Label = "CommonPrefabs")]
public sealed class AddedEffectView : View
{
    private const float Delay = 0.1f;
    private const float OffsetY = 200;
    private const float DurationMove = 2;

    private Element _row = null!;
    private Label _counter = null!;
    private Image _image = null!;

    /// <summary>
    /// Must come before each Move: the last run faded the row to 0, and Move doesn't restore the
    /// opacity.
    /// </summary>
    public void Init(int amount, Artwork sprite) => (_counter.Text, _image.Artwork, _row.Opacity) = ($"<b>+</b>{amount}", sprite, 1);

    public void Move()
    {
        Runtime.Tweens.StopFor(this);
        // A reused view would otherwise start where its last rise ended.
        _row.Position = default;
        // Stands still for 0.1 seconds, then moves 200 up while fading, so it is pushed after 2.1
        // seconds.
        Runtime.Tweens.Sequence(this)
            .Pause(Delay)
            .Then(Object.MoveLocalTo(new Vector3(0, -OffsetY, 0), DurationMove).Eased(Ease.Linear))
            .With(_row.FadeTo(0, DurationMove).Eased(Ease.InQuad))
            .Unscaled()
            .OnComplete(Push);
    }

    public override void OnPush()
    {
        Runtime.Tweens.StopFor(this);
        base.OnPush();
    }

    protected override void OnAttach()
    {
        // On a plate, or it would be read together with what it rises over.
        _row = Object.Add<Element>().At(Anchor.Center).LaidOut(new Engine.Interface.Layouts.Row());
        var plate = _row.AddHudPlate().Padded(new Insets(18, 6));
        _counter = plate.AddHudText().With(label => (label.FontSize, label.Wraps) = (44, false));
        _image = plate.AddIcon(Icons.Apple, 52);
    }
}
