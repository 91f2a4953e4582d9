using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Movement;
using Gloamvale.Game.Skins;
using Gloamvale.Game.World.Doors;

namespace Gloamvale.Game.Ai;

/// <summary>What the neighbour and the policeman share: they wear costumes, open doors, and catch the player with their hands.</summary>
public abstract class Man(NpcType npcType) : BaseAI, IFixedUpdate, ITriggerListener, IInteractingEntity, IProvokable
{
    public const float Height = 2;

    // Doors begin to open for enemies at 1.55 m. A running man notices them before that, and stops just within it.
    private const float DoorDistance = 1.8f;
    private const float StepIn = 0.1f;
    private const float LongestWaitAtDoor = 1.5f;
    private const float StepBackSpeed = 3;
    private const float Shoulders = 0.4f;

    [Inject] private readonly SkinsController _skinsController = null!;
    [Inject] private readonly SkinsPool _skinsPool = null!;
    private Action? _heldBack;
    private Skin? _lastEquipmentSkin;
    private float _waitedAtDoor;

    /// <summary>Tuning and costume are there. Changes of state that are asked for earlier wait for this.</summary>
    public bool IsInitialized { get; private set; }

    [Inject]
    public Territory Territory { get; set; } = null!;

    public float DistToCatch { get; init; } = 1.4f;

    /// <summary>Where a search goes on after it was interrupted.</summary>
    public Vector3 SearchCenter { get; set; }

    public Body Rigidbody => field ??= Object.Require<Body>();

    public EnemyVoice Voice => field ??= Object.Require<EnemyVoice>();

    /// <summary>The mouth, which looks along its z.</summary>
    public SceneObject RootSpewEffect { get => field.OrNull() ?? Object; private set; }

    public float LostSightGraceTime => AiSettings.lostSightGraceTime > 0 ? AiSettings.lostSightGraceTime : 0.2f;

    /// <summary>A costume made of blocks has only the plain stun.</summary>
    public abstract bool HasPlainStuns { get; }

    protected override bool CrossesLinks => true;

    public Component GetInfo() => this;

    public abstract bool CanChase();

    public abstract void Chase();

    public void Provoke()
    {
        if (CanChase())
            Chase();
    }

    public abstract void CatchPlayer();

    public abstract void Search(Vector3 center);

    public abstract void ReturnToPreviousState();

    public override void SetActiveAi(bool isActive)
    {
        base.SetActiveAi(isActive);
        if (isActive)
            Idle();
    }

    /// <summary>Steps back from the player, as far as one frame allows, until they are so far apart.</summary>
    public void StepBack(float distance)
    {
        var (place, apart) = (Object.Position, (Object.Position - PlayerPosition).Flat());
        var missing = MathF.Min(distance - apart.Length(), StepBackSpeed * Clock.Delta);
        var away = apart.Length() > 0.1f ? apart.Normalized() : -Object.Forward;

        // The nearest floor may be that behind a shut door.
        if (missing <= 0 || Runtime.Physics.Raycast(new Ray(Eye, away), missing + Shoulders, Sightlines.Barriers, out _))
            return;
        if (Runtime.Navigation.Nearest(place + away * missing, within: 0.5f) is { } floor)
            NavAgent.Warp(floor.Position);
    }

    /// <summary>If his state allows it, the man goes on from there with what he was doing.</summary>
    public void Teleport(Vector3 position, Quaternion rotation)
    {
        if (!YieldsTo(Cause.Teleport))
            return;

        SetPositionAndRotation(position, rotation);
        Grab();
        ReturnToPreviousState();
    }

    /// <summary>Whether a ray from one of the man's points to one of the player's lies in his view, and is free.</summary>
    public bool Sees(Vector3 from, Vector3 to) =>
        Rotations.Between(to - from, Object.Forward) < ViewAngle && Runtime.Physics.MeetsPlayer(from, to, DetectionLayer);

    /// <summary>The player is that near, with nothing between them. It takes no look.</summary>
    public bool IsPlayerWithin(float distance) => DistanceToPlayer <= distance && Runtime.Physics.MeetsPlayer(
        Object.Position + Vector3.UnitY * Height / 2, PlayerPosition + Vector3.UnitY * 0.7f, Sightlines.Solid);

    public async Task SetSkin(Skin skin)
    {
        _lastEquipmentSkin = skin;
        var model = await _skinsPool.Pop(skin, Token);

        // A later choice may have overtaken this one.
        if (skin != _lastEquipmentSkin && CharacterSkin is not null)
            _skinsPool.Push(model);
        else
            Wear(model);
    }

    public override float GetStunSeconds(StunType type, float? asked) =>
        HasPlainStuns ? asked ?? GetDefaultParalyzedTime(type) : base.GetStunSeconds(type, asked);

    public override void HandleWorldItemHit(WorldItem item)
    {
        if (!ReadyForStun)
            return;

        // The guard begins with every hit, but a new stun would end a longer one too early, and so isn't begun.
        StartReStunGuard();
        if (State != EnemyState.Paralyzed && CanBeParalyzedFromSource(StunType.Hit, 0))
            EnterStun(StunType.Hit, null);
    }

    public override void Update()
    {
        base.Update();
        WaitForDoor();
    }

    public void FixedUpdate()
    {
        if (!IsInitialized || IsAiDisabled)
            return;

        if (NavAgent.Crossing is { } crossing && YieldsTo(Cause.Reflex))
            Jump(crossing);
        Think();
    }

    void ITriggerListener.OnTriggerEntered(Collider other)
    {
        if (other.Object.Tag == "StopChasing")
            OnSafeZoneEntered();
    }

    protected bool YieldsTo(Cause cause) => StateType.YieldsTo(cause);

    protected abstract void Think();

    protected abstract void Jump(LinkCrossing crossing);

    protected abstract void Grab();

    protected abstract void OnSafeZoneEntered();

    protected override void Request<TState>(EnemyState flagState, object? value1, object? value2)
    {
        if (IsInitialized)
            base.Request<TState>(flagState, value1, value2);
        else
            _heldBack += () => Request<TState>(flagState, value1, value2);
    }

    protected override void OnStart()
    {
        base.OnStart();
        GetDressed().Forget(Log);
    }

    protected override void OnDestroy() => _skinsController.UnSubscribeOnSkinSelect(npcType, OnSkinSelected);

    // A running man waits until the door has swung open, as he would run through its leaf. A player who shuts doors gains that time.
    private void WaitForDoor()
    {
        var way = ((NavAgent.NextCorner ?? Object.Position) - Object.Position).Flat().Normalized();
        _waitedAtDoor = IsBarred(way) ? _waitedAtDoor + Clock.Delta : 0;

        var isRunning = NavAgent.Speed > WalkSpeed;
        NavAgent.IsStopped = isRunning && _waitedAtDoor is > StepIn and < LongestWaitAtDoor;
        if (NavAgent.IsStopped)
            TurnTo(Object.Position + way);
    }

    private bool IsBarred(Vector3 way)
    {
        if (way == Vector3.Zero || NavAgent.Speed <= 0
            || !Runtime.Physics.Raycast(new Ray(Eye, way), DoorDistance, DetectionLayer, out var hit))
            return false;

        return hit.Collider.Object.GetInParents<DoorBase>() is { OpensForEnemies: true } door && (!door.IsOpened || door.IsProcessOpen);
    }

    private async Task GetDressed()
    {
        await SetSkin(_skinsController.GetSelectedSkin(npcType));
        _skinsController.SubscribeOnSkinSelect(npcType, OnSkinSelected);
        IsInitialized = true;
        _heldBack?.Invoke();
        _heldBack = null;
    }

    private void OnSkinSelected(Skin skin) => SetSkin(skin).Forget(Log);

    private void Wear(ICharacterSkin model)
    {
        CharacterSkin?.SkinComponent.Object.Destroy();
        CharacterSkin = model;
        var body = model.SkinComponent.Object;
        body.SetParent(Object, keepWorldPose: false);
        (body.LocalPosition, body.LocalRotation, body.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        RootSpewEffect = body.Find("Mouth") ?? body;
        body.Find("Gauge")?.Add(new TellTale(this));
        foreach (var side in "LR")
        {
            if (body.Find($"Bip{side}Hand") is { } hand)
                body.Find($"Bip{side}UpperArm")?.Add(new TuckedArm(this, hand));
        }

        body.Add(new OutOfSight(this, body.GetAllInChildren<Drawable>(includeInactive: true)));
        Voice.ListenTo(model.AnimatorController);
        model.SetAnimation(LastAnimationState);
    }
}
