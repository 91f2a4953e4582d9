using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>
/// The score and the clock. Every point is seen to arrive there in its team's colour, and an apple that was brought home flies in. All of
/// it stays at the upper edge, above the fight.
/// </summary>
public sealed class PvPScoreBoard : Element, IUpdate
{
    /// <summary>Instead of a score, for a siege's guards, who can't score.</summary>
    public static readonly Artwork Shield = Icons.Sign("", "M12 2.8 19.8 5.6 19.4 12.4Q18.4 18.4 12 21.4Q5.6 18.4 4.6 12.4L4.2 5.6Z");

    /// <summary>In which the clock is seen and heard to run out.</summary>
    public const int LastSeconds = 10;

    private const float TimeSize = 40;
    private const float TimeGrowth = 3;

    /// <summary>Without apples beside it, it would read as one number with the scores.</summary>
    private const float TimeGap = 30;

    private const float BeatSeconds = 0.6f;
    private const float BeatGrowth = 0.2f;

    private Label _timer = null!;
    private double _beatAt = double.NegativeInfinity;
    private Side _blue = null!;
    private Side _red = null!;

    /// <summary>The next score that is shown doesn't count as a new point.</summary>
    public void Forget()
    {
        _blue.Forget();
        _red.Forget();
    }

    public void Show(PvPMatch match, PvPBase own, string time)
    {
        var isEnding = match is { IsRunning: true, SecondsLeft: <= LastSeconds };
        (_timer.Text, _timer.Color) = (time, isEnding ? SkinColors.Amber : SkinColors.Cream);
        _timer.FontSize = isEnding ? TimeSize + TimeGrowth * (LastSeconds - match.SecondsLeft) : TimeSize;
        _beatAt = isEnding ? Clock.UnscaledTime : double.NegativeInfinity;
        _blue.Show(match, own);
        _red.Show(match, own);
    }

    public void Update()
    {
        _blue.Animate(this);
        _red.Animate(this);
        var left = Math.Max(0, 1 - (float)(Clock.UnscaledTime - _beatAt) / BeatSeconds);
        _timer.Object.LocalScale = new Vector3(1 + BeatGrowth * left * left);
    }

    protected override void OnAttach()
    {
        this.Filling();
        var (blueRays, redRays) = (AddRays(PvPBase.B), AddRays(PvPBase.A));

        var plate = this.AddHudPlate("Board").At(Anchor.Top, 0, HudLayout.Margin);
        _blue = new Side(this, plate, PvPBase.B, blueRays);
        _timer = plate.AddRow().Padded(new Insets(TimeGap, 0))
            .AddStyled("Time", null, SkinText.Outlined, TimeSize, SkinColors.Cream).With(time => time.Wraps = false);
        _red = new Side(this, plate, PvPBase.A, redRays);
    }

    private Image AddRays(PvPBase team) => this.AddImage("Rays", SkinArt.Rays, NetPlayerNameTag.ColorFor(team)).Hidden();

    private sealed class Side
    {
        private const float AppleSize = 34;
        private const int MostApples = 10;
        private const float FlySeconds = 0.5f;
        private const float GlowSeconds = 1.6f;
        private const float RaysSize = 640;
        private const float TurnPerSecond = 40;
        private const float Way = 430;
        private const float FirstSize = 150;
        private const float LastSize = 60;
        private const float Growth = 0.7f;

        private static readonly Color Missing = SkinColors.Lilac with { A = 0.35f };

        private readonly PvPBase _team;
        private readonly Label _mark;
        private readonly Label _number;
        private readonly Image _shield;
        private readonly Element _row;
        private readonly List<Image> _apples = [];
        private readonly Image _rays;
        private readonly Image _flying;
        private int? _score;
        private int _goal;
        private bool _isCounted;
        private bool _isApple;
        private double _scoredAt = double.NegativeInfinity;

        public Side(Element board, Element plate, PvPBase team, Image rays)
        {
            (_team, _rays) = (team, rays);

            // From the edge to the clock, on either side of it.
            if (team == PvPBase.B)
            {
                _mark = plate.AddOwnTeamMark();
                (_number, _shield) = AddNumber();
                _row = plate.AddRow(2);
            }
            else
            {
                _row = plate.AddRow(2);
                (_number, _shield) = AddNumber();
                _mark = plate.AddOwnTeamMark();
            }
            _flying = board.AddIcon(Icons.Apple).Named("Flying").Hidden();

            (Label, Image) AddNumber() => (
                plate.AddStyled("Score", null, SkinText.Outlined, 52, NetPlayerNameTag.LettersOf(team))
                    .With(number => number.Wraps = false),
                plate.AddIcon(Shield, 46, NetPlayerNameTag.LettersOf(team)).Named("Guards"));
        }

        private bool IsUnderWay => _isApple && _row.Runtime.Clock.UnscaledTime - _scoredAt < FlySeconds;

        public void Forget() => (_score, _scoredAt) = (null, double.NegativeInfinity);

        public void Show(PvPMatch match, PvPBase own)
        {
            var score = match.Score(_team);
            if (score > _score)
                (_scoredAt, _isApple) = (_row.Runtime.Clock.UnscaledTime, match.ModeRules.HasConsoles);
            _score = score;
            _mark.Shown = own == _team;

            // A siege's guards can't score, and a 0 would look like a defeat.
            _shield.Shown = match.ModeRules.OnlyRedConsole && _team == PvPBase.A;
            _number.Shown = !_shield.Shown;
            _goal = match.Goal(_team);
            var apples = match.ModeRules.HasConsoles && _goal <= MostApples ? _goal : 0;
            while (_apples.Count < apples)
                _apples.Add(_row.AddIcon(Icons.Apple, AppleSize));
            foreach (var (place, apple) in _apples.Index())
                apple.Shown = place < apples;
            _row.Shown = apples > 0;
            _isCounted = false;
            if (!IsUnderWay)
                Count();
        }

        public void Animate(Element board)
        {
            var seconds = (float)(_row.Runtime.Clock.UnscaledTime - _scoredAt);
            var glow = _isApple ? seconds - FlySeconds : seconds;
            var left = glow is >= 0 and < GlowSeconds ? 1 - glow / GlowSeconds : 0;
            (_flying.Shown, _rays.Shown) = (IsUnderWay, left > 0);
            if (_flying.Shown)
                Fly(board, seconds / FlySeconds);
            else if (!_isCounted)
                Count();
            _number.Object.LocalScale = new Vector3(1 + Growth * left * left);
            if (!_rays.Shown)
                return;

            var middle = MiddleOn(board) - new Vector2(RaysSize / 2);
            _rays.Sized(RaysSize, RaysSize).At(Anchor.TopLeft, middle.X, middle.Y).Turned(TurnPerSecond * glow).Opacity = left;
        }

        private Vector2 MiddleOn(Element board) => board.FromScreen(_number.ScreenRect.Center);

        /// <summary>It flies in from the side of the team that has scored.</summary>
        private void Fly(Element board, float share)
        {
            var size = float.Lerp(FirstSize, LastSize, Ease.InQuad(share));
            var away = (_team == PvPBase.B ? -Way : Way) * (1 - Ease.InQuad(share));
            var place = MiddleOn(board) + new Vector2(away - size / 2, (FirstSize - LastSize) / 2 * (1 - share) - size / 2);
            _flying.Sized(size, size).At(Anchor.TopLeft, place.X, place.Y);
        }

        private void Count()
        {
            _isCounted = true;
            _number.Text = _goal == 0 || _row.Shown ? $"{_score}" : $"{_score}/{_goal}";
            for (var place = 0; place < _apples.Count; place++)
                (_apples[place].Artwork, _apples[place].Color) = place < _score ? (Icons.Apple, Color.White) : (Icons.WhiteApple, Missing);
        }
    }
}
