/*
 * Gives the neighbour of the camera game his body: a state picks his animation, and the timed
 * states run a routine that puts him back to None at its end. State changes only through SetState,
 * which also tells his behaviour graph, by its blackboard, whether he is shocked. The spawner
 * borrows him from the pool, has him dressed in the selected skin and only then publishes him,
 * until he is pushed back.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Minigames.PoliceCameras;

public enum NeighborState
{
    None = 0,
    Idle = 1,
    Shock = 2,
    BlockGlyph = 3,
    Run = 4,
    Patrol = 5,
    Walk = 6,
    HitCamera = 7,
    RunToCamera = 8,
}

/// <summary>The neighbour in the cameras' game. The level's own is switched off meanwhile.</summary>
public sealed class PoliceCamerasNeighbor(NavAgent navAgent) : View, IInteractingEntity
{
    private const float HitCameraDelay = 2;

    private static readonly AnimState[] IdleAnimations = [AnimState.Idle, AnimState.Watching, AnimState.LookingAround, AnimState.WarmUp];

    [Inject] private readonly SkinsController _skins = null!;
    [Inject] private readonly SkinsPool _skinsPool = null!;
    [Inject] private readonly CamerasMiniGameDataHolder _run = null!;
    private ICharacterSkin? _skin;

    public event Action? OnCameraHit;

    public NeighborState State { get; private set; }

    public bool IsAttackingCamera { get; private set; }

    public GraphOwner Mind => Object.Require<GraphOwner>();

    // A frame after its trigger, a clip is still being blended in.
    private float ClipLength => _skin?.AnimatorController is { } animator
        ? (animator.IsInTransition() ? animator.Next() : animator.Current()).Length
        : 0;

    public Component GetInfo() => this;

    /// <summary>
    /// Returns early if the selected skin is already worn. The new model is awaited before the old
    /// one goes back to the pool, so he keeps his looks while it loads.
    /// </summary>
    public async Task Dress(CancellationToken token)
    {
        var skin = _skins.GetSelectedSkin(NpcType.Neighbor);
        if (_skin?.CurrSkin.Id == skin.Id)
            return;

        var model = await _skinsPool.Pop(skin, token);
        _skinsPool.Push(_skin);
        _skin = model;
        model.SkinComponent.Object.SetParent(Object, keepWorldPose: false);
        model.SkinComponent.Object.SetPose(Object.Position, Object.Rotation);
    }

    public void Teleport(Vector3 position, Quaternion rotation)
    {
        navAgent.Warp(position);
        Object.Rotation = rotation;
    }

    public void SetState(NeighborState value)
    {
        // A repeated state changes nothing: a second Shock during the first neither restarts the
        // animation nor lengthens the stun.
        if (value == State)
            return;

        State = value;
        // RunToCamera raises the flag, and it outlasts later states such as HitCamera or Shock
        // until None clears it. Walk after Patrol leaves it false.
        IsAttackingCamera = value == NeighborState.RunToCamera || IsAttackingCamera && value != NeighborState.None;
        Mind.Blackboard.Write(NeighborMind.IsShocked, value == NeighborState.Shock);
        // Ends the routine of the former state, whose late SetState(None) would otherwise cut the
        // new state short.
        Routines.StopAll();
        switch (value)
        {
            case NeighborState.Idle:
                Routines.Start(Idle());
                break;
            case NeighborState.Shock:
                Routines.Start(Shock());
                break;
            case NeighborState.HitCamera:
                Routines.Start(HitCamera());
                break;
            case NeighborState.BlockGlyph:
                // The draw starts at 1 to leave out the plain Idle at index 0.
                Play(IdleAnimations[Runtime.Random.Next(1, IdleAnimations.Length)]);
                break;
            case NeighborState.Run or NeighborState.RunToCamera:
                Play(AnimState.Run);
                break;
            case NeighborState.Patrol or NeighborState.Walk:
                Play(AnimState.Walk);
                break;
        }
    }

    public override void OnPop()
    {
        // He leaves the pool with his graph off, and whoever borrows him has to enable it. The
        // reset to None then clears a state and an attack flag left from earlier use.
        Mind.Enabled = false;
        base.OnPop();
        SetState(NeighborState.None);
    }

    public override void OnPush()
    {
        base.OnPush();
        OnCameraHit = null;
    }

    private void Play(AnimState animation) => _skin?.SetAnimation(animation);

    private IEnumerator<Wait> Idle()
    {
        Play(Runtime.Random.Pick(IdleAnimations));
        yield return Wait.NextFrame;
        yield return Wait.Seconds(ClipLength);
        SetState(NeighborState.None);
    }

    // The speed isn't restored: each walk sets its own.
    private IEnumerator<Wait> Shock()
    {
        navAgent.Speed = 0;
        Play(AnimState.Shock);
        yield return Wait.Seconds(_run.Config.neighborStunDuration / 2);
        Play(AnimState.Stun);
        yield return Wait.Seconds(_run.Config.neighborStunDuration / 2);
        SetState(NeighborState.None);
    }

    /// <summary>
    /// The hit lands two seconds into the clip, so a change of state before that, such as a shock,
    /// stops the routine and spares the camera. A clip of 3.5 seconds then plays for 1.5 more; one
    /// shorter than the delay adds no wait.
    /// </summary>
    private IEnumerator<Wait> HitCamera()
    {
        Play(AnimState.HitCamera);
        yield return Wait.Seconds(HitCameraDelay);
        OnCameraHit?.Invoke();
        yield return Wait.Seconds(MathF.Max(ClipLength - HitCameraDelay, 0));
        SetState(NeighborState.None);
    }
}

public sealed class PoliceCamerasNeighborSpawner(PoliceCamerasMiniGameData data, ViewPool pool)
{
    /// <summary>Null outside a run, and until the neighbour is dressed.</summary>
    public PoliceCamerasNeighbor? Neighbor { get; private set; }

    /// <summary>
    /// Neighbor is set after Dress, so a reader who finds it not null gets him with his skin on.
    /// The Pushed handler empties it again when he returns to the pool.
    /// </summary>
    public async Task Spawn(CancellationToken run)
    {
        var start = data.Rooms[0].SpawnPoint;
        var neighbor = await pool.Borrow<PoliceCamerasNeighbor>(PoliceCamerasTemplates.Neighbor, start.Position, start.Rotation, run);
        await neighbor.Dress(run);
        (Neighbor = neighbor).Pushed += _ => Neighbor = null;
    }
}
