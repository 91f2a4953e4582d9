/*
 * Wires up the portal of the second level on nodes that the level already holds. SetUp makes the
 * two slots and hands them to the panel with the hand button and the ring from AddRing, so the
 * ring exists before the panel does. The panel's save component is bound in the container, and the
 * throne gets an activation panel of its own. Nodes are found by name, so a renamed one breaks the
 * wiring.
 */
using Gloamvale.Game.Story.Basement;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Effects;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Props;

namespace Gloamvale.Game.Levels.Level2.SetUps;

/// <summary>The ring, the panel that opens it, and the throne that wakes its key.</summary>
internal sealed class Level2Portal : ILevelSetUp
{
    public void SetUp(LevelBuilder level)
    {
        Drawable Looks(string name) => level.Node($"Vis_{name}").Require<MeshRenderer>();
        PortalBtn Button(string name, PortalKey key) => level.Node($"Vis_Portal{name}").Boxed(margin: 0.04f).Add(new PortalBtn(key));
        // One name leads to four nodes: "Key" needs Vis_PortalKeySlot, Pt_PortalKeyPivot,
        // Vis_PortalKeyLamps and Vis_PortalKeyMonitor.
        PortalSlot Slot(string name, PortalKey key) =>
            new(Button($"{name}Slot", key), level.Node($"Pt_Portal{name}Pivot"),
                [Looks($"Portal{name}Lamps"), Looks($"Portal{name}Monitor")]);

        var (key, card) = (Slot("Key", PortalKey.AlienKeyActivated), Slot("Card", PortalKey.CardRed));
        // The level's quest looks the panel up by this object's name, so it must stay the type's
        // name.
        var panel = level.Scene.Add(nameof(PortalPanelController), level.Node("Vis_PortalButton").Position)
            .Add(new PortalPanelController(key, card, Button("Button", PortalKey.Hand), AddRing(level))
            {
                RedButtonGlass = level.Node("Vis_PortalGlass"),
                AlarmLamps = Looks("AlarmLamps"),
                NeighborDestination = level.Node("Pt_NeighborDestination"),
                PlayerPlace = level.Node("Pt_PortalStand"),
            });
        level.Container.BindInstance<SaveComponentBase>(panel.Object.Add(new PortalAlienSaveComponent((int)BasementFlag.Portal, panel)));

        var joystick = level.Node("Vis_ThroneJoystick");
        level.Node("Vis_Throne").Boxed(margin: 0).Add(new AlienKeyButtonActivationPanel(
            level.Node("Pt_ThroneKeyRest"), level.Node("Pt_ThroneStand"), joystick, Looks("ThroneLamps")));
        joystick.AimedAt(new Vector3(0.3f, 0.6f, 0.3f), Vector3.UnitY * 0.3f).Add(new Remark("THRONE_LEVER"));
    }

    private static PortalRing AddRing(LevelBuilder level)
    {
        var (middle, trigger, gangway) = (level.Node("Pt_Ring"), level.Node("Zone_EndGame"), level.Model["Vis_Gangway"]);

        // The zone begins a little before the whirl, so that the player doesn't stand waiting in its light.
        (trigger.Position, trigger.LocalScale) = (trigger.Position + middle.Forward * 0.3f, trigger.LocalScale + Vector3.UnitZ * 0.3f);
        var burst = WorldEffects.Sparks with { Burst = 120, Area = new(1.5f), Size = (0.1f, 0.3f), StartColor = Color.Hex(0xF0C8FF) };
        var teleportation = middle.AddParticles(burst, -Vector3.UnitY * 1.6f).Object;
        // Switched off here and handed to EndGame, so no sparks fly when the level starts.
        teleportation.IsActive = false;
        var exit = new GameOverHelperData(trigger.Add(new EndGame(teleportation)));
        level.Container.Bind<GameOverHelper>().AndInterfaces().WithArguments(exit).Eager();

        var whirl = RingWhirl.Add(middle);
        whirl.LocalPosition = Vector3.UnitZ * 0.05f;
        // The open whirl and the zone go in as one list, while the shut whirl goes in by itself.
        return middle.Add(new PortalRing(level.Node("Vis_RingTeeth"), gangway.Object, gangway.Extras.Number("raised"),
            RingWhirl.Add(middle, isOpen: false), [whirl, trigger]));
    }
}
