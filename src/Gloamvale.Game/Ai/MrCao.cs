/*
 * Runs the shop keeper: Build assembles his object from the model, and the view then answers the
 * player's button, the greeting zone and the hits he takes. His reactions go through React, which
 * plays an animation with a sound and does nothing while he is frozen. The freeze is a routine
 * that switches the animator off, waits and thaws him. Attacks end in TryAlertPoliceman, which
 * finds the policeman through NpcLevelSpawner and sends him after the player if the difficulty
 * asks for it.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Display;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.People;
using Gloamvale.Game.People.Markers;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Ai;

/// <summary>The shop keeper. He greets, answers, sells, and calls the policeman when the player attacks him.</summary>
public sealed class MrCao(ModelInstance model, Animator animator, ZoneTrigger greetingZone)
    : View, IInteractable, IBulletDamageable, IWorldItemDamageable, IStunnable, INpcName
{
    public const string ModelKey = "Models/People/MrCao";

    private const string AngrySound = "event:/Characters/MrCao/MrCaoAngry";
    private const float FrozenSeconds = 5;
    private const float Blend = 0.2f;

    private readonly Ice _ice = new(model.Renderers);
    [Inject] private readonly IWindowHandler _windows = null!;
    [Inject] private readonly InputSystem _input = null!;
    [Inject] private readonly DifficultyDataHolder _difficulty = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly NpcLevelSpawner _characters = null!;
    [Inject] private readonly PlayerRaycaster _raycaster = null!;
    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject] private readonly ViewPool _viewPool = null!;

    public event Action? OnInteracted;

    /// <summary>
    /// The animator's switch is the only record of the freeze, so whatever enables the animator
    /// also ends the freeze for Interact, UpdateHud and React.
    /// </summary>
    public bool IsFrozen => !animator.Enabled;

    public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    public BillboardTextView? BillboardText { private get; set; }

    public string NpcNameKey => "PERSON_MrCao";

    public bool ShowName => true;

    public Vector3 SpawnPosition => new(0, 2.13f, 0);

    SceneObject INpcName.Transform => Object;

    [Template(nameof(MrCao))]
    public static void Build(SceneObject root)
    {
        var model = root.Runtime.Content.Require<Model>(ModelKey);
        var controller = new AnimatorController();
        var idle = controller.Base.State("Idle", model.Clip("idle"));
        // Each reaction goes back to idle when its clip ends, so React only has to start one. The
        // names must match the strings that React and Freeze play.
        foreach (var reaction in new[] { "greet", "angry", "disbelief" })
            controller.Base.State(reaction, model.Clip(reaction)).To(idle, Blend).AtEnd();

        var body = Figures.Stand(model, root.AddChild("Model"));
        var zone = root.AddChild("GreetingZone", new Vector3(0, 1.25f, 3));
        zone.Add(new BoxCollider { Size = new Vector3(3, 2.5f, 3), IsTrigger = true });
        root.AddChild(Hint.Anchor, new Vector3(0, 0.9f, 0.4f));
        root.Layer = Layers.Npc;
        root.Add(new SolidObstacle(root.Add(new CapsuleCollider { Radius = 0.4f, Height = 1.8f, Center = Vector3.UnitY * 0.9f })));
        root.Add(new MrCao(body, body.Object.Add(new Animator { Controller = controller }), zone.Add<ZoneTrigger>()));
    }

    public void Interact()
    {
        // A press counts only while the player's ray has found him.
        if (_raycaster.FoundTarget != Object || IsFrozen)
            return;

        // Listeners hear of the talk even when the difficulty keeps the shop shut and he merely
        // greets.
        Log.Raise(OnInteracted);
        if (_difficulty.MayShop)
            _windows.OpenWindow(WindowType.Shop);
        else
            GreedPlayer();
    }

    public void UpdateHud()
    {
        if (IsFrozen)
            return;

        // Asks the same question as Interact, so that the button announces what a press will do.
        _input.SpecialButtonState = _difficulty.MayShop ? SpecialButtonStates.Shop : SpecialButtonStates.Interact;
        if (!_difficulty.MayShop)
            _input.SpecialButtonTerm = "HUD_TALK";
    }

    public void GreedPlayer() => React("greet", "event:/Characters/MrCao/MrCaoHello");

    public void AngryOnPlayer() => React("angry", AngrySound);

    public void DisbeliefOnPlayer() => React("disbelief", AngrySound);

    public void HandleBulletHit(BulletAttribute attributes)
    {
        // A bullet with both attributes only freezes. Stun alerts the policeman itself, while a
        // shock does nothing but alert him.
        if (attributes.HasAttribute(BulletAttribute.Freeze))
            Stun(StunType.Freeze);
        else if (attributes.HasAttribute(BulletAttribute.Shock))
            TryAlertPoliceman();
    }

    public void HandleWorldItemHit(WorldItem item)
    {
        if (item.Object.Get<BackpackItem>() is { ItemType: ItemType.StickyBullet })
            DisbeliefOnPlayer();
        else
            AngryOnPlayer();
        // Not bound to the reaction above: a frozen man shows none, but the policeman is still
        // called.
        TryAlertPoliceman();
    }

    public void Stun(StunType stunType)
    {
        if (stunType == StunType.Freeze)
        {
            // A second freeze starts the time anew. Hit at 0 s and again at 3 s, he thaws at 8 s;
            // without the stop, the first routine would thaw him at 5 s.
            Routines.StopAll();
            Routines.Start(Freeze());
        }
        else if (stunType is not (StunType.Shocked or StunType.SlowDown or StunType.Exploded or StunType.Catch))
        {
            // The four types excluded above bring no reaction from him, but still reach the alert
            // below.
            AngryOnPlayer();
        }

        TryAlertPoliceman();
    }

    public void TryAlertPoliceman()
    {
        // A level without a policeman gives null here, and the alert comes to nothing.
        if (_difficulty.GetCurrentDifficultySettings.aggroPolicemanProtectCao)
            _characters.Policeman?.ForceChase();
    }

    public override void OnPush()
    {
        // The name board goes back to its pool along with him, and the reference is dropped so
        // that a later push can't return it twice.
        BillboardText.OrNull()?.Push();
        BillboardText = null;
        base.OnPush();
    }

    protected override void OnStart() => this.SpawnBillboard(_viewPool, _player.MainCamera.Object).Forget(Log);

    protected override void OnEnable()
    {
        _input.SubscribeShopInteract(Object, Interact);
        greetingZone.OnPlayerInZone += GreedPlayer;
    }

    protected override void OnDisable()
    {
        _input.UnsubscribeShopInteract(Object);
        greetingZone.OnPlayerInZone -= GreedPlayer;
        // A freeze may be cut short here, and would otherwise leave the animator off when he is
        // enabled again.
        Thaw();
    }

    private void React(string state, string sound)
    {
        if (IsFrozen)
            return;

        animator.Play(state, Blend);
        _audio.PlaySound3DAtTransform(sound, Object);
    }

    private IEnumerator<Wait> Freeze()
    {
        animator.Enabled = false;
        _ice.Freeze();
        yield return Wait.Seconds(FrozenSeconds);
        // Thawed first, so that the animator is on when the angry clip starts. It is played
        // directly and not through React, and so has no sound.
        Thaw();
        animator.Play("angry", Blend);
    }

    private void Thaw()
    {
        animator.Enabled = true;
        _ice.Thaw();
    }
}
