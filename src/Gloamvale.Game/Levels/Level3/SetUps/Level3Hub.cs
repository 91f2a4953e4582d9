/*
 * Makes the hub's furniture usable: the box with its launch mechanism, the chest, the shop
 * terminal, and a tablet that exists twice. One copy lies on its node to be interacted with; the
 * other is attached to the player, inactive, and reaches the container as AlienTabletData.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Levels.Level3.Films;
using Gloamvale.Game.Player;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.World;

namespace Gloamvale.Game.Levels.Level3.SetUps;

/// <summary>The customs desk, the tablet, the vending flower, and the ring with what came through it.</summary>
internal sealed class Level3Hub : ILevelSetUp
{
    private const string TabletModel = "Models/Level3/Tablet";

    public IEnumerable<string> Models => [TabletModel, Arrival.Toaster];

    public void SetUp(LevelBuilder level)
    {
        var box = level.Usable("Vis_TriangleCap", "Col_HubBox", new InteractableObject());
        var desk = level.Node("Pt_Chest").AddChild("LaunchMechanism");
        // The mechanism sits at the chest but is given the box, a different object, to work with.
        desk.Add(new LaunchMechanismController(box, desk.AddEffect(ItemEffects.Sparks)));
        var chest = level.Usable("Vis_ChestLid", "Col_Chest", new InteractableObject());
        level.Container.BindInstance(new ChestInventoryControllerData(chest, chest.Object));
        level.Node("Col_Terminal").Add<TerminalShopController>();
        level.Show(Arrival.Toaster, level.Node("Pt_Toaster").AddChild("Toaster"));

        var lying = level.Node("Pt_Tablet").AddChild("Tablet");
        level.Show(TabletModel, lying);
        lying.LocalScale = new Vector3(0.6f);
        // Sized before the 0.6 scale of its object, which makes it 0.42 by 0.12 by 0.3 in the
        // world.
        lying.Add(new BoxCollider { Size = new Vector3(0.7f, 0.2f, 0.5f) });
        lying.Add<InteractableObject>();

        // Data is read straight after Add, so it has to be set in OnAttach; in OnStart it would
        // still be null here.
        level.Container.BindInstance(level.Player.Add(new HeldTablet()).Data);
    }

    // Added here and not to the hands, which make their anchor only when they wake.
    private sealed class HeldTablet : Component
    {
        public AlienTabletData Data { get; private set; } = null!;

        protected override void OnAttach()
        {
            // Two objects, so that the outer one can take the hand's pose while the body keeps its
            // own turn of -90 degrees.
            var tablet = Object.AddChild("HeldTablet");
            var body = tablet.AddChild("Body");
            Runtime.Content.Require<Model>(TabletModel).Instantiate(body).Renderers.ToList().ForEach(part => part.CastsShadow = false);
            (body.LocalAngles, tablet.LocalScale, tablet.IsActive) = (new Vector3(-90, 0, 0), new Vector3(0.62f), false);
            // Comes after the model is instantiated, so that its parts get the layer too.
            tablet.SetLayerOfTree(Layers.ItemInHands);
            Data = new AlienTabletData(tablet);
        }

        protected override void OnStart() =>
            Data.AlienTabletGO.SetParent(Object.Require<PlayerControllerNew>().Animation.IK.TabletAnchor, keepWorldPose: false);
    }
}
