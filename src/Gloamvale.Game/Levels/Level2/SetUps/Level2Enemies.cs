using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Core;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Effects;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Levels.Level2.SetUps;

/// <summary>The neighbour, and the two who tell on the player: the flying smoke alarm and the frog.</summary>
internal sealed class Level2Enemies : ILevelSetUp
{
    private const string ProbeModel = "Models/Level2/Probe";
    private const float ProbeHeight = 2.05f;
    private static readonly ParticleStyle Dizziness =
        WorldEffects.Sparks with { Burst = 16, Area = new(1.4f, 0.3f, 0.6f), Size = (0.08f, 0.16f), StartColor = Color.Hex(0xFFE066) };

    public IEnumerable<string> Models => ["Models/People/Neighbor", ProbeModel];

    public void SetUp(LevelBuilder level)
    {
        NpcPatrolPointSet[] rounds = [new(level.Nodes("Pt_NeighborPatrol1_")), new(level.Nodes("Pt_NeighborPatrol2_"))];
        NpcSpawnData[] neighbor = [new(nameof(Neighbor), rounds, level.Node("Pt_Neighbor"))];
        level.Container.Install(new LevelSpawnerInstaller(new NpcLevelSpawnData(neighbor, neighbor)));

        PatrolPointSet Behind(string guard, string room) => new(level.Node(guard).Require<LockBase>(), level.Nodes($"Pt_Probe{room}_"));
        var round = level.Nodes("Pt_ProbeNave_");
        level.Container.Bind<AlienProbeBasementPatrolPointModel>().AndInterfaces().WithArguments(new AlienProbeBasementPatrolPointData(
            AddProbe(level.Scene.Add("Probe", round[2].Position)),
            [Behind("Vis_LeverMonitor", "Lost"), Behind("Vis_WardDoorLock", "Ward"), Behind("Vis_DenDoorLock", "Den")],
            round));

        level.Container.BindInstance(AddFrog(level.Node("Vis_Frog"), level.Node("Vis_FrogThroat"), level.Node("Vis_FrogLids")));
        level.Container.Bind<BasementFog>().Eager();
    }

    private static ProbeAI AddProbe(SceneObject root)
    {
        (root.Tag, root.Layer) = ("Drone", Layers.Enemy);
        root.Add(new Body { IsKinematic = true });
        var hitBox = root.Add(new SphereCollider { Center = Vector3.UnitY * ProbeHeight, Radius = 0.42f });
        var (body, floor) = (root.AddChild("Body", hitBox.Center), root.AddChild("Spot", Vector3.UnitY * 0.06f));
        var shell = body.AddChild("Shell");
        root.Runtime.Content.Require<Model>(ProbeModel).Instantiate(shell);
        shell.Add(new ObjectSineMover { Speed = 2.4f, MoveScale = Vector3.UnitY * 0.05f, RotScale = new Vector3(0, 0, 5) });
        var parts = shell.GetAllInChildren<MeshRenderer>().ToDictionary(part => part.Object.Name);
        parts["Vis_Rotor"].Object.Add(new ObjectRotator(Vector3.UnitY * 900));
        var light = Spots.Shine();
        Drawable[] lights = [parts["Vis_Eye"], floor.Add(new MeshRenderer(Shapes.Plane(3.4f, 3.4f), light) { CastsShadow = false })];
        lights.Show(Color.Hex(0x6FD8F0));

        void Hover(float share) => body.LocalPosition = hitBox.Center = Vector3.UnitY * float.Lerp(0.2f, ProbeHeight, share);
        var states = new AnimatorController();
        states.Base.State("Flying", new Clip("Flying", 1));
        states.Base.State(ProbeAI.CrashState, new Clip("Crash", 0.8f) { Show = (_, share) => Hover(1 - Ease.OutBounce(share)) });
        states.Base.State(ProbeAI.ReloadState, new Clip("Reload", 1.8f) { Show = (_, share) => Hover(Ease.InOutSine(share)) });
        return root.Add(new ProbeAI(new ProbeParts(
            root.Add(new NavAgent { Priority = 90 }), body, body.Add(new Animator { Controller = states }), [parts["Vis_Probe"]], lights,
            body.AddParticles(WorldEffects.Sparks, Vector3.Zero, plays: false))));
    }

    private static BasementFogView AddFrog(SceneObject frog, SceneObject throat, SceneObject lids)
    {
        throat.SetParent(frog);
        lids.SetParent(frog);
        frog.Add(new BoxCollider { Center = new Vector3(0, 1, -0.2f), Size = new Vector3(1.9f, 2, 1.9f) });
        var states = new AnimatorController().With(ParameterKind.Trigger, BasementFogView.FrogTrigger);
        var breathing = states.Base.State("Breathing", Swelling(2.6f, 0.12f, times: 1).Looping());
        var croaking = states.Base.State("Croaking", Swelling(1.1f, 0.8f, times: 2));
        breathing.To(croaking).On(BasementFogView.FrogTrigger);
        croaking.To(breathing).AtEnd();

        // Its zone lies around the key, where the player lingers.
        var ears = frog.AddChild("Ears", new Vector3(0, 0.5f, 1.5f));
        ears.Add(new SphereCollider { IsTrigger = true });
        var sparks = frog.AddParticles(Dizziness, new Vector3(0, 2.2f, 0.6f)).Object;
        return frog.Add(new BasementFogView(
            frog.Add(new Animator { Controller = states }), frog.GetAllInChildren<MeshRenderer>(includeInactive: true), lids, sparks,
            ears.Add<PlayerZone>()));

        Clip Swelling(float seconds, float growth, int times) => new("Swelling", seconds)
        {
            Show = (_, share) => throat.LocalScale = new Vector3(1 + growth * MathF.Abs(MathF.Sin(share * times * MathF.PI))),
        };
    }
}
