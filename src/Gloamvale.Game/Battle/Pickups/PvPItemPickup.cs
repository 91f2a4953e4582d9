/*
 * Runs an item in the arena, with the host deciding and guests only showing it. One of the two
 * Init methods must come before the spawn, as OnSpawned copies the pending values into the
 * replicated ones. A thrown item flies, hits through OnContactBegan or its ShotPath, and comes to
 * rest; from then on, like an item laid at a point, it is offered to players in reach. Taken,
 * broken or lost items are marked first and despawned a little later.
 */
using System.Globalization;
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Catapults;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Battle.Weapons;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Weapons;

namespace Gloamvale.Game.Battle.Pickups;

/// <summary>A thing that lies in the arena until a player walks over it, or that was thrown and hits players.</summary>
public sealed class PvPItemPickup : NetComponent, IFixedUpdate, IContactListener
{
    public const string TemplateKey = "Battle/Item";
    public const float Radius = 0.12f;

    /// <summary>
    /// Slower contacts hurt nobody and make no sound, and a guest's throw stops looking for enemies
    /// below it.
    /// </summary>
    private const float HitSpeed = 4;
    private const float RestSpeed = 0.3f;

    /// <summary>Of its speed, from somebody whom it has hit.</summary>
    private const float Rebound = 0.2f;

    /// <summary>Where it turns in the air, it is slow only for a moment.</summary>
    private const double RestSeconds = 0.4;

    /// <summary>No arena is so deep: what has fallen so far was thrown out of it.</summary>
    private const float LostDepth = 40;

    /// <summary>
    /// Measured on the flat from the player's position. An item 0.8 away and 1 above is in reach;
    /// one 0.6 below isn't, however near.
    /// </summary>
    private const float Reach = 0.9f;
    private const float ReachUp = 1.7f;

    private readonly Replicated<PvPItemId> _item = new();
    private readonly Replicated<bool> _marked = new();
    [Inject] private readonly PvPLog _log = null!;
    [Inject] private readonly ViewPool _pool = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    /// <summary>
    /// Waits here until OnSpawned, where the host writes it into the replicated fields.
    /// </summary>
    private (PvPItemId Item, bool Marked) _pending;
    private Action? _pickedUp;
    /// <summary>
    /// Stays -1 for a thrown thing; it only serves the log.
    /// </summary>
    private int _point = -1;
    private (ulong Client, PvPBase Team) _thrower;
    private Vector3 _velocity;
    private double _lastMovedAt;
    private float _thrownFrom;
    /// <summary>
    /// One throw hits one player or shield at most; after that the thing only falls.
    /// </summary>
    private bool _hasHit;
    /// <summary>
    /// Only for a guest's throw, and only until it has hit or become slow.
    /// </summary>
    private ShotPath? _path;
    /// <summary>
    /// Despawning is put off, so the thing may get another fixed step: this keeps it from being
    /// given out twice.
    /// </summary>
    private bool _isTaken;

    public PvPItemId Item => _item.Value;

    /// <summary>
    /// Set on the host only; on guests it stays false.
    /// </summary>
    public bool IsFlying { get; private set; }

    private Body Body => Object.Require<Body>();

    /// <summary>It lies at one of the arena's points, and says when it has been taken.</summary>
    public void InitOnHost(PvPItemId item, int point, Action pickedUp) => (_pending, _point, _pickedUp) = ((item, true), point, pickedUp);

    public void InitThrownOnHost(PvPItemId item, NetPlayerState thrower, Vector3 velocity)
    {
        (_pending, _thrower, _velocity) = ((item, false), (thrower.Owner, thrower.Base), velocity);
        (IsFlying, _lastMovedAt) = (true, Clock.Time);
    }

    public void FixedUpdate()
    {
        if (!IsSpawned || !Network.IsHost || _isTaken)
            return;

        if (IsFlying)
            Fly();
        else
            OfferToPlayers();
    }

    /// <summary>
    /// Glass comes first and breaks at any speed, without using up the hit. A shield touched too
    /// slowly is treated like the rest of the scenery.
    /// </summary>
    public void OnContactBegan(Contact contact)
    {
        if (!IsSpawned || !Network.IsHost || !IsFlying || _hasHit)
            return;

        if (PvPGlass.Of(contact.Other) is { } glass)
        {
            Network.Only<PvPMatch>()?.BreakGlassOnHost(glass, $"item={Item} thrower={_thrower.Client}");
            return;
        }
        if (contact.Speed > HitSpeed
            && contact.Other.Object.GetInParents<CatapultNet>() is { } catapult && catapult.IsShield(contact.Other))
        {
            _hasHit = true;
            catapult.ShieldHitOnHost(contact.Point, $"item={Item} thrower={_thrower.Client}");
            return;
        }
        if (contact.Other.Object.GetInParents<NetPlayerState>() is not { } target)
        {
            // Only the speed straight into the surface counts: a thing that grazes a wall at 10,
            // with 3 of it towards the wall, makes no sound.
            if (MathF.Abs(Vector3.Dot(contact.RelativeVelocity, contact.Normal)) > HitSpeed)
                Call(BumpClientRpc, contact.Point);
            return;
        }
        // Neither the thrower nor his own side can be hit. A guest's throw gets its players from
        // FlyToEnemies, as its collider lets them through.
        if (contact.Speed > HitSpeed && target.Owner != _thrower.Client && TeamRules.IsEnemy(_thrower.Team, target.Base))
            Hit(target, contact.Speed, contact.Point);
    }

    protected override void OnSpawned()
    {
        // Must run before the look is built, which reads the item and the mark from the replicated
        // fields.
        if (Network.IsHost)
        {
            (_item.Value, _marked.Value) = _pending;
            if (IsFlying)
                SetOff();
            else
                Rest();
        }
        else
        {
            // Guests don't simulate the body; its NetworkTransform brings the place from the host.
            Rest();
        }

        var look = Object.AddChild("Look");
        var model = Runtime.Content.Require<Model>(ItemTemplates.ModelOf(PvPItemLooks.KindOf(Item, PvPBase.A)));
        model.InstantiateShadowless(look);
        if (Item == PvPItemId.StickyDart)
        {
            // A glow, so that the small thing can be found again in the dark.
            look.Add(new SpriteRenderer(Spots.Shine()) { Size = new Vector2(0.7f), Lead = 0.3f, Tint = Color.Hex(0xFFB45A) });
        }
        if (_marked.Value)
        {
            // Only the look is raised: the collider and the reach for picking it up stay where the
            // object is.
            look.LocalPosition = Vector3.UnitY * 0.25f;
            Object.AddChild("Marker", Vector3.UnitY * 0.35f).Add(new SpriteRenderer(Spots.Shine())
            {
                Size = new Vector2(1.5f),
                Lead = -0.3f,
                Tint = Item == PvPItemId.Apple ? Color.Hex(0xFF8A5A) : Color.Hex(0x7FE8FF),
            });
        }
        _log.Info($"item: spawn item={Item} marked={_marked.Value} thrown={IsFlying} at={Object.Position}");
    }

    [Template(TemplateKey, Label = NetworkWorld.TemplateLabel)]
    internal static void Build(SceneObject root)
    {
        // Of the layers of bullets, this is the one that meets players.
        root.Layer = Layers.EnemyBullet;
        root.Add(new SphereCollider { Radius = Radius });
        // Small and fast, it could pass through a thin collider between two steps without
        // continuous detection.
        root.Add(new Body { Mass = 0.4f, IsContinuous = true, AngularDrag = 1 });
        root.Add<NetworkTransform>();
        root.Add<PvPItemPickup>();
    }

    [ClientCall]
    private void BreakClientRpc(Vector3 at)
    {
        _pool.PopAsync<View>(AppleImpacts.Plain, at, Quaternion.Identity).Forget(Log);
        _audio.PlaySound3DAtPosition(AppleImpacts.Sound, at);
    }

    [ClientCall]
    private void BumpClientRpc(Vector3 at) => _audio.PlaySound3DAtPosition(BumpSounds.Hard, at);

    [ClientCall]
    private void PickedClientRpc() => _audio.PlaySound(HandSounds.Pocket);

    /// <summary>
    /// The host sees players where his physics has them, so his own throws hit by contact. Other
    /// throws need a path that follows what the thrower saw.
    /// </summary>
    private void SetOff()
    {
        (Body.Velocity, _thrownFrom) = (_velocity, Object.Position.Y);
        if (_thrower.Client == NetworkWorld.HostId)
            return;

        _path = new ShotPath(Runtime, Radius, _thrower, Object);
        Object.Require<Collider>().LetsThrough = LayerMask.Of(Layers.Player);
    }

    private void Hit(NetPlayerState target, float speed, Vector3 at)
    {
        _hasHit = true;
        var isStunned = Item == PvPItemId.StickyDart
            ? target.TryHitOnHost(_thrower.Client, PvPWeaponId.StickyGun)
            : target.TryStunByThrowOnHost(_thrower.Client, Item);
        _log.Info(string.Create(
            CultureInfo.InvariantCulture,
            $"item: hit target={target.Owner} by={_thrower.Client} item={Item} speed={speed:F1} stunned={isStunned}"));
        // Other things survive the hit, fall, and can be picked up once they rest.
        if (Item != PvPItemId.Apple)
            return;

        _isTaken = true;
        Call(BreakClientRpc, at);
        _log.Info($"item: broke item={Item} on={target.Owner}");
        DespawnSoon();
    }

    private void Fly()
    {
        if (_path is not null)
            FlyToEnemies(_path);
        if (Body.Velocity.Length() > RestSpeed)
            _lastMovedAt = Clock.Time;
        // The time starts anew whenever the thing is faster than RestSpeed: slow since 10.0 it
        // rests at 10.4, but a push at 10.2 moves that to 10.6 at the earliest.
        if (Clock.Time - _lastMovedAt >= RestSeconds)
        {
            Rest();
            _log.Info($"item: landed item={Item} at={Object.Position}");
        }
        else if (Object.Position.Y < _thrownFrom - LostDepth)
        {
            _isTaken = true;
            _log.Info($"item: lost item={Item} at={Object.Position}");
            DespawnSoon();
        }
    }

    /// <summary>
    /// A thing thrown by a guest passes through players where they stand on the host, and hits them where the guest sees them.
    /// </summary>
    private void FlyToEnemies(ShotPath path)
    {
        var (velocity, speed) = (Body.Velocity, Body.Velocity.Length());
        // The search is over: dropping the path and making players solid again lets the thing
        // bounce off them like any other.
        if (_hasHit || speed <= HitSpeed)
        {
            _path = null;
            Object.Require<Collider>().LetsThrough = default;
        }
        else if (path.TryHit(Object.Position, velocity * Clock.FixedStep, out var hit)
            && hit.Collider.Object.GetInParents<NetPlayerState>() is { } enemy)
        {
            // A dart that came at 10 flies back at 2, which is also too slow to hurt.
            Body.Velocity = -velocity * Rebound;
            Hit(enemy, speed, hit.Point);
        }
    }

    /// <summary>From now on it blocks nobody.</summary>
    private void Rest()
    {
        IsFlying = false;
        Body.IsKinematic = true;
        Object.Layer = Layers.ThrownItem;
    }

    private void OfferToPlayers()
    {
        foreach (var player in Network.All<NetPlayerState>())
        {
            var way = Object.Position - player.Object.Position;
            // TryAddItemOnHost stands last because it changes the inventory: it may be asked only
            // for a player in reach. If he can't take the item, the next player gets his chance.
            if (way.Flat().Length() > Reach || way.Y is < -0.5f or > ReachUp || !player.TryAddItemOnHost(Item))
                continue;

            _isTaken = true;
            _log.Info($"item: picked item={Item} point={_point} by={player.Owner} {player.Inventory}");
            // Null for a thrown thing, which nothing replaces.
            _pickedUp?.Invoke();
            CallTo(player.Owner, PickedClientRpc);
            DespawnSoon();
            return;
        }
    }

    /// <summary>Not in the middle of a physics step.</summary>
    private void DespawnSoon() => Scheduler.Post(() => Network.Despawn(Object));
}
