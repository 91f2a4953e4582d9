/*
 * Turns the model's static machines into working ones for Agatha's quests. SetUp wires the
 * cameras' control box, then the crane, and then the generator before the computer, since the
 * computer takes the generator's flow. RaiseBridge moves the bridge from its modelled, lowered
 * place to the raised one and returns the action that fits the cable to it. AddCrane subscribes
 * that action to the crane's Moved event, so that the cable follows each later move.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Story.Town;
using Gloamvale.Game.Story.Town.Errands;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Effects;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>Agatha's machines: the cameras' box, the crane with its bridge, the generator, the computer and the giant cat.</summary>
internal sealed class Level1Inventions : ILevelSetUp
{
    private const string Barriers = "Zone_BridgeBlock";

    private static readonly ParticleStyle Smoke = new()
    {
        Rate = 7,
        MostParticles = 20,
        Lifetime = (1.5f, 2.4f),
        Speed = (0.1f, 0.3f),
        Size = (0.15f, 0.25f),
        Growth = 4,
        Pull = new Vector3(0, 0.9f, 0),
        StartColor = Color.Hex(0xAB9AD1, 0.55f),
        EndColor = Color.Hex(0x626A8A, 0),
    };

    /// <summary>
    /// The order counts, because AddComputer pairs these rows with the "Pt_AgathaScreen_" nodes one
    /// by one. Swapping two rows swaps what two screens say.
    /// </summary>
    private static readonly (AgathaRobocatComputer.Status Needs, uint Color, string Term)[] Screens =
    [
        (AgathaRobocatComputer.Status.Fuel, 0xFFB347, "AGATHA_SCREEN_FUEL"),
        (AgathaRobocatComputer.Status.Memory, 0xF0B3C0, "AGATHA_SCREEN_MEMORY"),
        (AgathaRobocatComputer.Status.QuestStarted, 0x8FBDE3, "AGATHA_SCREEN_STARTED"),
        (AgathaRobocatComputer.Status.QuestCompleted, 0x8CF5A0, "AGATHA_SCREEN_COMPLETED"),
    ];

    public IEnumerable<string> Models => [ErrandProps.ModelKey];

    public void SetUp(LevelBuilder level)
    {
        var box = level.Node("Vis_AgathaCameraControl").Boxed();
        var looks = box.Require<MeshRenderer>();
        // The lamps are the first unlit material of the box's mesh. The model must have one, as
        // FindIndex gives -1 otherwise.
        box.Add(new AgathaCamerasControlBox(
            ["Vis_AgathaCamera1", "Vis_AgathaCamera2", "Vis_AgathaCamera3"],
            lamps: looks.OwnMaterial(Array.FindIndex(looks.Materials, material => material.Shading == Shading.Unlit))));
        AddCrane(level);
        AddComputer(level, AddGenerator(level.Node("Vis_AgathaGenerator")));

        var cat = level.Node("Vis_AgathaRobocatRaised");
        cat.Add<AgathaRobocatRoofView>();
        ErrandProps.Dress(cat.AddChild("CatLids"), "CatLids", reach: float.PositiveInfinity);
    }

    /// <summary>It is modelled lowered, as a way into the neighbour's house.</summary>
    /// <returns>Winds its cable wherever it hangs.</returns>
    public static Action RaiseBridge(LevelBuilder level)
    {
        var (bridge, cable) = (level.Node("Vis_AgathaPlatform"), level.Node("Vis_AgathaCable"));
        // Both measures must be read before the bridge is moved on the next line, since only now
        // does its height tell where lowered is.
        var (loweredY, cableLength) = (bridge.Position.Y, cable.Require<MeshRenderer>().Mesh.Bounds.Size.Y);
        bridge.Position = level.Node("Pt_AgathaPlatformRaised").Position;
        level.Nodes(Barriers).ForEach(static barrier => barrier.Add(new NavObstacle { Size = new Vector3(2) }));
        WindCable();
        return WindCable;

        // The cable is modelled for the lowered bridge, at a scale of 1, and shortens by as much
        // as the bridge has risen. With a cable of 8 and a bridge 4 above its lowered place, the
        // scale is 1 - 4 / 8 = 0.5.
        void WindCable() => cable.LocalScale = new Vector3(1, 1 - (bridge.Position.Y - loweredY) / cableLength, 1);
    }

    private static void AddCrane(LevelBuilder level)
    {
        var (post, bridge) = (level.Node("Vis_AgathaBridgeSwitch"), level.Node("Vis_AgathaPlatform"));
        // Taken before RaiseBridge runs at the end of this statement chain; afterwards the
        // bridge's height would be the raised one.
        var loweredY = bridge.Position.Y;
        var flow = post.Boxed().Add(new InteractableFlow())
            .AddStateIfDoesNotExist(AgathaPlatformBaseView.CamerasActive, SpecialButtonStates.Locked)
            .AddStateIfDoesNotExist(AgathaPlatformBaseView.AwaitingKey, SpecialButtonStates.UseKey);
        var card = ErrandProps.Dress(post.AddChild("Card", new Vector3(0, 0.8f, 0.22f)), "KeyCard");
        var foot = level.Node("Zone_AgathaBridgeSwitch").Add<PlayerZone>();
        // The left side of += is evaluated first, so the view is built and added while the bridge
        // is still lowered. Only then does RaiseBridge lift it, and the action it returns becomes
        // the handler.
        post.Add(new AgathaPlatformBaseView(flow, card, foot, bridge, level.Nodes(Barriers)) { PlatformLoweredY = loweredY }).Moved +=
            RaiseBridge(level);
        // Kinematic, so that the bridge goes where code puts it and does not fall or give way
        // under a load.
        bridge.Add(new Body { IsKinematic = true });
    }

    private static InteractableFlow AddGenerator(SceneObject generator)
    {
        var flow = generator.Boxed().Add(new InteractableFlow());
        // Built stopped and with a rate of 0, so nothing shows until it is played, and then as one
        // burst of 20. The smoke below runs from the start.
        var sparks = generator.AddParticles(
            WorldEffects.Sparks with { Rate = 0, Burst = 20, Duration = 0 }, new Vector3(0.3f, 1.1f, 0), plays: false);
        sparks.Object.Add(new AgathaRobocatSparkEffect(sparks));
        var smoke = generator.AddParticles(Smoke, new Vector3(-0.78f, 2.15f, 0));
        generator.Add(new AgathaRobocatGenerator(flow, [sparks.Object, smoke.Object]));
        return flow;
    }

    private static void AddComputer(LevelBuilder level, InteractableFlow generator)
    {
        var computer = level.Node("Vis_AgathaComputer").Boxed(margin: 0.08f);
        var button = ErrandProps.Dress(computer.AddChild("Button", new Vector3(-1.35f, 0, 0.35f)), "Button").Boxed(margin: 0.08f);
        // The button is an object of its own, so the bridge passes its interaction on to the
        // computer.
        button.Add(new InteractionBridge(computer));
        var lid = ErrandProps.Dress(button.AddChild("Lid", new Vector3(0, 0.08f, -0.17f)), "ButtonLid");
        // All screens share this one mesh and one material. Their colours are therefore handed to
        // each screen separately, as tinting the material would change them all.
        var (glass, glow) = (Shapes.Box(new Vector3(0.73f, 0.53f, 0.004f)), new Material(Color.White, Shading.Unlit));
        List<AgathaRobocatComputerScreen> screens = [];
        // Zip stops at the shorter list: a fifth node would stay blank, and a missing one would
        // leave the last status without a screen, in both cases without an error.
        foreach (var (point, (needs, color, term)) in level.Nodes("Pt_AgathaScreen_").Zip(Screens))
        {
            screens.Add(new(point.Add(new MeshRenderer(glass, glow) { Reach = 15, CastsShadow = false }), Color.Hex(color), needs));
            // The glass is 0.004 thick and so reaches 0.002 from its middle; at 0.01 the caption
            // stands clear of it.
            var caption = point.AddChild("Caption", Vector3.UnitZ * 0.01f);
            caption.LocalAngles = new Vector3(0, 180, 0);
            caption.Add(new WorldText { Term = term, FontSize = 0.13f, Reach = 15, FacesViewer = false });
        }

        // The inner Add runs first, so the computer already has its own flow when this component
        // is added.
        computer.Add(new AgathaRobocatComputer(computer.Add(new InteractableFlow()), generator, screens, lid));
    }
}
