/*
 * Drives a creature that walks between patrol points and chases the player. Update decides in each
 * frame whether it is chasing, and the behaviour tree built in OnAttach acts on that flag and on
 * IsStunned. Subclasses supply speeds and sounds, judge in IsAfterPlayer whether to hunt, and say
 * in CatchPlayer what a catch does. OnPop readies the unit for a new life, and SetChasing keeps
 * the chase music in step.
 */
using Gloamvale.Engine.Behaviour;
using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Minigames.PatrollingUnits;

public struct PatrolData
{
    /// <summary>
    /// When null or empty, the creature takes its own position as the next point and so stays where
    /// it is.
    /// </summary>
    public Vector3[]? patrolPoints;
}

/// <summary>A creature of the turret games that is loose in the level: it walks its round, and runs to catch the player.</summary>
public abstract class RoamingUnitView(Puppet puppet) : View<PatrolData>, IUpdate
{
    private const float Height = 1.7f;
    /// <summary>
    /// The chase stops 0.3 short of this, at 1.0, which leaves some room for the player to move
    /// before the strike is checked.
    /// </summary>
    private const float Reach = 1.3f;
    private const float RestAtPoint = 1.5f;

    /// <summary>After a catch or a talk, the player has so many seconds to get away.</summary>
    private const float HeadStart = 4;

    /// <summary>
    /// In any one of these states the player can't be chased or struck.
    /// </summary>
    private const PlayerState OutOfPlay = PlayerState.IsPlayerInSafeZone | PlayerState.IsCaught | PlayerState.IsControlDisabled;

    [Inject] private readonly PlayerStateHolder _playerState = null!;
    [Inject] private readonly ChaseSoundController _chaseMusic = null!;
    [Inject] private readonly IAudioSystem _audio = null!;

    /// <summary>
    /// Made once and then moved, because MoveToTask follows an object and not a position.
    /// </summary>
    private SceneObject? _waypoint;
    private int _nextPoint;
    private double _calmUntil;
    private bool _ignoresPlayer;

    public bool IsChasing { get; private set; }

    public bool IsStunned { get; protected set; }

    [Inject]
    protected PlayerControllerNew Player { get; private set; } = null!;

    [Inject]
    protected IWindowHandler Windows { get; private set; } = null!;

    [Inject]
    protected DifficultyDataHolder Difficulty { get; private set; } = null!;

    protected Puppet Puppet => puppet;

    protected NavAgent NavAgent { get; private set; } = null!;

    protected Body Body { get; private set; } = null!;

    protected Vector3 WayToPlayer => Player.Object.Position - Object.Position;

    protected abstract float WalkSpeed { get; }

    protected abstract float RunSpeed { get; }

    protected abstract string SoundStep { get; }

    protected abstract string SoundAttack { get; }

    protected virtual string? SoundStun => null;

    protected virtual string? SoundIdle => null;

    private RepeatedSounds Sounds => field ??= new(_audio, Object);

    public void Update()
    {
        // Renewed in each frame while the state lasts, so the head start counts from its end: a
        // player who leaves the safe zone at 30 can be chased from 34.
        if (_playerState.HasAnyState(OutOfPlay))
            _calmUntil = Clock.Time + HeadStart;
        // IsAfterPlayer stands last because it may do costly or stateful work, such as noting a
        // sighting. It isn't asked while the unit is stunned, calm or told to ignore the player.
        SetChasing(!_ignoresPlayer && !IsStunned && Clock.Time >= _calmUntil && !Player.IsGone && IsAfterPlayer());
        puppet.SetSpeed(IsStunned ? 0 : NavAgent.Velocity.Length());
    }

    public override void OnPop()
    {
        puppet.Reset();
        (_nextPoint, _ignoresPlayer) = (0, Difficulty.GetCurrentDifficultySettings.isNeighborIgnorsPlayer);
        base.OnPop();
        // The agent has to begin at the place where the object was put, not where it last walked.
        NavAgent.Warp(Object.Position);
    }

    protected override void OnAttach()
    {
        // A cue without a sound gives null, which Sound passes over in silence.
        puppet.Cue += cue => Sound(cue switch
        {
            Puppet.StepCue => SoundStep,
            Puppet.StunCue => SoundStun,
            Puppet.IdleCue => SoundIdle,
            _ => null,
        });
        Object.Layer = Layers.Enemy;
        Object.Add(new CapsuleCollider { Radius = 0.4f, Height = Height, Center = Vector3.UnitY * Height / 2 });
        Body = Object.Add(new Body { IsKinematic = true, Mass = 40, Frozen = FrozenAxes.Rotation });
        NavAgent = Object.Add(new NavAgent { Acceleration = 6 });
        // The selector's order is the priority: sitting out a stun, then chasing, then the patrol.
        // The first two branches repeat for as long as their flag holds; the patrol rests, picks a
        // point and walks there.
        Object.Add(new GraphOwner(new BehaviourTree(GetType().Name, _ => new RepeatTask(new SelectorTask(
            new WhileTask(new(() => IsStunned), new RepeatTask(new WaitTask(1))),
            new WhileTask(new(() => IsChasing), new RepeatTask(new SequenceTask(
                new MoveToTask { Target = new(() => Player.Object), Speed = new(() => RunSpeed), KeepDistance = Reach - 0.3f },
                new DoTask(AttackPlayer)))),
            new SequenceTask(
                new WaitTask(RestAtPoint),
                new DoTask(ChooseNextPoint),
                new MoveToTask { Target = new(() => _waypoint!), Speed = new(() => WalkSpeed), KeepDistance = 0.4f }))))));
    }

    /// <summary>
    /// A unit switched off in mid-chase must still report the end, or the chase music would keep
    /// counting it.
    /// </summary>
    protected override void OnDisable() => SetChasing(false);

    protected abstract bool IsAfterPlayer();

    protected abstract void CatchPlayer();

    /// <summary>
    /// The line runs from 1.3 above this unit's origin to 0.8 above the player's. Callers choose
    /// the mask: Opaque for seeing, Solid for striking.
    /// </summary>
    protected bool HasLineOfSight(LayerMask through) =>
        Runtime.Physics.MeetsPlayer(Object.Position + Vector3.UnitY * 1.3f, Player.Object.Position + Vector3.UnitY * 0.8f, through);

    protected void OfferReborn(RebornOpenData data) => Windows.OpenWindow(WindowType.PopupReborn, data);

    protected void Say(string term, params object?[] arguments) =>
        Windows.OpenWindow(WindowType.PopupText, Runtime.Texts.Format(term, arguments));

    protected void Sound(string? sound)
    {
        if (sound is not null)
            Sounds.Play(sound);
    }

    private void SetChasing(bool isChasing)
    {
        // Update calls this in each frame, and only a change may reach the music, so that starts
        // and stops come in pairs.
        if (IsChasing == isChasing)
            return;

        IsChasing = isChasing;
        if (isChasing)
            _chaseMusic.StartChase(this);
        else
            _chaseMusic.StopChase(this);
    }

    private void ChooseNextPoint()
    {
        _waypoint ??= Runtime.CreateObject($"{Object.Name}Waypoint");
        // The index grows without end and the remainder wraps it: three points give 0, 1, 2, 0.
        // OnPop sets it back to the first.
        _waypoint.Position = additionalData.patrolPoints is [_, ..] points ? points[_nextPoint++ % points.Length] : Object.Position;
    }

    // Its way also ends below a player who has climbed out of reach.
    private void AttackPlayer()
    {
        // The state is checked here as well, because it may have changed since Update last set
        // IsChasing, and a player already caught must not be caught again.
        if (WayToPlayer.Length() > Reach || _playerState.HasAnyState(OutOfPlay) || !HasLineOfSight(Sightlines.Solid))
            return;

        puppet.Play(Puppet.Strike);
        Sound(SoundAttack);
        CatchPlayer();
    }
}
