/*
 * Runs a ground drone that walks its patrol set, chases and shoots the player, and may search
 * where it lost him. OnPop has to come before any search, as it gives the drone its points, the
 * territory that limits searches and its place in the shared pack; OnPush takes it off that list.
 * AlertPack goes through the same list to send idle or patrolling drones to a sighting. In each
 * physics step FixedUpdate puts off the next shot while the player is overcome, or else turns a
 * search into a chase on sight.
 */
using Gloamvale.Game.Ai.Perception;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Damage;

namespace Gloamvale.Game.Ai;

/// <summary>The scene's patrol sets. A drone is spawned with the index of its own.</summary>
public sealed record ScorpionDronePatrolPoints(IReadOnlyList<IReadOnlyList<SceneObject>> PatrolPoints);

/// <summary>The drones that are out in a scene.</summary>
public sealed class ScorpionPack
{
    /// <summary>
    /// Each drone adds itself in OnPop and removes itself in OnPush.
    /// </summary>
    public List<ScorpionDrone> ActiveDrones { get; } = [];
}

/// <summary>Guards the ground round its patrol points. It never catches: it stands, shoots, and calls its pack.</summary>
public sealed class ScorpionDrone(SceneObject firePoint) : BaseAI, IFixedUpdate, ITriggerListener
{
    public const string Key = nameof(ScorpionDrone);
    public const string IvoryKey = "ScorpionDroneIvory";

    private const float CloseAwarenessRadius = 4;
    private const float ChaseSpeedMultiplier = 1.75f;
    private const float MaxChaseSpeed = 6;
    private const float TerritoryMargin = 10;
    private const float PackAlertRadius = 25;
    private const float PackAlertMaxHeightDifference = 3;
    private const float BulletSpeed = 20;

    // The middle of a player who crouches.
    private static readonly Vector3 Chest = new(0, 0.9f, 0);

    [Inject] private readonly ScorpionDronePatrolPoints _patrolSets = null!;
    [Inject] private readonly ScorpionPack _pack = null!;
    [Inject] private readonly ViewPool _viewPool = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    private GroundDroneDefenderSettings _settings;
    private (Vector3 Center, float Radius) _territory;
    private double _nextFireTime;

    /// <summary>While it shoots it also calls the neighbour.</summary>
    public bool AngryNeighbour { get; set; }

    public string Projectile { get; init; } = "ScorpionBullet";

    public bool SmartSight => AiSettings.enableSuspicion;

    public bool SmartChase => AiSettings is { enableSearch: true, memoryDuration: > 0 };

    /// <summary>
    /// A setting of 0 or less means half a second, not none.
    /// </summary>
    public float LostSightGraceTime => AiSettings.lostSightGraceTime > 0 ? AiSettings.lostSightGraceTime : 0.5f;

    /// <summary>
    /// A walk of 2 gives 3.5. A walk of 4 would give 7 and is capped at 6, and a walk of 8 stays at
    /// 8, since the cap never falls below the walk.
    /// </summary>
    public float ChaseSpeed => ScorpionTactics.ChaseSpeed(WalkSpeed, ChaseSpeedMultiplier, MaxChaseSpeed);

    public override bool IsDoubtful => State == EnemyState.Patrol && Suspicion.Value > 0;

    // Above its middle, since the tip of the tail may stick through a wall.
    public override Vector3 Eye => Object.Position with { Y = firePoint.Position.Y };

    public override void Patrol() => SetState<GroundDroneDefenderPatrollingState>(EnemyState.Patrol);

    public override void Idle() => SetState<GroundDroneDefenderIdleWaitingState>(EnemyState.Idle);

    public void StartChase()
    {
        SetTarget(PlayerController);
        SetState<GroundDroneDefenderChaseState>(EnemyState.ChasePlayer);
    }

    public void LoseTarget()
    {
        SetTarget(null);
        // Without the settings for a search, or with no remembered place, the drone goes back to
        // its round.
        if (SmartChase && LastKnownPosition() is { } place)
            Search(place);
        else
            Patrol();
    }

    public override void Recover()
    {
        if (IsIgnoringPlayer)
            Idle();
        else
            StartChase();
    }

    /// <summary>
    /// All or nothing, with no partial values. The view angle counts to each side, and within 4 of
    /// the drone the direction doesn't matter.
    /// </summary>
    public float SightVisibility() => CanTrackPlayer()
        && ScorpionTactics.InViewCone(Object.Forward, PlayerPosition - Object.Position, ViewAngle, CloseAwarenessRadius) ? 1 : 0;

    /// <summary>Once engaged, it sees all around.</summary>
    public bool CanTrackPlayer() => DistanceToPlayer <= DistToDetect && HasLineOfSight();

    public bool HasLineOfSight() => Runtime.Physics.MeetsPlayer(Eye, PlayerPosition + Chest, DetectionLayer);

    /// <summary>
    /// The point is at the level of the player's root. Shoot adds the height of the chest, so
    /// callers must not.
    /// </summary>
    public Vector3 AimPoint()
    {
        if (!AiSettings.enablePrediction)
            return PlayerPosition;

        // The lead is the bullet's time of flight: 10 away at speed 20 makes 0.5 seconds, so a
        // player running at 4 is aimed at 2 ahead, or less if predictionMaxDistance is smaller.
        var lead = ScorpionTactics.BulletLeadTime(Vector3.Distance(Eye, PlayerPosition), BulletSpeed);
        var aim = PursuitPredictor.Predict(Eye, PlayerPosition, PlayerVelocity, lead, AiSettings.predictionMaxDistance);
        DebugInfo.PredictedDestination = aim;
        return aim;
    }

    /// <summary>The pack only comes to search: each drone calls others itself when it sees the player.</summary>
    public void AlertPack(Vector3 spottedAt)
    {
        foreach (var drone in _pack.ActiveDrones)
        {
            // Drones that already chase, search or lie stunned are left alone. The height limit is
            // separate from the radius, so one that is near but more than 3 above or below isn't
            // called.
            if (drone is { IsLive: true, IsIgnoringPlayer: false, State: EnemyState.Idle or EnemyState.Patrol } && drone != this
                && DistanceTo(drone.Object.Position) <= PackAlertRadius
                && MathF.Abs(drone.Object.Position.Y - Object.Position.Y) <= PackAlertMaxHeightDifference)
            {
                // The memory is filled before the search begins, so that the search can draw on
                // it. Each drone then limits the place to its own territory.
                drone.Memory.Remember(spottedAt, PlayerVelocity, Clock.Time);
                drone.Search(spottedAt);
            }
        }
    }

    /// <summary>When it is time. A shot that would be blocked is not fired, but takes its time all the same.</summary>
    public void Shoot(Vector3 aim)
    {
        if (Clock.Time <= _nextFireTime)
            return;

        _nextFireTime = Clock.Time + _settings.fireRate;
        if (!HasLineOfSight())
            return;

        SetAnimation(AnimState.Catch);
        // The direction has length 1, which Fire relies on for the bullet's speed. Nobody waits
        // for the task, so a failure can only show up through Log.
        Fire(firePoint.Position, (aim + Chest - firePoint.Position).Normalized()).Forget(Log);
    }

    /// <summary>Traps don't stop it.</summary>
    public override bool CanBeStunned(StunType type, float seconds) => false;

    public override void HandleWorldItemHit(WorldItem item)
    {
        if (ReadyForStun)
            TakeBullet(StunType.Hit);
    }

    /// <summary>
    /// The delay is renewed for as long as the player is overcome and so counts from the last such
    /// step. Max keeps a longer wait that is already running. Only when he is free can sight end a
    /// search.
    /// </summary>
    public void FixedUpdate()
    {
        // In every state, so that a player who thaws or is let go always has that time to get away.
        if (PlayerController.IsOvercome)
            _nextFireTime = Math.Max(_nextFireTime, Clock.Time + _settings.afterFreezeDelay);
        else if (State == EnemyState.Searching && !IsIgnoringPlayer && SightVisibility() > 0)
            StartChase();
    }

    public override void OnPop()
    {
        base.OnPop();
        // The index that the drone was spawned with must exist among the scene's sets.
        SetPatrolPoints(_patrolSets.PatrolPoints[additionalData.index]);
        // The circle reaches 10 beyond the farthest point: two points 20 apart give a radius of 10
        // + 10 = 20 round their middle.
        _territory = ScorpionTactics.Territory([.. PatrolPoints.Select(point => point.Position)], TerritoryMargin);
        _pack.ActiveDrones.Add(this);
        // On the first pop the drone hasn't started yet, and OnStart sends it on patrol. When it
        // comes back from the pool, this does.
        if (HasStarted)
            Patrol();
    }

    public override void OnPush()
    {
        base.OnPush();
        _pack.ActiveDrones.Remove(this);
    }

    void ITriggerListener.OnTriggerEntered(Collider other)
    {
        if (other.Object.Tag == "StopChasing" && !IsKnockedOut)
            Idle();
    }

    protected override void EnterStun(StunType type, float? duration) =>
        SetState<GroundDroneDefenderStunnedState, StunType, float?>(EnemyState.Stunned, type, duration);

    protected override void EnterParalysis(StunType type, float? duration) =>
        SetState<GroundDroneDefenderParalyzedState, StunType, float?>(EnemyState.Paralyzed, type, duration);

    protected override void TakeBullet(StunType type)
    {
        base.TakeBullet(type);
        // A plain hit makes no sound here. Every other kind except ice sounds like a shock.
        if (type != StunType.Hit)
            _audio.PlaySound3DAtTransform(type == StunType.Freeze ? MachineStuns.FreezeSound : MachineStuns.ShockSound, Object);
    }

    // It raises no alarm.
    protected override void CheckNewChase(State newState)
    {
    }

    protected override void InitializeData(in DifficultySettings settings)
    {
        // The base goes first, so that the drone's own view, speeds and stun times replace the
        // general ones.
        base.InitializeData(settings);
        _settings = settings.groundDroneDefenderSettings;
        (ViewAngle, DistToDetect, WalkSpeed, RunSpeed) =
            (_settings.viewAngle, _settings.distToDetect, _settings.walkSpeed, _settings.runSpeed);
        (StunnedTime, ShockedTime, FreezingTime) = (_settings.stunnedTime, _settings.shockedTime, _settings.frozenTime);
        // The setting for the neighbour decides for the drone as well.
        IsIgnoringPlayer = settings.isNeighborIgnorsPlayer;
    }

    protected override void OnWake()
    {
        // Must be found before the next line, which needs its animator.
        CharacterSkin = Object.GetInChildren<CharacterSkin>();
        Object.Require<EnemyVoice>().ListenTo(CharacterSkin!.AnimatorController);
    }

    protected override void OnStart()
    {
        base.OnStart();
        Patrol();
    }

    protected override void OnEnable()
    {
        // Does nothing before the start, when OnStart will choose the state.
        if (HasStarted)
            Idle();
    }

    /// <summary>
    /// With a radius of 20, a place 30 from the centre is drawn in to 20 along the same line. Its
    /// height is kept.
    /// </summary>
    private void Search(Vector3 place) => SetState<ScorpionSearchState, Vector3>(
        EnemyState.Searching, ScorpionTactics.ClampToTerritory(place, _territory.Center, _territory.Radius));

    private async Task Fire(Vector3 from, Vector3 way)
    {
        // The bullet may arrive from the pool later than the shot, but it keeps the position and
        // direction of the moment when it was fired.
        var body = (await _viewPool.PopAsync<View>(Projectile, from, Rotations.Looking(way)))!.Object.Require<Body>();
        // Multiplying by the mass makes a resting body of any weight leave at BulletSpeed, the
        // speed that AimPoint reckons with.
        body.AddImpulse(way * BulletSpeed * body.Mass);
    }
}
