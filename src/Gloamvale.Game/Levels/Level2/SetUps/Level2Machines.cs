using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Core;
using Gloamvale.Game.Story.Basement;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Damage;
using Gloamvale.Game.World.Effects;
using Gloamvale.Game.World.Hazards;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Props;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Levels.Level2.SetUps;

/// <summary>The numbers by which saves know the basement's machines.</summary>
internal enum BasementFlag
{
    Portal = 0,
    Nurse = 1,
    Librarian = 2,
    Float = 3,
    Sluice = 4,
}

/// <summary>Turrets, cameras, gas, the two valves and the two lifts.</summary>
internal sealed class Level2Machines : ILevelSetUp
{
    public const float Storey = 3.5f;

    public void SetUp(LevelBuilder level)
    {
        AddTurret(level, BasementFlag.Nurse);
        AddTurret(level, BasementFlag.Librarian);
        AddCamera(level, "LostCamera");
        AddCamera(level, "DenCamera");
        level.Nodes("Zone_Gas").ForEach(AddGas);
        level.Container.BindInstance(new WaterValveRefs(AddFloat(level), AddSluice(level)));
        AddLifts(level);
    }

    private static void AddTurret(LevelBuilder level, BasementFlag name)
    {
        SceneObject Part(string part) => level.Node($"Vis_{name}{part}");
        var (stand, head) = (Part(""), Part("Head"));
        stand.Layer = Layers.Glass; // The one among the solid layers on which bats look for whom they hit.
        stand.Add(new SolidObstacle(
            stand.Add(new BoxCollider { Center = Vector3.UnitY, Size = new Vector3(0.7f, 2, 0.7f), Surface = "Metal" })));
        var face = head.Require<MeshRenderer>();
        var turret = stand.Add(new Turret(head, head.AddChild("FirePoint", new Vector3(0, -0.06f, 0.9f)), head.AddStunSparks())
        {
            MeshRenderers = [stand.Require<MeshRenderer>(), face],
            Lights = face.OwnMaterial(Array.FindIndex(face.Materials, material => material.Shading == Shading.Unlit)),
            CollisionInvokers = [stand.Add<BulletTriggerInvoker>()],
        });
        var save = stand.Add(new TurretSaveComponent((int)name, turret));
        level.Container.BindInstance<SaveComponentBase>(save);
        Part("Button").Boxed(margin: 0.06f)
            .Add(new TurrelBtn(turret, save, Part("Lamps").Require<MeshRenderer>(), Part("Monitor").Require<MeshRenderer>()));
    }

    private static void AddCamera(LevelBuilder level, string name)
    {
        var (body, signal) = (level.Node($"Vis_{name}").Boxed(margin: 0.1f), level.Node($"Vis_{name}Light").Require<MeshRenderer>());
        signal.Tint = SignalLamp.Green;
        body.Add(new SecurityCameraController(
            level.Node($"Zone_{name}").Add<PlayerZone>(), signal, body.Require<MeshRenderer>(), body.AddStunSparks()));
    }

    private static void AddGas(SceneObject zone)
    {
        zone.Add<ToxicSmokeController>();
        var size = zone.Scale * 2;
        var style = new ParticleStyle
        {
            Rate = size.X * size.Z / 6,
            Area = new Vector3(size.X - 1, 1, size.Z - 1),
            Lifetime = (3, 5),
            Speed = (0.05f, 0.2f),
            Size = (1.1f, 1.6f),
            StartColor = Color.Hex(0xB6E85A, 0.4f),
            EndColor = Color.Hex(0x6FB03A, 0),
            FadeIn = 0.3f,
        };
        zone.AddBeside("Fumes", -Vector3.UnitY * 0.6f).Add(new ParticleEmitter(style, Spots.Puffs())).PlayInFull();
    }

    private static DoorVertical AddValvePanel(LevelBuilder level, BasementFlag name, float travel)
    {
        var part = level.Node($"Vis_{name}").Add(new WaterBasementSaveComponent((int)name));
        level.Container.BindInstance<SaveComponentBase>(part);
        var isFloat = name == BasementFlag.Float;
        var socket = level.Node($"Pt_{name}PanelSocket");
        return level.Node($"Vis_{name}Panel").Boxed(margin: 0)
            .Add(new DoorVertical(socket, part) { Water = isFloat, Opened = isFloat, VerticalValue = travel });
    }

    private static DoorVertical AddFloat(LevelBuilder level)
    {
        var deck = level.Node("Zone_FloatDeck");
        deck.Add(new FloatDeck(level.Node("Vis_Float"), new Bounds(deck.Position - deck.Scale, deck.Position + deck.Scale), Storey));
        return AddValvePanel(level, BasementFlag.Float, Storey);
    }

    private static DoorVertical AddSluice(LevelBuilder level)
    {
        var panel = AddValvePanel(level, BasementFlag.Sluice, 2.5f);
        var obstacle = level.Node("Pt_Sluice").Add(new NavObstacle { Center = Vector3.UnitY, Size = new Vector3(2.6f, 2.4f, 0.3f) });
        panel.OnChangeState += () => obstacle.Enabled = !panel.Opened;
        var (gate, portal) = (level.Node("Vis_Sluice"), level.Scene.Runtime.Drawing.Rooms.FindPortal("Sluice")!);
        portal.IsOpen = false;
        level.Scene.Routines.Start(ShowLaundry(gate.Position.Y));
        return panel;

        IEnumerator<Wait> ShowLaundry(float shut)
        {
            while (gate.Position.Y == shut)
                yield return Wait.NextFrame;
            portal.IsOpen = true;
        }
    }

    private static void AddLifts(LevelBuilder level)
    {
        var shelf = Piston("LostLift").Add(new Lift(Storey - 0.06f));
        level.Nodes("Vis_LostLiftButton").ForEach(button => button.Boxed().Add(new Elevetor(shelf)));
        var grotto = Piston("GrottoLift").Add(new Elevator(Storey - 0.06f, "event:/Level2/Elevator"));
        level.Nodes("Vis_GrottoLiftButton").ForEach(button => button.Boxed().Add(new ButtonElevator(grotto)));

        SceneObject Piston(string name)
        {
            var piston = level.Node($"Vis_{name}");
            level.Node($"Vis_{name}Button1").SetParent(piston);
            piston.Add(new Body { IsKinematic = true });
            return piston;
        }
    }
}
