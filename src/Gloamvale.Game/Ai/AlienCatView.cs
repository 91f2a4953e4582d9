/*
 * Builds the cat's model, collider and petting film, looks for the player at each fixed step, and
 * turns hits and use into events. It doesn't decide what follows: AlienCat listens and calls back
 * PetCat, StunCat or UnStunCat. Three flags, for a near player, a petting and a stun, keep these
 * apart, so that a busy cat can't be used. Petting runs as a routine that takes the player's view
 * and input and later gives them back.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Timelines;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Display;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.World;

namespace Gloamvale.Game.Ai;

/// <summary>The cat as it is seen, heard, hit and petted. Its rules are in <see cref="AlienCat"/>.</summary>
public sealed class AlienCatView(SceneObject noisePoint) : UsableObject, IFixedUpdate, IBulletDamageable, IWorldItemDamageable, IStunnable
{
    public const string ModelKey = "Models/People/AlienCat";

    private const float Blend = 0.25f;
    /// <summary>
    /// Share of the film after which the screen begins to close. With a purr of 5 seconds the film
    /// lasts 6, and the cover starts at 4.98.
    /// </summary>
    private const float ShareBeforeFade = 0.83f;

    /// <summary>A caught or frozen player gets his control back from what caught or froze him, and not after the petting.</summary>
    private const PlayerState Overcome = PlayerState.IsCaught | PlayerState.IsFrozen;

    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject] private readonly PlayerStateHolder _playerState = null!;
    [Inject] private readonly IHudHandler _hud = null!;
    private ModelInstance _model = null!;
    private Ice _ice = null!;
    private Animator _animator = null!;
    private ParticleEmitter _sparks = null!;
    private Timeline _film = null!;
    private Clipping _cover = null!;
    private bool _isPlayerNear;
    private bool _isInteracting;
    private bool _isStunned;

    public event Action? OnPlayerEntered;
    public event Action? OnPlayerExited;
    public event Action? OnInteractionComplete;
    public event Action? OnCatStunned;
    public event Action? OnCatFrozen;

    public float DetectRange { get; set; }

    public bool PlayerDetectionEnabled { get; set; } = true;

    public Vector3 NoisePoint => noisePoint.Position;

    public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    protected override bool EnableHighlight => false;

    public override void Interact()
    {
        // The flag stays set until the petting routine ends, so a second use can't start another
        // film over the first.
        if (!_isInteracting && !_isStunned)
            InvokeInteractEvent();
    }

    public override void UpdateHud()
    {
        if (!_isInteracting && !_isStunned)
            base.UpdateHud();
    }

    public void AnimateSit() => _animator.Play("Sit", Blend);

    public void AnimateStand()
    {
        _animator.Play("Idle", Blend);
        PlayHere("event:/GeneralCity/Cat/CatGrowl");
    }

    public void AnimatePounce() => _animator.Play("Pounce", Blend);

    public void Meow() => PlayHere("event:/GeneralCity/Cat/CatMeow");

    /// <summary>Afterwards it lets the player be, until somebody stuns it.</summary>
    public void PetCat()
    {
        (_isInteracting, PlayerDetectionEnabled, _isPlayerNear) = (true, false, false);
        PlayHere("event:/GeneralCity/Cat/CatMur");
        Routines.Start(ShowPetting());
    }

    public void StunCat(bool isFrozen)
    {
        _isStunned = true;
        PlayerDetectionEnabled = false;
        // Cleared by hand, so that the next fixed step sees no departure. Otherwise it would raise
        // OnPlayerExited and seat the cat in the middle of its stun.
        _isPlayerNear = false;
        // Holds the cat in whatever pose the hit found it, until UnStunCat sets the speed back to
        // 1.
        _animator.Speed = 0;
        PlayHere(isFrozen ? "event:/General/MechanicFreezeEffect" : "event:/General/MechanicElectroEffect");
        if (isFrozen)
            _ice.Freeze();
        else
            _sparks.Play();
    }

    public void UnStunCat()
    {
        (_isStunned, PlayerDetectionEnabled, _animator.Speed) = (false, true, 1);
        // Sparks and ice are both ended, whichever kind came last, because a frozen cat may be
        // shocked before it wakes.
        _sparks.Stop();
        AnimateSit();
        _ice.Thaw();
    }

    public void HandleBulletHit(BulletAttribute attributes)
    {
        // Bullets that neither freeze nor shock leave the cat alone, while a thrown item counts as
        // a plain hit.
        if (attributes.StunOf() is (StunType.Freeze or StunType.Shocked) and var stun)
            Stun(stun);
    }

    public void HandleWorldItemHit(WorldItem item) => Stun(StunType.Hit);

    public void Stun(StunType stunType)
    {
        // Only raises an event; the stun itself comes when AlienCat answers with StunCat. Freezing
        // has its own event because it looks and sounds different.
        if (stunType is not (StunType.SlowDown or StunType.Exploded or > StunType.Minecraft))
            (stunType == StunType.Freeze ? OnCatFrozen : OnCatStunned)?.Invoke();
    }

    public void FixedUpdate()
    {
        var (eye, player) = (Object.Position + Vector3.UnitY * 0.6f, _player.Object.Position + Vector3.UnitY * 0.8f);
        // The distance runs from a point 0.6 above the cat's origin to one 0.8 above the player's.
        // The player's radius is added, so that his edge counts and not his middle: a range of 2
        // and a radius of 0.3 would reach 2.3.
        var isNear = PlayerDetectionEnabled && Vector3.Distance(eye, player) <= DetectRange + PlayerTemplate.Radius;
        var wasNear = _isPlayerNear;
        _isPlayerNear = isNear;
        // Events mark a change and aren't repeated at each step. Entering also needs a clear line
        // of sight but leaving doesn't, so a listener may hear of an exit without an entry.
        if (wasNear && !isNear)
        {
            OnPlayerExited?.Invoke();
            AnimateSit();
        }
        else if (isNear && !wasNear && Runtime.Physics.MeetsPlayer(eye, player, Sightlines.Opaque))
        {
            OnPlayerEntered?.Invoke();
        }

        // Petting clears _isPlayerNear, so the second flag keeps the cat turning to the player. At
        // a fixed step of 0.02 seconds it turns 4.8 degrees at most.
        if (_isPlayerNear || _isInteracting)
            Object.Rotation = Rotations.Towards(Object.Rotation, Rotations.Looking((player - eye).Flat()), 240 * Clock.FixedStep);
    }

    protected override void OnAttach()
    {
        var model = Runtime.Content.Require<Model>(ModelKey);
        var controller = new AnimatorController();
        controller.Base.State("Sit", model.Clip("sit"));
        var standing = controller.Base.State("Idle", model.Clip("idle"));
        // A pounce passes into standing by itself, so the watch needs no call to end it.
        controller.Base.State("Pounce", model.Clip("pounce")).To(standing).AtEnd();
        _model = Figures.Stand(model, Object.AddChild("Model"));
        _ice = new Ice(_model.Renderers);
        _animator = _model.Object.Add(new Animator { Controller = controller });
        _sparks = Object.AddChild("Sparks", Vector3.UnitY * 0.4f)
            .AddEffect(ItemEffects.Sparks with { Rate = 50, Cone = 180, Speed = (0.8f, 1.6f), Size = (0.03f, 0.06f) });
        Object.Layer = Layers.Npc;
        Object.Add(new CapsuleCollider { Radius = 0.3f, Height = 0.8f, Center = Vector3.UnitY * 0.4f });
        _cover = Clipping.AddTo(Object);

        var (camera, purr) = (Object.AddChild("CloseUp"), model.Clip("purr"));
        // The close-up leaves out the player's hands, what they hold and the minimap's own layer.
        Layers.LimitDistances(camera.Add(new Camera { Layers = ~LayerMask.Of(Layers.Hand, Layers.ItemInHands, Layers.MiniMapRender) }));
        camera.IsActive = false;
        // The film runs one second longer than the purr, which leaves time to cover the screen
        // before it ends.
        _film = Object.Add(new Timeline(purr.Length + 1) { Camera = camera })
            .Show(0, purr.Length + 1, camera).Animate(0, _animator, purr)
            .Shot(0, Viewpoint(new Vector3(0.45f, 0.55f, 1.1f))).Shot(0.1f, Viewpoint(new Vector3(-0.3f, 0.6f, 0.95f)), purr.Length);
    }

    private SceneObject Viewpoint(Vector3 place)
    {
        var point = Object.AddChild("Shot", place);
        // Looks from the place to a point 0.5 above the cat's origin: from (0.45, 0.55, 1.1) the
        // direction is (-0.45, -0.05, -1.1).
        point.LocalRotation = Rotations.Looking(Vector3.UnitY * 0.5f - place);
        return point;
    }

    private IEnumerator<Wait> ShowPetting()
    {
        _hud.SetHudActive(false);
        _player.ChangePlayerInputState(enabled: false);
        // The cameras are swapped only once the screen is fully covered, here and at the end, so
        // the jump isn't seen.
        yield return Cover();
        _player.MainCamera.Object.IsActive = false;
        _film.Play();

        // A player who is caught or hit meanwhile gets his own view back at once.
        yield return Wait.Until(() => _film.Position >= ShareBeforeFade * _film.Length || _playerState.HasAnyState(Overcome));
        yield return Cover();
        _film.Stop();
        _player.MainCamera.Object.IsActive = true;
        _hud.SetHudActive(true);
        // Tested again after the cover, since the player may have been caught while it closed.
        if (!_playerState.HasAnyState(Overcome))
            _player.ChangePlayerInputState(enabled: true);
        AnimateSit();
        // Cleared before the event, so that a listener already finds the cat free to be used.
        _isInteracting = false;
        OnInteractionComplete?.Invoke();
    }

    private Wait Cover()
    {
        _cover.Clip(TypeClipping.Clipping);
        return Wait.Until(() => _cover.Opacity >= 1);
    }
}
