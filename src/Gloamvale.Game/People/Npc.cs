/*
 * Drives one person through a state machine that holds a single mood or reaction at a time.
 * Interact, bullet hits, stuns and thrown items call the Make methods, which build a new state and
 * hand it to SetState; the states call back into Act and PlaySoundByTrigger, and the timed ones
 * choose their own successor. Update sets the first idle state once audio is ready, ticks the
 * current state and then turns the figure to the player. OnPush empties the machine, so the next
 * use from the pool starts the same way.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Widgets;

namespace Gloamvale.Game.People;

/// <summary>A friendly person: he turns to the player, can be spoken to, and reacts to being hit.</summary>
public class Npc(NpcCharacter character) : View, IUpdate, IInteractable, INpcName, IBulletDamageable, IStunnable, IWorldItemDamageable
{
    /// <summary>The child that is looked at in a talk.</summary>
    public const string Face = nameof(Face);

    private const float Breath = 0.5f;
    private const float TurnsWithin = 4.5f;
    private const float TurnSpeed = 160;

    [Inject] private readonly InputSystem _input = null!;
    [Inject] private readonly ViewPool _viewPool = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject] private readonly PlayerInteractSystem _hands = null!;
    private readonly Slowing _slowing = new() { SpeedDebuffStep = 0.2f };
    private readonly NpcStateMachine _stateMachine = new();
    /// <summary>
    /// The clock time at which the line ends. Interact sets it to 0 to end a line that has been
    /// read.
    /// </summary>
    private double _speaksUntil;

    public event Action? OnInteracted;

    /// <summary>He was used while he spoke: the player has read the line. That use does nothing else.</summary>
    public event Action? LineRead;

    /// <summary>The talks that wait for the player. Each use begins only the first.</summary>
    public List<Action> Talks { get; } = [];

    /// <summary>The last use has begun a talk, and calls for no other answer.</summary>
    public bool IsAnswering { get; private set; }

    public NpcCharacter Character => character;

    /// <summary>
    /// Looked up at the first read and then kept, so the figure has to be in place by then, and one
    /// that replaces it later goes unnoticed.
    /// </summary>
    public Animator Animator => field ??= Object.GetInChildren<Animator>(includeInactive: true)!;

    public AnimationHandler? AnimationHandler => Animator.Object.Get<AnimationHandler>();

    public IReadOnlyList<Drawable> Renderers => Animator.Object.Require<ModelInstance>().Renderers;

    public Body Rigidbody => Object.Require<Body>();

    public bool IsIdle => _stateMachine.CurrentState is NpcIdleState;

    public bool IsFrozen => _stateMachine.CurrentState is NpcFrozenState;

    public bool IsShoked => _stateMachine.CurrentState is NpcShockedState;

    public bool IsSpeaking => Clock.Time < _speaksUntil;

    public BillboardTextView? BillboardText { private get; set; }

    public string NpcNameKey => character.NameKey;

    public bool ShowName => NpcNameKey.Length > 0;

    // Above a tall hat, and the marker on it.
    public Vector3 SpawnPosition => new(0, MathF.Max(2.5f, character.Height + 0.85f), 0);

    public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    SceneObject INpcName.Transform => Object;

    public void MakeIdle() => SetState(CreateIdleState());

    public void MakeHappy() => SetState(CreateHappyState());

    public void MakeAngry() => SetState(new NpcAngryState(this));

    public void MakeSad() => SetState(new NpcSadState(this));

    public void MakeShocked() => SetState(new NpcShockedState(this));

    public void MakeFrozen() => SetState(new NpcFrozenState(this));

    public void Throw() => SetState(new NpcThrownState(this));

    public void TryMakeAngry() => UnlessHeld(MakeAngry);

    public void TryMakeHappy() => UnlessHeld(MakeHappy);

    public void TryMakeSad() => UnlessHeld(MakeSad);

    /// <summary>The mumble that goes with one line of text, which can be read for so long.</summary>
    public void Speak(float seconds)
    {
        // A line of 2 seconds begun at 10 keeps IsSpeaking true until 12.5. A new line replaces
        // this time and does not add to it.
        _speaksUntil = Clock.Time + seconds + Breath;
        Play(character.Voice);
    }

    /// <summary>
    /// A state can call this from its Enter because the machine sets CurrentState first. Frozen,
    /// shocked and thrown have no sound here and give null.
    /// </summary>
    public IClipHolder? PlaySoundByTrigger() => Play(_stateMachine.CurrentState switch
    {
        NpcAngryState => character.Angry.Sound,
        NpcHappyState => character.Happy.Sound,
        NpcSadState => character.Sad.Sound,
        NpcIdleState => character.Idle.Sound,
        _ => null,
    });

    public void SetSkinByIndex(int index)
    {
        var bodies = Animator.Object.GetAllInChildren<SkinnedRenderer>(includeInactive: true);
        // An index out of range, such as 0 when no skins are listed, changes nothing. Only the
        // first renderer found is dressed.
        if (character.Skins.ElementAtOrDefault(index) is { } skin && bodies is [var body, ..])
            (body.Mesh, body.Materials) = (skin.mesh, [.. skin.materials]);
    }

    public virtual void Interact()
    {
        if (LineRead is { } read)
        {
            _speaksUntil = 0;
            read();
            return;
        }

        MakeHappy();
        // Decided before the talk begins, since the talk may take itself out of the list. Handlers
        // of OnInteracted can already read the answer.
        IsAnswering = Talks.Count > 0;
        if (IsAnswering)
            Talks[0]();
        OnInteracted?.Invoke();
    }

    public void UpdateHud()
    {
        // Only an idle person offers the button, so it is inactive while a happy reaction to the
        // last use still runs.
        _input.SpecialButtonState = IsIdle ? SpecialButtonStates.Interact : SpecialButtonStates.Inactive;
        _input.SpecialButtonTerm = "HUD_TALK";
    }

    /// <summary>
    /// The flags are handled in turn and each sets its own state, so the last match stays: Freeze
    /// with Exploded ends in anger, after the frozen state has been entered and left.
    /// </summary>
    public void HandleBulletHit(BulletAttribute attributes)
    {
        if (attributes.HasFlag(BulletAttribute.Freeze))
            MakeFrozen();
        if (attributes.HasFlag(BulletAttribute.Shock))
            MakeShocked();
        if (attributes.HasFlag(BulletAttribute.Exploded))
            MakeAngry();
        _slowing.HandleBulletHit(attributes);
        // The animator holds a copy of the multiplier, so it has to be written again after each
        // change to the slowing.
        Animator.Speed = _slowing.SpeedMultiplier;
    }

    public void HandleBulletStop(BulletAttribute attributes)
    {
        _slowing.HandleBulletStop(attributes);
        Animator.Speed = _slowing.SpeedMultiplier;
    }

    public void HandleWorldItemHit(WorldItem item) => MakeAngry();

    /// <summary>
    /// The four kinds listed last are ignored. Whatever is not named here angers him, and so would
    /// a kind newly added to the enum.
    /// </summary>
    public void Stun(StunType stunType)
    {
        if (stunType == StunType.Freeze)
            MakeFrozen();
        else if (stunType == StunType.Shocked)
            MakeShocked();
        else if (stunType is not (StunType.None or StunType.SlowDown or StunType.Exploded or StunType.Catch))
            MakeAngry();
    }

    public virtual void Update()
    {
        // Here and not at the start, which a pooled person goes through only once.
        if (_stateMachine.CurrentState is null && _audio.IsInit)
        {
            MakeIdle();
            this.SpawnBillboard(_viewPool, _player.MainCamera.Object).Forget(Log);
        }

        _stateMachine.Update();
        // Tested after the update, so a timed state that has just given way is judged by its
        // successor. Sad, shocked, frozen and thrown people do not turn.
        if (_stateMachine.CurrentState is NpcIdleState or NpcHappyState or NpcAngryState)
            TurnToPlayer();
    }

    public override void OnPush()
    {
        // Goes to the machine directly, so Exit still thaws a frozen person or makes a thrown body
        // kinematic again, but the raycaster is not told. The empty state is what makes Update set
        // him up anew.
        _stateMachine.SetState(null);
        BillboardText.OrNull()?.Push();
        BillboardText = null;
        base.OnPush();
    }

    internal void Act(NpcMood mood)
    {
        // The frozen state passes an empty clip, which leaves the animator's triggers as they are.
        if (mood.Clip.Length == 0)
            return;

        // A trigger still waiting from an earlier mood could otherwise start its clip after this
        // one.
        Animator.ResetAll(ParameterKind.Trigger);
        Animator.SetTrigger(mood.Clip);
    }

    /// <summary>
    /// An override should return a class derived from NpcIdleState: IsIdle, the talk button, the
    /// idle sound and the turning all test for that type.
    /// </summary>
    protected virtual INpcState CreateIdleState() => new NpcIdleState(this);

    protected virtual INpcState CreateHappyState() => new NpcHappyState(this);

    protected override void OnStart() => SetSkinByIndex(0);

    private void SetState(INpcState state)
    {
        _stateMachine.SetState(state);

        // Set here as well: the raycaster sets the button only when its target changes.
        if (_hands.PlayerRaycaster.FoundTarget == Object)
            _hands.SeeTarget();
    }

    private IClipHolder? Play(string? path) => string.IsNullOrEmpty(path) ? null : _audio.PlaySound3DAtTransform(path, Object);

    /// <summary>
    /// Holds back only the Try methods. A timed state must call the plain MakeAngry when it runs
    /// out: it is still the current state at that moment, and this test would keep him frozen or
    /// shocked for good.
    /// </summary>
    private void UnlessHeld(Action change)
    {
        if (!IsFrozen && !IsShoked)
            change();
    }

    // Turns him to a player who is near, also one who has come from behind.
    private void TurnToPlayer()
    {
        var toPlayer = _player.Object.Position - Object.Position;
        // The distance includes height, and more than 2 up or down rules the player out even when
        // he is near. Straight above or below there is no direction to face.
        if (toPlayer.Length() > TurnsWithin || MathF.Abs(toPlayer.Y) > 2 || toPlayer.Flat() == Vector3.Zero || !_player.Object.IsActive)
            return;

        var towards = Rotations.Looking(toPlayer.Flat());
        // Turns the figure and leaves the root as it is. With a delta of 0.02 the step is 3.2
        // degrees, so half a turn takes a little over a second.
        Animator.Object.Rotation = Rotations.Towards(Animator.Object.Rotation, towards, TurnSpeed * Clock.Delta);
    }

    public sealed record Skin(Mesh mesh, Material[] materials);
}
