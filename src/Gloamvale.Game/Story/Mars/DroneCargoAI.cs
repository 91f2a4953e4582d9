/*
 * Runs a drone that flies a shared round with an energy cell below it, and lets the cell be taken
 * from a stun until the patrol resumes. Build puts the object together with its collider, clips
 * and wings. OnPop then hands over the round and starts LoadUp, which awaits the cell and calls
 * Init afterwards. Stun and ReturnDroneToPatrollingState only switch the permission on the cell,
 * which stays attached, and Wings reads DroneState to beat and buzz while the drone works.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Game.Story.Mars;

/// <summary>The round that all cargo drones of a level share.</summary>
public sealed record PatrolPoints(IReadOnlyList<SceneObject> patrolPoints);

/// <summary>A bumblebee that carries an energy cell, which can be taken while it lies on its back.</summary>
public sealed class DroneCargoAI(ProbeParts parts, SceneObject energyCellRoot) : ProbeAI(parts)
{
    public const string Key = nameof(DroneCargoAI);
    public const string Model = "Models/Level3/Bumblebee";

    private const float Hovering = 2.1f;
    private const float Lying = 0.45f;

    [Inject] private readonly EnergyCellSpawner _spawner = null!;
    [Inject] private readonly PatrolPoints _round = null!;

    private readonly NavAgent _agent = parts.Agent;

    /// <summary>While it still hangs there.</summary>
    public EnergyCellView? Cargo => energyCellRoot.GetInChildren<EnergyCellView>();

    public override void OnPop()
    {
        base.OnPop();
        _agent.Priority = Runtime.Random.Next(99);
        SetPatrolPoints(_round.patrolPoints);
        LoadUp().Forget(Log);
    }

    public override void Stun(StunType stunType)
    {
        base.Stun(stunType);
        Cargo?.AllowTaking(true);
    }

    public override void ReturnDroneToPatrollingState()
    {
        base.ReturnDroneToPatrollingState();
        Cargo?.AllowTaking(false);
    }

    public override void HandleWorldItemHit(WorldItem item)
    {
        // The drone's own cargo hangs from energyCellRoot, so its touch doesn't count as a hit. A
        // cell that has been set free has another parent and is handled like other items.
        if (item.Object.Parent != energyCellRoot)
            base.HandleWorldItemHit(item);
    }

    private async Task LoadUp()
    {
        // Null when this cell is in the station already, or when its view was given back during
        // the wait.
        var cell = await _spawner.Spawn(new EnergyCellSpawnData(energyCellRoot, energyCellRoot, additionalData.energyCellUid ?? ""));
        // Fixes the cell to the drone as well, where AllowTaking alone would leave its body as it
        // is.
        cell?.SetAvailabilityToTakeItem(false);
        // Also reached without a cell, so a drone whose cell is in the station still gets started.
        Init();
    }

    [Template(Key)]
    internal static void Build(SceneObject root)
    {
        (root.Tag, root.Layer) = ("Drone", Layers.Enemy);
        var flier = root.AddChild("Flier", Vector3.UnitY * Hovering);
        var body = flier.AddChild("Body");
        var looks = root.Runtime.Content.Require<Model>(Model).Instantiate(body);
        var eyes = body.Find("Vis_Eyes")!.Require<Drawable>();
        eyes.Tint = Color.Hex(0x40E0D0);
        var hull = root.Add(new SphereCollider { Radius = 0.55f, Center = flier.LocalPosition });
        root.Add(new Body { IsKinematic = true, HasGravity = false });

        var controller = new AnimatorController();
        controller.Base.State("Flying");
        controller.Base.State(CrashState, new Clip(CrashState, 0.8f) { Show = (_, share) => Tumble(Ease.OutBounce(share)) });
        // The crash run backwards: the share goes from 1 to 0, from lying back to hovering.
        controller.Base.State(ReloadState, new Clip(ReloadState, 1.5f) { Show = (_, share) => Tumble(1 - Ease.InOutSine(share)) });
        var animator = flier.Add(new Animator { Controller = controller });
        var parts = new ProbeParts(
            root.Add<NavAgent>(), body, animator, [.. looks.Renderers.Where(part => part != eyes)], [eyes],
            body.AddEffect(ItemEffects.Sparks));
        var drone = root.Add(new DroneCargoAI(parts, flier.AddChild("EnergyCellRoot", Vector3.UnitY * -0.74f)));
        body.Add(new Wings(drone, body.Find("Vis_WingLeft")!, body.Find("Vis_WingRight")!));

        void Tumble(float share)
        {
            // The collider sits on the root, not on the flier, so its centre has to be moved
            // along, or hits would still land at hovering height. Halfway, at a share of 0.5, both
            // are at 1.275 and the flier is turned by 90 degrees.
            hull.Center = flier.LocalPosition = Vector3.UnitY * float.Lerp(Hovering, Lying, share);
            // At a share of 1 the drone is upside down, which brings the cell from below it to
            // above it, within reach.
            flier.LocalAngles = new Vector3(0, 0, 180 * share);
        }
    }

    /// <summary>They are heard as well, or a cell would seem to vanish when its carrier flies on behind a hedge.</summary>
    private sealed class Wings(ProbeAI drone, SceneObject left, SceneObject right) : Component, IUpdate
    {
        [Inject] private readonly IAudioSystem _audio = null!;
        private double _nextBuzz;

        public void Update()
        {
            if (drone.DroneState == ProbeState.Work && Clock.Time >= _nextBuzz)
            {
                // The random pause is drawn anew after each buzz, so drones that start together
                // drift apart.
                _nextBuzz = Clock.Time + Runtime.Random.Between(1.2f, 2.4f);
                _audio.PlaySound3DAtTransform("event:/Level3/Bumblebee", Object);
            }

            // The sine runs through about 11 beats a second, 32 degrees to either side. In other
            // states the wings rest at 0.
            var beat = drone.DroneState == ProbeState.Work ? 32 * (float)Math.Sin(Clock.Time * 70) : 0;
            (left.LocalAngles, right.LocalAngles) = (new Vector3(0, 0, beat), new Vector3(0, 0, -beat));
        }
    }
}
