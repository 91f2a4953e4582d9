/*
 * Moves guard ducks away from a blocked passage and shows on a sign which kind of duck was placed.
 * A washstand handler calls SetState: an ordinary duck makes the guards step aside briefly, and a
 * king that completes the set opens the way. The flow can lead to the same Open. What counts as
 * open is the disabled collider, not where the guards stand. The sign listens to the washstands
 * and to its own flow, apart from the guards.
 */
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Flows;

namespace Gloamvale.Game.World.Sewers;

/// <summary>A guard that hops between its post and the side. It is placed at the side.</summary>
/// <param name="post">In the world.</param>
public sealed class SecurityDuck(Vector3 post) : Component
{
    private const float HopSeconds = 0.6f;
    private const float GlimpseSeconds = 1.5f;

    private Vector3 _aside;
    private Routine? _glimpse;

    public bool IsClosed { get; private set; } = true;

    public void Open() => Hop(close: false);

    public void Close() => Hop(close: true);

    public void TempOpen()
    {
        // A guard that is already open gets no glimpse, since the glimpse would end by closing it.
        if (IsClosed)
            _glimpse = Routines.Start(Glimpse());
    }

    /// <summary>
    /// The right side is read first, so _aside keeps the placed position before the guard is moved
    /// to its post.
    /// </summary>
    protected override void OnAttach() => (_aside, Object.Position) = (Object.Position, post);

    private IEnumerator<Wait> Glimpse()
    {
        Open();
        yield return Wait.Seconds(GlimpseSeconds);
        Close();
    }

    private void Hop(bool close)
    {
        // Stopped even if the guard already stands as asked: an Open during a glimpse moves
        // nothing, but must cancel the Close that is still to come.
        _glimpse?.Stop();
        if (close == IsClosed)
            return;

        IsClosed = close;
        var (leaf, end) = (MovingLeaf.On(Object), close ? post : _aside);
        Runtime.Tweens.StopFor(Object);
        leaf.BeginMove();
        // The path goes through a point 0.35 above the middle: from (0, 0, 0) to (2, 0, 0) it
        // passes (1, 0.35, 0). It starts at the current position, so a hop that is cut short turns
        // round without a jump.
        Object.MoveThrough([(Object.Position + end) / 2 + Vector3.UnitY * 0.35f, end], HopSeconds).OnComplete(() => leaf.EndMove());
    }
}

/// <summary>The guards and the wall that they stand for. The state "Open" of its flow opens them for good.</summary>
public sealed class SecurityDucksHandler(InteractableFlow flow, IReadOnlyList<SecurityDuck> ducks, Collider blockCollider)
    : Component, ITriggerListener
{
    public const string OpenState = "Open";

    private const string Idle = "event:/GeneralCity/Sewerage/Duck/DuckIdle";

    [Inject] private readonly IAudioSystem _audio = null!;

    public bool IsOpen => !blockCollider.Enabled;

    public void Open()
    {
        blockCollider.Enabled = false;
        foreach (var duck in ducks)
            duck.Open();
        Quack(Idle);
    }

    public void Close()
    {
        foreach (var duck in ducks)
            duck.Close();
    }

    /// <summary>
    /// Leaves the collider on, so IsOpen stays false and the passage stays blocked while the guards
    /// are aside.
    /// </summary>
    public void TemporaryOpen()
    {
        foreach (var duck in ducks)
            duck.TempOpen();
        Quack(Idle);
    }

    public void SetState(bool isComplete, Duck? duck)
    {
        // A null duck goes this way too. A king that does not complete the set falls through both
        // branches and changes nothing.
        if (duck is not KingDuck)
        {
            TemporaryOpen();
            Quack("event:/GeneralCity/Sewerage/Duck/DuckClose");
        }
        else if (isComplete)
        {
            Open();
            Quack("event:/GeneralCity/Sewerage/Duck/DuckYes");
        }
    }

    public void OnTriggerEntered(Collider other) => Quack(Idle);

    protected override void OnWake() => flow.OnStateChange += StateChanged;

    private void StateChanged()
    {
        // Once the collider is off, no state of the flow can send the guards back.
        if (IsOpen)
            return;

        if (flow.State == OpenState)
            Open();
        else
            Close();
    }

    private void Quack(string sound) => _audio.PlaySound3DAtPosition(sound, Object.Position);
}

/// <summary>Blinks green for a king and red for any other duck. The state "IsGreen" of its flow keeps it green.</summary>
public sealed class CrownSign(WashstandHandler washstands, Drawable sign, InteractableFlow flow) : Component
{
    public const string GreenState = "IsGreen";

    private const float Flash = 0.1f;

    public float BlinkTime { get; init; } = 2;

    public void SetColor(Color color) => sign.Tint = color;

    protected override void OnWake()
    {
        flow.OnStateChange += StateChanged;
        washstands.OnDuckPlaced += DuckPlaced;
    }

    private void StateChanged()
    {
        // A blink still running would paint the sign white again after the colour set here.
        Routines.StopAll();
        SetColor(flow.State == GreenState ? SignalLamp.Green : Color.White);
        if (flow.State != GreenState)
            return;

        flow.OnStateChange -= StateChanged;
        washstands.OnDuckPlaced -= DuckPlaced;
    }

    private void DuckPlaced(Duck duck)
    {
        Routines.StopAll();
        Routines.Start(Blink(duck is KingDuck ? SignalLamp.Green : SignalLamp.Red));
    }

    private IEnumerator<Wait> Blink(Color color)
    {
        // The time is checked only before a full red or green and white pair, so a blink that runs
        // out ends on white. With 2 seconds and 0.2 a pair, that is about ten flashes.
        for (var end = Clock.Time + BlinkTime; Clock.Time < end;)
        {
            SetColor(color);
            yield return Wait.Seconds(Flash);
            SetColor(Color.White);
            yield return Wait.Seconds(Flash);
        }
    }
}
