/*
 * Assembles the scene objects of the neighbour, the policeman and two drones, one builder for each
 * template key. The builders share AddBody, which gives the root its collider, agent, voice and
 * overlay, and then add the enemy's own component. The cue tables go to EnemyVoice, which looks a
 * sound up by clip event, animation trigger or cue name.
 */
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.People.Markers;
using Gloamvale.Game.Skins;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Ai;

/// <summary>The enemies' bodies, voices, and the part of their tuning that is the same in all modes.</summary>
public static class EnemyTemplates
{
    /// <summary>
    /// The neighbour and the policeman share this one array, so a change affects both.
    /// </summary>
    private static readonly CustomStunTime[] BatTimes = [new(StunType.BrokenNeck, 7), new(StunType.Minecraft, 6)];

    /// <summary>
    /// EnemyVoice builds a dictionary from the names, so a name may occur only once in a table, or
    /// it throws. It stretches each Pause by a random factor from 1 to 1.5: the 11 of Calm becomes
    /// 11 to 16.5 seconds. Without a Pause, a cue is heard each time.
    /// </summary>
    private static readonly SoundCue[] NeighborCues =
    [
        new("StepLeft", "event:/Neighbour/Boot"),
        new("StepRight", "event:/Neighbour/Bucket"),
        new("Land", "event:/Neighbour/Bucket"),
        new("Stamp", "event:/Neighbour/Bucket"),
        new("Splash", "event:/General/Splash"),
        new("Pour", "event:/Enemies/Pour"),
        new("Taste", "event:/Enemies/Slurp"),
        new("TakeOff", "event:/Neighbour/Heave"),
        new("Startle", "event:/Neighbour/Startle", Pause: 1),
        new("Grab", "event:/Neighbour/Gloat"),
        new("angry", "event:/NeighborAngryRuk"),
        new("stunned", "event:/Neighbour/Oof"),
        new(EnemyVoice.Calm, "event:/Neighbour/Hum", Pause: 11),
        new(EnemyVoice.Doubt, "event:/Neighbour/Doubt", Pause: 3),
        new(EnemyVoice.Hunt, "event:/Neighbour/Hunt", Pause: 4),
    ];

    /// <summary>
    /// Doubt has no entry, as EnemyVoice says it only for a Neighbor.
    /// </summary>
    private static readonly SoundCue[] PolicemanCues =
    [
        new("StepLeft", "event:/Policeman/Step"),
        new("StepRight", "event:/Policeman/Step"),
        new("Land", "event:/Policeman/Step"),
        new("Stamp", "event:/Policeman/Step"),
        new("Write", "event:/Policeman/Write"),
        new("Bite", "event:/Policeman/Munch"),
        new("Sip", "event:/Enemies/Slurp"),
        new("Snore", "event:/Policeman/Snore"),
        new("Startle", "event:/Policeman/Startle", Pause: 1),
        new("Grab", "event:/Policeman/Gloat"),
        new("angry", "event:/PolicemanAngry"),
        new("stunned", "event:/Policeman/Oof"),
        new(EnemyVoice.Calm, "event:/Policeman/Hum", Pause: 16),
        new(EnemyVoice.Hunt, "event:/Policeman/Whistle", Pause: 3),
    ];

    /// <summary>
    /// Without a Calm entry, a walking drone makes no sound but its steps, because EnemyVoice
    /// ignores a cue that it can't find.
    /// </summary>
    private static readonly SoundCue[] DroneCues =
    [
        new("Step", "event:/Scorpion/Step"),
        new("Fire", "event:/Scorpion/Fire"),
        new("alert", "event:/Scorpion/Alert", Pause: 1),
        new("stunned", "event:/Scorpion/Crash"),
    ];

    [Template(nameof(Neighbor))]
    internal static void BuildNeighbor(SceneObject root)
    {
        // With so little acceleration, a player who runs at once gains a few steps.
        AddBody(root, radius: 0.35f, Man.Height, NeighborCues).Acceleration = 5;
        // RunSpeed is only a base: when the enemy starts, BaseAI multiplies it by the
        // speedMultiplicator of the difficulty.
        var neighbor = root.Add(new Neighbor
        {
            WalkSpeed = 1.5f,
            RunSpeed = 3.6f,
            SwimSpeed = 1.6f,
            ClipSpeeds = (1.5f, 4.5f),
            PatrolMode = PatrolMode.Loop,
            CustomStunTime = BatTimes,
        });
        root.Add(new TargetTriggersInteractor(neighbor));
        root.Add<SilverCardPocket>();
        root.AddChild(Hint.Anchor, Vector3.UnitY * 0.9f);
    }

    [Template(nameof(Policeman))]
    internal static void BuildPoliceman(SceneObject root)
    {
        // Sets the policeman's priority one above what AddBody leaves, and so apart from the
        // neighbour's.
        AddBody(root, radius: 0.4f, Man.Height, PolicemanCues).Priority++;
        root.Add(new Policeman
        {
            WalkSpeed = 1.2f,
            RunSpeed = 3.4f,
            ClipSpeeds = (1.2f, 3.5f),
            PatrolMode = PatrolMode.Loop,
            CustomStunTime = BatTimes,
        });
    }

    [Template(ScorpionDrone.Key)]
    internal static void BuildScrapDrone(SceneObject root) => BuildDrone(root, "Models/People/Scorpion");

    [Template(ScorpionDrone.IvoryKey)]
    internal static void BuildIvoryDrone(SceneObject root)
    {
        BuildDrone(root, "Models/People/ScorpionIvory");

        // It lives in a glasshouse, through whose walls it would be drawn from everywhere.
        root.GetAllInChildren<SkinnedRenderer>(includeInactive: true).ForEach(part => part.Reach = 32);
    }

    private static void BuildDrone(SceneObject root, string modelKey)
    {
        // The skin has to be built first, since the drone is handed the FirePoint found in it. A
        // new model must therefore contain a child of that name.
        var model = root.Runtime.Content.Require<Model>(modelKey);
        var skin = CharacterSkin.Build(root.AddChild("Model"), model, model);
        AddBody(root, radius: 0.5f, height: 1.1f, DroneCues);
        root.Add(new ScorpionDrone(skin.Object.Find("FirePoint")!) { ClipSpeeds = (1.8f, 3.6f), PatrolMode = PatrolMode.Loop });
    }

    /// <summary>
    /// EnemyVoice requires a BaseAI on the same object when it wakes, yet the builders add that
    /// only after this call. The root must therefore not wake before its builder is done.
    /// </summary>
    private static NavAgent AddBody(SceneObject root, float radius, float height, SoundCue[] cues)
    {
        root.Layer = Layers.Enemy;
        // Raising the centre by half the height puts the capsule's lower end at the root's origin:
        // a height of 1.1 gives a centre at 0.55.
        root.Add(new CapsuleCollider { Radius = radius, Height = height, Center = Vector3.UnitY * height / 2 });
        // Being kinematic and without gravity, the body is not pushed about by physics, which
        // would work against the agent.
        root.Add(new Body { IsKinematic = true, HasGravity = false });
        root.Add<HandlerActivateFunctionalComponent>();
        root.Add(new EnemyVoice(cues));
        root.Add<EnemyOverlay>();
        // The agent is returned so that a builder can adjust it, as the neighbour's does by
        // lowering Acceleration from 8 to 5.
        return root.Add(new NavAgent { Speed = 0, Acceleration = 8, TurnSpeed = 540 });
    }
}
