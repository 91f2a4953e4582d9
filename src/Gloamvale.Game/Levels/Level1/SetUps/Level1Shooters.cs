/*
 * Prepares the sites of three shooting games by finding their nodes, adding the parts a player
 * uses, and installing an installer for each game together with its spawn groups. The spawn data
 * comes from naming: Group reads the points whose names begin with Pt_ and the group's enum name,
 * Walker makes one creature that patrols those same points, and Round writes points as patrol
 * JSON. Renaming a SpawnType member therefore means renaming its points in the level too. SetUp
 * installs the shared shooting installer first, then the games one by one.
 */
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Minigames.Bugs;
using Gloamvale.Game.Minigames.Dendroid;
using Gloamvale.Game.Minigames.PatrollingUnits;
using Gloamvale.Game.Minigames.Robocat;
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Minigames.Turrets;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Effects;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Spawners;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>The sites of the three shooting games: Mary's basement, Peter's terrace and Agatha's roof.</summary>
internal sealed class Level1Shooters : ILevelSetUp
{
    /// <summary>
    /// The dendroids and robocats bring lists of their own, which are spread in here, so a model
    /// added to those lists needs no change in this place.
    /// </summary>
    public IEnumerable<string> Models =>
        [TurretParts.Model.Key, MinigameBugsBugView.ModelKey, .. DendroidTemplates.Models, .. RobocatTemplates.Models];

    public void SetUp(LevelBuilder level)
    {
        level.Container.Install(new ShootingInstaller());
        SetUpBugs(level);
        SetUpDendroids(level);
        SetUpRobocats(level);
    }

    private static void SetUpBugs(LevelBuilder level)
    {
        var (camera, computer) = (level.Node("Vis_BasementSecurityCamera"), level.AddMachine("Vis_MaryBasementComputer"));
        var eye = camera.AddBeside("BugsCameraPoint");
        // Just the camera's turn about the vertical is taken over, not its tilt. It must be set
        // before the step forward below, because Forward follows from the rotation.
        eye.Rotation = Rotations.FromAngles(0, camera.Angles.Y);

        // Further ahead than the camera, whose view the furniture below it would fill.
        eye.Position += eye.Forward * 0.6f;

        // A material made for this computer alone, so its colour and width touch no other outline.
        var infested = new Material(Shading.Outline);
        infested.Set("_OutlineColor", Color.Hex(0xE84FA0));
        infested.Set("_OutlineWidth", 5);
        level.Container.Install(new MinigameBugsInstaller(new(eye, camera, computer, computer.Add(new SpecialOutlineToggler(infested)))));
        // No template is given, so these items carry an empty one, with just the place and angles
        // of each point.
        level.Container.Install(new SpawnInstaller(Group(level, SpawnType.MinigameBugsWaves)));
    }

    private static void SetUpDendroids(LevelBuilder level)
    {
        var stand = level.Node("Vis_CrabGunInteractable");
        // The box is 1.6 high and its middle is raised by 0.8, so it reaches from the stand's foot
        // up to 1.6.
        var grips = stand.AddChild("CrabGunGrips").AimedAt(new Vector3(1.6f, 1.6f, 1.6f), Vector3.UnitY * 0.8f);
        level.Scene.Add("CrabGunStand").Add(new CrabGunInteractableView(grips.AddButtonFlow()));
        level.Container.Install(new MiniDendroidInstaller(new(stand, level.Node("Zone_RunnersSafe").Add<PlayerZone>())));
        // The runners start at the checkpoint points, but each gets the same round, read from the
        // Pt_RunnersSafe_ points. The walker's round is made of its own group's points; it starts
        // on the first of them, so that group can't be empty.
        level.Container.Install(new SpawnInstaller(
            Group(level, SpawnType.MiniDendroidGun, DendroidTemplates.Turret),
            Group(level, SpawnType.MiniDendroidWaves),
            Group(level, SpawnType.MiniDendroidCheckPoints, DendroidTemplates.Runner, Round(level, "RunnersSafe")),
            Walker(level, SpawnType.MiniDendroidPatrol, DendroidTemplates.Walker)));
    }

    private static void SetUpRobocats(LevelBuilder level)
    {
        // The raised robocat and the target are single nodes looked up by their full names, unlike
        // the numbered points of the groups below.
        level.Container.Install(
            new MinigameRobocatInstaller(new(level.Node("Vis_AgathaRobocatRaised"), level.Node("Pt_MinigameRobocatTarget_01"))));
        level.Container.Install(new SpawnInstaller(
            Group(level, SpawnType.MinigameRobocatGun, RobocatTemplates.Turret),
            Group(level, SpawnType.MinigameRobocatWavesRanged),
            Group(level, SpawnType.MinigameRobocatWavesMelee),
            Walker(level, SpawnType.MinigameRobocatPatrol, RobocatTemplates.Walker)));
    }

    /// <summary>The points of waves have no template: each wave names its own.</summary>
    private static SpawnData Group(LevelBuilder level, SpawnType group, string template = "", string? data = null) => new(
        group, [.. level.Nodes($"Pt_{group}_").Select(point => new SpawnItemData(template, point.Position, point.Angles, null, data))]);

    /// <summary>One creature, whose round the group's points are.</summary>
    private static SpawnData Walker(LevelBuilder level, SpawnType group, string template) =>
        new(group, Group(level, group, template, Round(level, $"{group}")).spawnData[..1]);

    /// <summary>
    /// Takes the middle part of the name, without Pt_ or the last underscore: "RunnersSafe" reads
    /// Pt_RunnersSafe_ and whatever follows. The points are written in the order in which Nodes
    /// returns them, and that is the order of the round.
    /// </summary>
    private static string Round(LevelBuilder level, string points) =>
        Json.Write(new PatrolData { patrolPoints = [.. level.Nodes($"Pt_{points}_").Select(point => point.Position)] });
}
