/*
 * Flies a pooled apple along a curve to a target, reports the landing, shrinks and returns to the
 * pool. The spawner sets Position and calls ShowWithAnimate, then Move when it is the coin's turn.
 * FinishCallback is read on landing, so it can be set until then.
 */
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Popups.Payouts;

/// <summary>One golden apple on its way to a counter. Positions count from its parent's top left corner.</summary>
[Template(Label = "CommonPrefabs")]
public sealed class Coin2dProjectile : View
{
    private const float DurationFly = 0.4f;
    private const float DurationShrink = 0.3f;

    private Image _image = null!;

    /// <summary>Called when the next flight lands.</summary>
    public Action? FinishCallback { get; set; }

    public Vector2 Position
    {
        get => _image.Position;
        set => _image.Position = value;
    }

    public void ShowWithAnimate()
    {
        Runtime.Tweens.StopFor(Object);
        // The previous flight shrank the pooled object to 0.
        Object.LocalScale = Vector3.One;
        Object.PunchScale(new Vector3(1.1f, 1.1f, 0), 0.2f).Unscaled();
    }

    public void Move(Vector2 target)
    {
        Runtime.Tweens.StopFor(this);
        var start = Position;
        var swerve = Runtime.Random.Between(50, 250) * (Runtime.Random.Next(2) == 0 ? -1 : 1);
        // Bends the path sideways by half the swerve. From (0, 0) to (400, 200) with a swerve of
        // 100 the control point is (300, 100), and halfway the coin is at (250, 100) instead of
        // (200, 100).
        var control = (start + target) / 2 + new Vector2(swerve, 0);
        var flight = Runtime.Tweens.Number(this, 0, 1, DurationFly, share =>
            Position = Vector2.Lerp(Vector2.Lerp(start, control, share), Vector2.Lerp(control, target, share), share));
        // Lands after 0.4 seconds, where the callback runs, and is pushed after 0.7, when it has
        // shrunk.
        Runtime.Tweens.Sequence(this)
            .Then(flight.Eased(Ease.Linear))
            .Call(() => FinishCallback?.Invoke())
            .Then(Object.ScaleTo(0, DurationShrink))
            .Unscaled()
            .OnComplete(Push);
    }

    public override void OnPush()
    {
        Runtime.Tweens.StopFor(this);
        // The flight runs under this view and the punch under its object, so both have to be
        // stopped.
        Runtime.Tweens.StopFor(Object);
        FinishCallback = null;
        base.OnPush();
    }

    protected override void OnAttach()
    {
        _image = Object.Add(new Image { Artwork = Icons.Apple }).At(Anchor.TopLeft).Sized(72, 72);
        _image.Pivot = Anchor.Center;
    }
}
