/*
 * Runs one team's apple through its states: at base, carried or dropped. The host alone holds the
 * AppleStateMachine, set by InitOnHost before spawning; it feeds the machine touches in
 * FixedUpdate, and timeouts and lost carriers in Update. After a change, WriteState copies the
 * machine's result into replicated values. Every peer then derives the apple's pose from those
 * values in Place, so new host logic must change the machine first and call WriteState afterwards.
 * Captures arrive from PvPBaseZone through CapturedOnHost.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Battle.Arena;

/// <summary>A team's apple, which the other team wants. An enemy who touches it carries it above his head.</summary>
public sealed class AppleNet : NetComponent, IUpdate, IFixedUpdate
{
    public const string TemplateKey = "Battle/Apple";

    private const string GoldenApple = "Models/Bullets/GoldenApple";
    private const float Height = 0.7f;
    private const float TouchRadius = 1.3f;
    private const float TouchHeight = 2;
    private const float OverHeadGap = 0.15f;
    private const float DropGroundSearch = 30;
    private const float DropRayStart = 1;
    private const float PlaceSize = 3.2f;
    private const float PlaceLift = 0.05f;

    private readonly Replicated<ulong> _carrier = new(AppleStateMachine.NoCarrier);
    private readonly Replicated<Vector3> _dropPosition = new();
    private readonly Replicated<PvPBase> _owner = new();
    private readonly Replicated<AppleState> _state = new();
    private readonly List<Hit> _ground = [];
    private readonly List<(float Distance, NetPlayerState Player)> _touching = [];
    [Inject] private readonly PvPLog _log = null!;
    [Inject] private readonly PvPSceneRefs _arena = null!;
    [Inject] private readonly ViewPool _pool = null!;
    /// <summary>
    /// Waits here until OnSpawned, where the host copies it into the replicated owner.
    /// </summary>
    private PvPBase _pendingOwner;
    private Vector3 _home;
    /// <summary>
    /// Height of the home point above the ground, never negative. A dropped apple gets the same
    /// lift, so it hovers as it does at home.
    /// </summary>
    private float _homeLift;
    /// <summary>
    /// Where Place last saw the carrier. It serves as the drop position when his player object is
    /// already gone.
    /// </summary>
    private Vector3 _carrierFeet;
    private SceneObject _place = null!;

    public PvPBase Owning => _owner.Value;

    public AppleState State => _state.Value;

    public ulong Carrier => _carrier.Value;

    /// <summary>Only on the host.</summary>
    public AppleStateMachine? Machine { get; private set; }

    public float TopY => Object.Position.Y + Height;

    private PvPMatch? Match => Network.Only<PvPMatch>();

    public static AppleNet? CarriedBy(NetworkWorld network, ulong client)
    {
        foreach (var apple in network.All<AppleNet>())
        {
            if (apple.State == AppleState.Carried && apple.Carrier == client)
                return apple;
        }
        return null;
    }

    public static AppleNet? OfBase(NetworkWorld network, PvPBase owner)
    {
        foreach (var apple in network.All<AppleNet>())
        {
            if (apple.Owning == owner)
                return apple;
        }
        return null;
    }

    /// <summary>Only what one sees of it, standing on its parent's place.</summary>
    public static SceneObject AddLook(SceneObject parent, float height)
    {
        var look = parent.AddChild("Look");
        var model = parent.Runtime.Content.Require<Model>(GoldenApple);
        model.InstantiateShadowless(look);
        // The tallest mesh sets the scale, and the lowest mesh bottom is then moved to the
        // parent's level. At height 0.7, a single mesh reaching from -0.7 to 0.7 gets scale 0.5
        // and is raised by 0.35.
        var scale = height / model.Nodes.Max(node => node.Mesh?.Bounds.Size.Y ?? 0);
        look.LocalScale = new Vector3(scale);
        look.LocalPosition = new Vector3(0, -scale * model.Nodes.Min(node => node.Mesh?.Bounds.Min.Y ?? 0), 0);
        return look;
    }

    /// <summary>An outline tells whose it is.</summary>
    public static void WearColor(SceneObject apple, PvPBase owner)
    {
        var outline = new Material(Shading.Outline);
        outline.Set("_OutlineColor", NetPlayerNameTag.ColorFor(owner));
        outline.Set("_OutlineWidth", 6);
        Coats.WearersBelow(apple).AddCoat(outline);
    }

    /// <summary>Before it is spawned, at its home.</summary>
    public void InitOnHost(PvPBase owner, float returnSeconds) =>
        (_pendingOwner, Machine) = (owner, new AppleStateMachine(owner, returnSeconds));

    /// <summary>The carrier has brought it to the base of his team.</summary>
    public void CapturedOnHost(NetPlayerState carrier)
    {
        // Without a Machine the result is null, which is not true either, so the method ends here
        // on a client.
        if (Machine?.ReturnAfterCapture() != true)
            return;

        carrier.SetHasAppleOnHost(false);
        _log.Info($"apple: owner={Owning} captured by={carrier.Owner}");
        WriteState();
    }

    /// <summary>A player who can't hold it any longer lets it fall where he stands.</summary>
    public void DropOnHost(Vector3 position, NetPlayerState? carrier, string reason)
    {
        if (Machine?.Drop(Clock.Time) != true)
            return;

        carrier?.SetHasAppleOnHost(false);
        // The ray starts 1 above the position, so ground level with the feet or slightly higher is
        // still found.
        var ground = GroundBelow(position + Vector3.UnitY * DropRayStart, DropGroundSearch);
        // The sum binds before the ??: ground at 2 with a lift of 0.5 gives 2.5, and with no
        // ground found the sum is null and the given height stays. This must be set before
        // WriteState, whose Place call reads it.
        _dropPosition.Value = position with { Y = ground + _homeLift ?? position.Y };
        _log.Info($"apple: owner={Owning} dropped reason={reason} at={_dropPosition.Value}");
        WriteState();
        Match?.Raise(PvPMatchEventType.AppleDropped, Owning);
    }

    public void Update()
    {
        if (!IsSpawned)
            return;

        if (Machine is not null)
            TickOnHost(Machine);
        Place();
    }

    /// <summary>
    /// Looks for players touching an apple that is not carried, only on the host and only while the
    /// match runs.
    /// </summary>
    public void FixedUpdate()
    {
        if (!IsSpawned || Machine is not { State: not AppleState.Carried } machine || Match is not { IsRunning: true } match)
            return;

        _touching.Clear();
        foreach (var player in Network.All<NetPlayerState>())
        {
            // The smaller radius wins: an InteractRadius of 2 still gives a reach of 1.3, one of 1
            // gives 1. Height is tested apart from the flat distance.
            var (way, reach) = (player.Object.Position - Object.Position, MathF.Min(TouchRadius, match.Config.InteractRadius));
            if (MathF.Abs(way.Y) < TouchHeight && way.Flat().Length() is var distance && distance < reach)
                _touching.Add((distance, player));
        }

        // A dropped apple may touch several players at once: the nearest gets it. The host would otherwise always be asked first.
        _touching.Sort(static (one, other) => one.Distance.CompareTo(other.Distance));
        // The machine may refuse the nearest player, in which case the next one is tried. One
        // success ends the step, since the apple's state has then changed.
        foreach (var (_, player) in _touching)
        {
            if (TryTouch(machine, player))
                return;
        }
    }

    protected override void OnSpawned()
    {
        // Must come first: the home point, the outline and the tint below all depend on the owner.
        if (Network.IsHost)
            _owner.Value = _pendingOwner;

        // From the arena, and not from where it is now: for a player who joins late it may be carried.
        _home = _arena.ApplePoint(Owning)!.Position;
        // Searches 5 down from just above the home point. Home at 1.2 over ground at 1 gives a
        // lift of 0.2; with no ground found it is 0.
        _homeLift = MathF.Max(0, _home.Y - (GroundBelow(_home + Vector3.UnitY * 0.05f, 5) ?? _home.Y));
        WearColor(Object, Owning);
        _state.Changed += (previous, current) =>
        {
            _log.Info($"apple: owner={Owning} {previous}->{current} carrier={(Carrier == AppleStateMachine.NoCarrier ? "-" : Carrier)}");
            if ((previous, current) == (AppleState.Carried, AppleState.AtBase))
                CelebrateThief();
        };
        // Undoes the lift so that the glow lies 0.05 above the ground: with a lift of 0.2 its
        // offset from the apple is -0.15.
        _place = Object.AddChild("Place", Vector3.UnitY * (PlaceLift - _homeLift));
        _place.LocalRotation = Rotations.FromAngles(90, 0);
        _place.Add(new SpriteRenderer(Spots.Shine())
        {
            FacesViewer = false,
            Size = new Vector2(PlaceSize),
            Tint = NetPlayerNameTag.ColorFor(Owning)
        });
        _log.Info($"apple: spawn owner={Owning} at={_home}");
    }

    [Template(TemplateKey, Label = NetworkWorld.TemplateLabel)]
    internal static void Build(SceneObject root)
    {
        AddLook(root, Height);
        root.Add<AppleNet>();
    }

    /// <summary>
    /// While the apple is not carried, only the machine's timer can act, sending it home. While it
    /// is carried, the carrier must still exist and be able to hold it, or it is dropped.
    /// </summary>
    private void TickOnHost(AppleStateMachine machine)
    {
        if (machine.State != AppleState.Carried)
        {
            if (!machine.Tick(Clock.Time))
                return;

            _log.Info($"apple: owner={Owning} auto_return");
            WriteState();
            Match?.Raise(PvPMatchEventType.AppleReturned, Owning);
        }
        else if (Network.Of<NetPlayerState>(machine.CarrierClientId) is not { } carrier)
        {
            // No player object is left whose flag could be cleared, hence the null carrier and the
            // remembered position.
            DropOnHost(_carrierFeet, null, "carrier_left");
        }
        else if (PlayerStates.IsDisabled(carrier.State))
        {
            DropOnHost(carrier.Object.Position, carrier, $"carrier_{carrier.State.ToString().ToLowerInvariant()}");
        }
    }

    /// <summary>
    /// Tries a pick-up first and a return by the owning team second. False means that neither rule
    /// applied and nothing has changed.
    /// </summary>
    private bool TryTouch(AppleStateMachine machine, NetPlayerState player)
    {
        var isTaken = machine.TryPickUp(player.Owner, player.Base, player.State, player.HasApple);
        if (!isTaken && !machine.TryReturnByOwner(player.Base, player.State))
            return false;

        if (isTaken)
            player.SetHasAppleOnHost(true);
        _log.Info($"apple: owner={Owning} {(isTaken ? "taken" : "returned")} by={player.Owner}");
        WriteState();
        Match?.Raise(isTaken ? PvPMatchEventType.AppleTaken : PvPMatchEventType.AppleReturned, Owning);
        return true;
    }

    /// <summary>
    /// The carrier is assigned before the state, because the handler of the state's change reads
    /// the carrier for its log line. Placing at once spares the host from showing the old pose
    /// until the next Update.
    /// </summary>
    private void WriteState()
    {
        (_carrier.Value, _state.Value) = (Machine!.CarrierClientId, Machine.State);
        Place();
    }

    /// <summary>
    /// Works from replicated values alone, so it gives the same result on host and clients. If the
    /// carrier's object can't be found, the apple stays where it was.
    /// </summary>
    private void Place()
    {
        _place.IsActive = State != AppleState.Carried;
        if (State != AppleState.Carried)
        {
            Object.Position = State == AppleState.Dropped ? _dropPosition.Value : _home;
        }
        else if (Network.Of<NetPlayerState>(Carrier)?.Object is { } carrier)
        {
            _carrierFeet = carrier.Position;
            Object.SetPose(_carrierFeet + Vector3.UnitY * (carrier.Require<NetPlayerVisual>().SkinTop + OverHeadGap), carrier.Rotation);
        }
    }

    /// <summary>Called when a carried apple is home at once, which only a capture does.</summary>
    private void CelebrateThief()
    {
        var team = SpawnAssignment.Opposite(Owning);
        _pool.PopAsync<View>(BattleEffects.HomecomingOf(team), _arena.ApplePoint(team)!.Position, Quaternion.Identity).Forget(Log);
    }

    /// <summary>
    /// Height of the nearest surface that belongs to no player, or null if there is none in range.
    /// Players are skipped because a drop starts at the carrier, whose own collider could otherwise
    /// pass for ground.
    /// </summary>
    private float? GroundBelow(Vector3 point, float distance)
    {
        Runtime.Physics.RaycastAll(new Ray(point, -Vector3.UnitY), distance, LayerMask.All, _ground, sorted: true);
        foreach (var hit in _ground)
        {
            if (hit.Collider.Object.GetInParents<NetPlayerState>() is null)
                return hit.Point.Y;
        }
        return null;
    }
}
