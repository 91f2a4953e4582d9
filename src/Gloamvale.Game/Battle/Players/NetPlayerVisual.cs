/*
 * Dresses the figure of a player whom somebody else controls, and keeps its animation, crouch and
 * disabled look in step with his state. Spawning subscribes to the state and starts Dress, which
 * awaits a model from the pool and then swaps it in. From then on Update picks the animation from
 * the movement, while state changes go through Show. For the owner nothing is dressed, so _skin
 * stays null and Update does no more than follow the position.
 */
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Battle.Weapons;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Battle.Players;

/// <summary>How a player looks to everybody else: a neighbour in his costume, with his name above him.</summary>
public sealed class NetPlayerVisual(SceneObject figure, NetPlayerSuffering suffering) : NetComponent, IUpdate
{
    private const float WalkSpeed = 0.3f;
    private const float RunSpeed = 3.5f;
    private const float JumpRiseSpeed = 1.5f;
    private const float CrouchModelScale = 0.6238303184509277f;

    [Inject] private readonly SkinsPool _pool = null!;
    [Inject] private readonly SkinsController _skins = null!;
    [Inject] private readonly PvPLog _log = null!;
    private NetPlayerState _state = null!;
    private NetPlayerController _controller = null!;
    private NetPlayerHeldItem? _held;
    private NearFade? _fade;
    private ICharacterSkin? _skin;
    private int _load;
    private float _top = NetPlayerNameTag.DefaultTop;
    private Vector3 _lastPosition;
    private AnimState _animation;

    public NetPlayerNameTag? NameTag { get; private set; }

    /// <summary>The top of the figure above its feet.</summary>
    public float SkinTop => _top * (_controller.IsCrouched ? CrouchModelScale : 1);

    /// <summary>
    /// The rise is tested first: at 1.5 up he jumps, however fast he runs. Otherwise 3.5 runs, 2
    /// walks and 0.2 idles.
    /// </summary>
    public static AnimState AnimationFor(float speed, float rise) =>
        rise >= JumpRiseSpeed ? AnimState.JumpForward
        : speed >= RunSpeed ? AnimState.Run
        : speed >= WalkSpeed ? AnimState.Walk
        : AnimState.Idle;

    public void Update()
    {
        // Followed also while the player can't move: he is put elsewhere then, and would seem to run from there.
        var way = Object.Position - _lastPosition;
        _lastPosition = Object.Position;
        if (_skin is null || PlayerStates.IsDisabled(_state.State))
            return;

        // With no time passed there is no speed to divide out, so the last animation stays.
        if (Clock.Delta > 0)
            Play(AnimationFor(way.Flat().Length() / Clock.Delta, way.Y / Clock.Delta));
        figure.LocalScale = new Vector3(1, _controller.IsCrouched ? CrouchModelScale : 1, 1);
    }

    protected override void OnWake() =>
        (_state, _controller) = (Object.Require<NetPlayerState>(), Object.Require<NetPlayerController>());

    protected override void OnSpawned()
    {
        if (IsOwner)
            return;

        _state.StateChanged += OnStateChanged;
        _state.SkinChanged += _ => Dress().Forget(Log);
        NameTag = Object.AddChild("NameTag").Add(new NetPlayerNameTag(_state, figure));
        Object.Add(new NetPlayerBubbles(_state));
        _held = Object.Add(new NetPlayerHeldItem(_state, Object.Require<IceGun>(), figure));
        _fade = figure.Add(new NearFade(figure));
        Dress().Forget(Log);
    }

    protected override void OnDespawned()
    {
        // A Dress that is still waiting now finds its number outdated and gives its model back.
        _load++;
        Undress();
    }

    private async Task Dress()
    {
        var load = ++_load;
        var skin = _skins.GetSkin(_state.SkinId);
        if (skin is null && _state.SkinId != "")
            _log.Warn($"visual: no skin '{_state.SkinId}', using default");
        skin ??= _skins.GetDefaultSkin(NpcType.Neighbor);
        var model = await _pool.Pop(skin, Token);
        // If the skin changes twice quickly, loads 1 and 2 overlap, and only 2 may be worn,
        // whichever ends first.
        if (load != _load)
        {
            _pool.Push(model);
            return;
        }

        // Only now, so that the old costume stays on while the new one loads.
        Undress();
        _skin = model;
        var root = model.SkinComponent.Object;
        root.SetParent(figure);
        (root.LocalPosition, root.LocalRotation, root.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        // Measured once the root sits in the figure. TopOf divides the crouch out, since SkinTop
        // multiplies it in again: 1.12 measured at a scale of 0.624 gives about 1.8.
        _top = NameTag!.Top = TopOf(root);
        _held?.Wear(root);
        // Forced, because _animation may already be Idle from the last model, and this one hasn't
        // been told. Show follows, for a player who was disabled while the model loaded.
        Play(AnimState.Idle, isForced: true);
        Show(_state.State);
        _log.Info($"visual: owner={Owner} skin={skin.Id}");
    }

    /// <summary>Some costumes rise high above the head.</summary>
    private float TopOf(SceneObject model) =>
        (model.GetInChildren<ModelInstance>()!.Renderers.Max(renderer => renderer.Bounds.Max.Y) - figure.Position.Y) / figure.LocalScale.Y;

    private void Undress()
    {
        // The effect may follow a part of the skin, so it ends before the skin goes back.
        suffering.Recover();
        _fade?.End();
        _held?.Wear(null);
        _pool.Push(_skin);
        _skin = null;
    }

    private void Play(AnimState animation, bool isForced = false)
    {
        if (animation == _animation && !isForced)
            return;

        _animation = animation;
        _skin?.SetAnimation(animation);
    }

    private void OnStateChanged(PlayerNetState previous, PlayerNetState current)
    {
        suffering.Recover();
        // These two were given the freeze texture at the end of Show.
        if (previous is PlayerNetState.Frozen or PlayerNetState.Out)
            _skin?.SetBaseTexture();
        if (PlayerStates.IsDisabled(previous))
            Play(AnimState.Idle, isForced: true);
        Show(current);
    }

    private void Show(PlayerNetState state)
    {
        // Without a skin nothing is lost: Dress calls Show again when the model is there.
        if (_skin is not { } skin || !PlayerStates.IsDisabled(state))
            return;

        // Suffering would answer Out with its default, the stars.
        if (state != PlayerNetState.Out)
            suffering.Show(state, skin);
        if (state is PlayerNetState.Shocked or PlayerNetState.Stunned)
        {
            Play(state == PlayerNetState.Shocked ? AnimState.Shock : AnimState.Stun, isForced: true);
            return;
        }

        // The pose stands still, and Update chooses no animation while the state is a disabled
        // one.
        skin.AnimatorController.Enabled = false;
        skin.SetFreezeTexture();
    }
}
