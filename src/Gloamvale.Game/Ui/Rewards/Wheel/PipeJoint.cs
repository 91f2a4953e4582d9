namespace Gloamvale.Game.Ui.Rewards.Wheel;

/// <summary>The leak beside the wheel: it drips into a bucket while the wheel rests, and steams when the wheel is ready.</summary>
public sealed class PipeJoint : Element, IUpdate
{
    private const float DripSeconds = 1.7f;
    private const float FallSeconds = 0.55f;
    private const float PuffSeconds = 2.2f;
    private const float PuffHeight = 330;

    private readonly Image[] _puffs = new Image[4];
    private Image _drop = null!;
    private Image _bucket = null!;
    private float _time;

    public bool IsReady { get; set; }

    /// <summary>The bucket stands on the lower edge of the window, however high that is.</summary>
    private float FallHeight => Parent!.Size.Y - Position.Y - 170;

    public void Update()
    {
        _time += Clock.UnscaledDelta;
        var drip = _time % DripSeconds - (DripSeconds - FallSeconds);
        var fallen = drip / FallSeconds;
        _drop.Shown = !IsReady;
        _drop.Position = new Vector2(0, 50 + FallHeight * Math.Max(0, fallen * fallen * Math.Sign(fallen)));
        _drop.Object.LocalScale = new Vector3(Math.Min(1, _time % DripSeconds / (DripSeconds - FallSeconds)));

        // The splash of the last drop.
        var since = _time % DripSeconds;
        _bucket.Position = new Vector2(0, 50 + FallHeight + 40);
        _bucket.Turned(!IsReady && since < 0.3f ? 4 * (1 - since / 0.3f) * MathF.Sin(since * 40) : 0);
        for (var i = 0; i < _puffs.Length; i++)
            Drift(_puffs[i], (_time / PuffSeconds + (float)i / _puffs.Length) % 1, i);
    }

    protected override void OnAttach()
    {
        _drop = this.AddImage("Drop", WheelArt.Drop).At(Anchor.Center).Sized(34, 34);
        _bucket = this.AddImage("Bucket", WheelArt.Bucket).At(Anchor.Center).Sized(190, 190);
        for (var i = 0; i < _puffs.Length; i++)
            _puffs[i] = this.AddImage("Puff", WheelArt.Puff).At(Anchor.Center).Sized(160, 160);
    }

    private void Drift(Image puff, float age, int index)
    {
        puff.Shown = IsReady;
        puff.Position = new Vector2(26 * MathF.Sin(age * 5 + index * 2), -50 - PuffHeight * age);
        (puff.Opacity, puff.Object.LocalScale) = (Math.Min(age * 5, 1) * (1 - age), new Vector3(0.5f + age));
    }
}
