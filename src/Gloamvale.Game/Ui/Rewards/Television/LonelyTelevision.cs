/*
 * Puts a television together from separate images and moves them by hand on every update. Setting
 * Mood swaps the mouth at once, while Update eases _mood after it and blends two rows of Moods
 * into the pose. CoughUp runs on tweens beside this: it punches the scale of the body, whereas
 * Update writes only its position and turn, so the two don't fight. OnAttach must have run first,
 * as the Mood setter already writes to the mouth.
 */
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.Television;

/// <summary>
/// The set on its four thin legs. It follows the pointer with its eyes, and the more clips it has shown, the less it can stand still.
/// </summary>
public sealed class LonelyTelevision : Element, IUpdate
{
    /// <summary>Where the middle of its tube is, from its own middle.</summary>
    public static readonly Vector2 Tube = new(-49, 0);

    private const float LookReach = 16;
    private const float FlightSeconds = 0.6f;

    // For each mood: how far it slumps or stretches, sways, hops, and holds up its ears.
    private static readonly (float Lean, float Sway, float Hop, float Ears)[] Moods =
        [(5, 0.6f, 0, 78), (2, 1, 0, 52), (-3, 1.6f, 4, 40), (0, 2.4f, 8, 30), (0, 5, 10, 24), (0, 8, 34, 18)];

    private readonly Image[] _legs = new Image[4];
    private readonly Image[] _ears = new Image[2];
    private readonly Image[] _eyes = new Image[2];
    private readonly Image[] _pupils = new Image[2];
    private Element _body = null!;
    private Image _mouth = null!;
    private Image _gift = null!;
    private float _mood;
    private float _time;

    /// <summary>0 sulks, 5 dances.</summary>
    public int Mood
    {
        get;
        set
        {
            // Six watched clips give mood 5, the last row. TelevisionArt.Mouths needs a mouth for
            // every row here.
            field = Math.Clamp(value, 0, Moods.Length - 1);
            _mouth.Artwork = TelevisionArt.Mouths[field];
        }
    }

    /// <summary>Jumps for joy, and coughs the reward up.</summary>
    public async Task CoughUp(Artwork reward)
    {
        // An unfinished punch is brought to its end, or the next would start from a squashed body.
        // The gift can simply stop, as its state is set anew below.
        Runtime.Tweens.StopFor(_body.Object, complete: true);
        Runtime.Tweens.StopFor(_gift.Object);
        _ = _body.Object.PunchScale(new Vector3(-0.12f, 0.18f, 0), 0.8f).Unscaled();
        (_gift.Artwork, _gift.Shown, _gift.Position) = (reward, true, Tube + new Vector2(0, 74));
        _gift.Object.LocalScale = new Vector3(0.1f);
        // The gift grows from a tenth to full size while it rises from the mouth, 74 below the
        // middle of the tube, to 60 above it.
        await Runtime.Tweens.Sequence(_gift.Object)
            .Then(_gift.Object.ScaleTo(1, FlightSeconds).Eased(Ease.OutBack))
            .With(_gift.Object.MoveLocalTo(new Vector3(Tube + new Vector2(0, -60), 0), FlightSeconds).Eased(Ease.OutBack))
            .Unscaled();
        _gift.Shown = false;
    }

    public void Update()
    {
        // The exponential makes the easing independent of the frame rate: about 95% of the gap is
        // closed after one second, in however many steps.
        var delta = Clock.UnscaledDelta;
        (_time, _mood) = (_time + delta, float.Lerp(_mood, Mood, 1 - MathF.Exp(-3 * delta)));
        // Mood 2.25 blends rows 2 and 3 by a quarter, so the hop is 5, between 4 and 8. At 5 there
        // is no next row, and Min keeps to the last.
        var (calm, lively, share) = (Moods[(int)_mood], Moods[Math.Min((int)_mood + 1, Moods.Length - 1)], _mood % 1);
        var (lean, sway) = (float.Lerp(calm.Lean, lively.Lean, share), float.Lerp(calm.Sway, lively.Sway, share));
        var (hop, ears) = (float.Lerp(calm.Hop, lively.Hop, share), float.Lerp(calm.Ears, lively.Ears, share));

        var beat = _time * (2 + _mood * 0.9f);
        var height = hop * Math.Abs(MathF.Sin(beat));
        var tilt = lean + sway * MathF.Sin(beat);
        // Y grows downwards, so the height is subtracted. A sulking set sits 10 lower, a dancing
        // one 0.
        _body.Position = new Vector2(0, -height + 10 - _mood * 2);
        _body.Turned(tilt);
        for (var i = 0; i < _ears.Length; i++)
            _ears[i].Turned((i == 0 ? -1 : 1) * (ears + sway * MathF.Sin(beat * 2 + i)));
        // At rest the legs splay by 10.5, 3.5, -3.5 and -10.5 degrees; the hop adds the kicking.
        for (var i = 0; i < _legs.Length; i++)
            _legs[i].Turned((i - 1.5f) * -7 + hop * 0.8f * MathF.Sin(beat * 2 + i * 2));
        Look();
    }

    protected override void OnAttach()
    {
        _body = this.Add("Body").At(Anchor.Center).Sized(620, 400);
        for (var i = 0; i < _legs.Length; i++)
        {
            // The pivot is at the top, so that a leg swings from the cabinet and not about its own
            // middle.
            _legs[i] = _body.AddImage("Leg", TelevisionArt.Leg).At(Anchor.Bottom).Sized(30, 190);
            (_legs[i].Pivot, _legs[i].Position) = (Anchor.Top, new Vector2((i - 1.5f) * 145, -14));
        }
        for (var i = 0; i < _ears.Length; i++)
        {
            _ears[i] = _body.AddImage("Ear", TelevisionArt.Ear).At(Anchor.Top).Sized(24, 170);
            (_ears[i].Pivot, _ears[i].Position) = (Anchor.Bottom, new Vector2(i == 0 ? -22 : 22, 12));
        }

        _body.AddImage("Cabinet", TelevisionArt.Cabinet).Filling();
        for (var i = 0; i < _eyes.Length; i++)
        {
            _eyes[i] = _body.AddImage("Eye", TelevisionArt.Eye).At(Anchor.Center, Tube.X + (i == 0 ? -72 : 72), -44).Sized(84, 96);
            _pupils[i] = _eyes[i].AddImage("Pupil", TelevisionArt.Pupil).At(Anchor.Center).Sized(34, 40);
        }
        _mouth = _body.AddImage("Mouth", TelevisionArt.Mouths[0]).At(Anchor.Center, Tube.X, 74).Sized(180, 100);
        _gift = this.AddIcon(Icons.Gift, 260).At(Anchor.Center).Hidden();
    }

    // The eyes follow the pointer. A sulking set mostly looks down.
    private void Look()
    {
        var towards = FromScreen(Runtime.Input.PointerPosition) - Size / 2;
        // In every six seconds a sulking set looks down for 4.5 and at the pointer for 1.5.
        var isShy = Mood == 0 && _time % 6 < 4.5f;
        // The gaze is cut to LookReach, which keeps the pupil near the middle of the eye: (300,
        // 400) is 500 long and becomes (9.6, 12.8). Shorter offsets stay as they are, and Max also
        // avoids a division by zero.
        var gaze = isShy ? new Vector2(-6, LookReach) : towards / Math.Max(1, towards.Length() / LookReach);
        var isBlinking = _time % 3.7f < 0.13f;
        for (var i = 0; i < _eyes.Length; i++)
        {
            // Min stops a long frame from carrying the pupil past its goal.
            _pupils[i].Position = Vector2.Lerp(_pupils[i].Position, gaze, Math.Min(1, Clock.UnscaledDelta * 8));
            _eyes[i].Object.LocalScale = new Vector3(1, isBlinking ? 0.12f : Mood == 0 ? 0.74f : 1, 1);
        }
    }
}
