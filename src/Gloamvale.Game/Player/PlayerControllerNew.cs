using Gloamvale.Engine.Play;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.Look;
using Gloamvale.Game.Player.Movement;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Player;

/// <summary>The first-person player: runs its systems in order, and lets the rest of the game stop, catch, move and stun him.</summary>
public sealed partial class PlayerControllerNew(
    PlayerControllerSettings settings, PlayerInteractSystemSettings interactSettings, PlayerMovementSettings movementSettings)
    : BaseBehaviour, IUpdate, IFixedUpdate, ILateUpdate, ITriggerListener, IInteractingEntity, IPlaceable
{
    public const string CharacterID = "Player";

    [Inject] private readonly PlayerStateHolder _state = null!;
    [Inject] private readonly PlayerMovement _movement = null!;
    [Inject] private readonly PlayerEffectsHelper _effects = null!;
    [Inject] private readonly PlayerTriggerHelper _triggers = null!;
    [Inject] private readonly PlayerSpawnController _spawnController = null!;
    [Inject] private readonly SettingsHolder _options = null!;
    [Inject] private readonly SceneController _scenes = null!;
    [Inject] private readonly LaunchAnalytics _launch = null!;
    private string _currentLevelName = "";
    private Quaternion _catchRotation;

    /// <summary>Where, and how loud (<see cref="NoiseLevel"/>).</summary>
    public event Action<Vector3, int>? OnMakingNoise;

    [Inject]
    public InputSystem InputSystem { get; set; } = null!;

    [Inject]
    public PlayerAction PlayerAction { get; set; } = null!;

    [Inject]
    public IAudioSystem AudioSystem { get; set; } = null!;

    public PlayerControllerSettings Settings => settings;

    public PlayerInteractSystemSettings InteractSettings => interactSettings;

    public PlayerMovementSettings MovementSettings => movementSettings;

    public Camera MainCamera => settings.MainCamera;

    public Camera ViewCamera => settings.PlayerViewCamera;

    public SceneObject MainCameraContainer => settings.MainCameraContainer;

    public SceneObject Body => settings.PlayerBody;

    public PlayerAnimation Animation => settings.PlayerAnimation;

    public PlayerView View => settings.PlayerView;

    public Body RigidBody => settings.Rigidbody;

    private bool HasControl => !_state.HasState(PlayerState.IsControlDisabled);

    public Component GetInfo() => this;

    public void Update()
    {
        _hands.Update();
        if (HasControl && _state.HasState(PlayerState.IsInitialized))
            _movement.OnUpdate();
    }

    public void FixedUpdate()
    {
        if (HasControl)
            _movement.OnFixedUpdate();
        else
            _movement.Coast();
    }

    public void LateUpdate()
    {
        if (HasControl)
            View.RotateView();
        _raycaster.Raycast();
    }

    /// <summary>Takes control away and holds the player where he is, also in the air.</summary>
    public void StopPlayer()
    {
        ChangePlayerInputState(enabled: false);
        Hold(true);
    }

    public void UnStopPlayer()
    {
        SetControl(true);
        _hands.EnableCanTakeItems();
        Hold(false);
    }

    /// <summary>Control alone: physics goes on.</summary>
    public void ChangePlayerInputState(bool enabled)
    {
        Animation.OnStopPlayer();
        SetControl(enabled);
    }

    public void Catch()
    {
        if (IsGone || _state.HasState(PlayerState.IsCaught))
            return;

        StopAllEffects();
        PutPocketsAway();
        StopPlayer();
        _state.SetState(PlayerState.IsCaught, true);
        _catchRotation = Object.Rotation;
    }

    public void UnCatch()
    {
        if (!_state.HasState(PlayerState.IsCaught))
            return;

        Object.Rotation = _catchRotation;
        View.RestoreLocalRotation();
        UnStopPlayer();
        _state.SetState(PlayerState.IsCaught, false);
    }

    public void StopAllEffects()
    {
        ReleaseUnlessCaught();
        _effects.CancelEffects();
        _throwHelper.CancelEffects();
        _hands.CancelEffects();
        Routines.StopAll();
    }

    public void SetPositionAndRotation(Vector3 position, Quaternion rotation)
    {
        Object.SetPose(position, rotation);
        View.RestoreLocalRotation();
        _triggers.LookAround();
    }

    public void SetNoise(int level, Vector3? place = null) => OnMakingNoise?.Invoke(place ?? Object.Position, level);

    void IPlaceable.Place(Vector3 feet, float yaw, float pitch)
    {
        RigidBody.Velocity = Vector3.Zero;
        MainCameraContainer.LocalAngles = new Vector3(pitch, 0, 0);
        SetPositionAndRotation(feet, Rotations.FromAngles(0, yaw));
    }

    void ITriggerListener.OnTriggerEntered(Collider other) => _triggers.Enter(other);

    void ITriggerListener.OnTriggerLeft(Collider other) => _triggers.Exit(other);

    protected override void OnWake()
    {
        _currentLevelName = _scenes.ActiveLevelName ?? "";
        _launch.SetTimeSpawn();
        _spawnController.Spawn(Object);
    }

    protected override void OnStart()
    {
        Animation.IK.Init(_state);
        View.Start();
        _raycaster.Start(_hands.IsValidTarget, _hands.NeedResetTarget);
        _hands.Start();
        _movement.Start(MainCamera);
        _state.SetState(PlayerState.IsInitialized, true);
        SubscribeInputEvents();
    }

    protected override void OnEnable()
    {
        _options.OnSensitivityChange += FollowSensitivity;
        FollowSensitivity(_options.Sensitivity);
        EnableHands();
    }

    protected override void OnDisable()
    {
        _options.OnSensitivityChange -= FollowSensitivity;
        DisableHands();
        StopAllEffects();
    }

    protected override void OnDestroy() => _itemInHands.ClearInHandsAttribute();

    private void SubscribeInputEvents()
    {
        InputSystem.OnSit += _movement.Sit;
        InputSystem.OnJump += Jump;
        SubscribeHands();
    }

    private void Jump()
    {
        if (_state.HasState(PlayerState.IsJumpDisabled))
            return;

        _movement.Jump();
        PlayerAction.Jump?.Invoke();
    }

    private void FollowSensitivity(float slider) => View.MouseLook.XSensitivity = View.MouseLook.YSensitivity = _options.ClampedSensitivity;

    private void ReleaseUnlessCaught()
    {
        if (!_state.HasState(PlayerState.IsCaught))
            UnStopPlayer();
    }

    private void SetControl(bool hasControl)
    {
        _state.SetState(PlayerState.IsJumpDisabled, !hasControl);
        _state.SetState(PlayerState.IsControlDisabled, !hasControl);
    }

    private void Hold(bool isHeld)
    {
        RigidBody.HasGravity = !isHeld;
        if (RigidBody.IsKinematic == isHeld)
            return;

        Object.Get<HandlerActivateFunctionalComponent>()?.OnToggleKinematic();
        RigidBody.IsKinematic = isHeld;
    }
}
