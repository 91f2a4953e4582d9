using Gloamvale.Game.Contracts;
using Gloamvale.Game.Rewards.Wheel;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.Wheel;

/// <summary>
/// The wheel itself. Its plates always hang upright and swing; the duck nods at each one that passes, and quacks at the last.
/// </summary>
public sealed class FortuneWheel : Element, IUpdate
{
    public const float PartDegrees = 45;

    private const float SpinTime = 0.7f;
    private const float Reach = 300;
    private const float MostSwing = 14;
    private const float HeadHeight = -34;
    private const float NodDepth = 26;
    private const float SecondsBetweenClacks = 0.05f;

    private readonly List<WheelPlate> _plates = [];
    private Image _valve = null!;
    private Image _duck = null!;
    private Image _head = null!;
    private float _angle;
    private float _from;
    private float _way;
    private float _seconds;
    private float _time;
    private float _swing;
    private float _nod;
    private float _silence;
    private float _sway;

    /// <summary>A plate has passed the duck.</summary>
    public event Action? Passed;

    public bool IsSpinning { get; private set; }

    /// <summary>Fewest and most whole turns of a spin.</summary>
    public (int Fewest, int Most) SpinsCount { get; set; } = (5, 6);

    public void ShowSectors(IReadOnlyList<FortuneSector> sectors, StoreSpriteHolder sprites, CancellationToken token)
    {
        foreach (var (plate, sector) in _plates.Zip(sectors))
            plate.Show(sector.BundleData, sprites, token);
    }

    /// <summary>Turns the sector to the top at once.</summary>
    public void SetWheelPos(int sector)
    {
        (IsSpinning, _swing, _nod) = (false, 0, 0);
        TurnTo(sector * PartDegrees);
    }

    /// <summary>Lets the wheel run until the sector is at the top.</summary>
    public void SpinWheel(int sector)
    {
        var turns = Runtime.Random.Next(SpinsCount.Fewest, SpinsCount.Most + 1);
        (_from, _way) = (_angle, sector * PartDegrees + turns * 360 - _angle);
        (_time, _seconds, IsSpinning) = (0, turns * SpinTime, true);
    }

    /// <summary>Has the wheel arrive at once.</summary>
    public void Skip() => _time = _seconds;

    /// <summary>The plate at the top is the one that has won.</summary>
    public void Celebrate(int sector)
    {
        _plates[sector].Object.PunchScale(new Vector3(0.35f), 0.6f).Unscaled();
        _duck.Object.PunchScale(new Vector3(0.2f, 0.3f, 0), 0.6f).Unscaled();
    }

    /// <summary>Other plates have been hung up.</summary>
    public void Rattle() => _swing = MostSwing;

    public void Update()
    {
        var delta = Clock.UnscaledDelta;
        (_nod, _swing, _silence) = (_nod * MathF.Exp(-9 * delta), _swing * MathF.Exp(-3 * delta), _silence - delta);
        if (IsSpinning)
            Run(delta);

        // So that a wheel at rest isn't painted again and again.
        _nod = Math.Abs(_nod) < 0.1f ? 0 : _nod;
        _swing = Math.Abs(_swing) < 0.1f ? 0 : _swing;
        _sway += delta;

        _head.Position = new Vector2(0, HeadHeight + _nod);
        foreach (var plate in _plates)
            plate.Turned(_swing * MathF.Sin(_sway * 11));
    }

    protected override void OnAttach()
    {
        _valve = this.AddImage("Valve", WheelArt.Valve).At(Anchor.Center).Sized(700, 700);
        this.AddImage("Hub", WheelArt.Hub).At(Anchor.Center).Sized(150, 150);
        for (var i = 0; i < WheelOfFortuneModel.CountFortuneSector; i++)
            _plates.Add(this.Add<WheelPlate>("FortuneSectorView").At(Anchor.Center));

        // It sits on the rim of the plate below it.
        _duck = this.AddImage("Duck", WheelArt.Duck).At(Anchor.Center, 0, -Reach - 150).Sized(150, 150);
        _head = _duck.AddImage("Head", WheelArt.DuckHead).At(Anchor.Center, 0, HeadHeight).Sized(158, 158);
        TurnTo(0);
    }

    private void Run(float delta)
    {
        _time = Math.Min(_seconds, _time + delta);
        var before = _angle;
        TurnTo(_from + _way * (1 - MathF.Pow(1 - _time / _seconds, 4)));
        _swing = Math.Min(MostSwing, Math.Max(_swing, (_angle - before) * 1.5f));

        // Its edge passes the beak half a plate before its middle does.
        if (MathF.Floor(_angle / PartDegrees + 0.5f) > MathF.Floor(before / PartDegrees + 0.5f))
        {
            _nod = NodDepth;
            if (_silence <= 0)
            {
                _silence = SecondsBetweenClacks;
                Log.Raise(Passed);
            }
        }
        if (_time < _seconds)
            return;

        IsSpinning = false;
        TurnTo(MathF.Round(_angle) % 360);
    }

    private void TurnTo(float angle)
    {
        _angle = angle;
        _valve.Turned(angle);
        for (var i = 0; i < _plates.Count; i++)
        {
            var turns = (angle - i * PartDegrees) / 180;
            _plates[i].Position = Reach * new Vector2(float.SinPi(turns), -float.CosPi(turns));
        }
    }
}

/// <summary>One of the tin plates.</summary>
public sealed class WheelPlate : Image
{
    private Image _icon = null!;
    private Label _count = null!;

    public static string PictureOf(ItemType type) => type == ItemType.SkinBox ? "NeighborSkinBox" : type.ToString();

    public void Show(BundleData bundle, StoreSpriteHolder sprites, CancellationToken token)
    {
        _count.Text = $"X{bundle.Count}";
        if (bundle.IsApples || bundle.IsSpins)
            (_icon.Artwork, _icon.Opacity) = (bundle.IsApples ? Icons.Apple : WheelArt.Valve, 1);
        else
            sprites.Show(_icon, PictureOf(bundle.Reward), token);
    }

    protected override void OnAttach()
    {
        (Artwork, Width, Height) = (WheelArt.Plate, 176, 186);
        _icon = this.AddIcon(Icons.Apple, 112).At(Anchor.Top, 0, 16);
        _count = this.AddHudText().At(Anchor.Bottom, 0, -8).With(label => (label.FontSize, label.Wraps) = (42, false));
    }
}
