/*
 * Builds the charging station and the launch button out of model nodes, and binds one data object
 * for each so that their controllers can be given the scene objects. Counters and lamp are hung
 * below the can first, then the station's view is created from them.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Levels.Level3.SetUps;

/// <summary>The charging station and the red button.</summary>
internal sealed class Level3Dock : ILevelSetUp
{
    /// <summary>
    /// Ties a text's reach to its size: the station's 0.44 counters reach 39.6 units, the panel's
    /// 0.2 counter 18.
    /// </summary>
    private const float ReadFromSizes = 90;

    private static readonly ParticleStyle Splash = new()
    {
        Burst = 50,
        Duration = 0.1f,
        Cone = 30,
        Lifetime = (0.8f, 1.5f),
        Speed = (2.5f, 5),
        Size = (0.1f, 0.24f),
        Pull = new Vector3(0, -6, 0),
        StartColor = Color.Hex(0xFFF08A),
        EndColor = Color.Hex(0xFFC020, 0),
    };

    public void SetUp(LevelBuilder level)
    {
        var (can, lamp) = (level.Node("Vis_Station"), level.Node("Vis_StationButton"));
        List<WorldText> counters = [.. level.Nodes("Pt_StationCounter").Select(place => AddCounter(place, 0.44f))];
        // Lamp and counters become children of the can, so they follow it when it moves.
        foreach (var part in counters.Select(counter => counter.Object).Append(lamp))
            part.SetParent(can);
        lamp.Require<Drawable>().Tint = SignalLamp.Yellow;
        can.Add(new NavObstacle { Size = new Vector3(2.6f, 3, 2.6f) });
        var sparks = can.AddChild("Funnel", Vector3.UnitY * 2.4f).AddEffect(Splash);
        var station = level.Usable(can.Name, "Col_Station", new ShipChargingStationView(lamp.Require<Drawable>(), counters, sparks));

        var button = level.Usable("Vis_ShipButton", "Col_ShipButton", new InteractableObject());
        // Renamed only after Usable has found the node under its model name, Vis_ShipButton.
        button.Object.Name = "ShipButton";
        // The outline is added to the drawn button, not to the collider that stands in for it.
        level.Container.BindInstance(
            new ShipChargingControllerData(
                station, level.Node("Pt_Departure"), level.Node("Pt_ShipPanel"), button.Object.Add<OutlineToggler>()));
        level.Container.BindInstance(
            new ActivateSpaceShipPanelData(button, AddCounter(level.Node("Pt_PanelCounter"), 0.2f), level.Node("Vis_Dewdrop")));
    }

    private static WorldText AddCounter(SceneObject place, float size) =>
        place.Add(new WorldText { FontSize = size, FacesViewer = false, Tint = Color.Hex(0xFFE04A), Reach = size * ReadFromSizes });
}
