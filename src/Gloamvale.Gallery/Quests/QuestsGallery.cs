/*
 * Sets up a playable level for two quest scripts, Picnic and Levers. PrepareAsync registers the
 * film and the hay bale as content, then Build installs the services, places the objects that the
 * scripts find by name and adds the controller that runs both. Pulling a lever raises Usable's
 * event, and Things tells what each spawn type brings. StartAgain, run by the lever "Again",
 * clears the saved quest and loads the scene anew.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Analytics.Sources;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Levels;
using Gloamvale.Game.People;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Gallery.Quests;

/// <summary>A small quest to play, and a lever for each group of nodes. F8 shows its status and hubs.</summary>
public sealed class QuestsGallery : SceneDefinition
{
    /// <summary>
    /// A constant because the static StartAgain needs it too, to load the scene by name.
    /// </summary>
    public const string SceneName = "Gallery/Quests";

    private static readonly NpcCharacter Peter = new("Models/People/Peter", "PERSON_Peter", "event:/Quests/Mumble") { Height = 2.25f };

    public override string Name => SceneName;

    /// <summary>Forgets this quest only: the story shares the stores.</summary>
    public static void StartAgain(Container services)
    {
        // All four stores hold a part of the quest's state under its number, so all are reset
        // before the reload; one left out would carry old progress into the new round.
        services.Resolve<QuestStatusHolder>().SetData(Picnic.Number, QuestStatus.None);
        services.Resolve<ConditionHubHolder>().SetData(Picnic.Number, default);
        services.Resolve<QuestProgressHolder>().SetData(Picnic.Number, default);
        services.Resolve<QuestTaskStatusHolder>().SetData(Picnic.Number, default);
        services.Resolve<Runtime>().Scenes.Load(SceneName);
    }

    public override Task PrepareAsync(Runtime runtime, IProgress<float> progress)
    {
        new FallingStar().AddTo(runtime.Content);
        // Things refers to this template by the same key for the fifth task of the picnic.
        runtime.Content.AddTemplate("GalleryBale", root =>
        {
            var size = new Vector3(0.6f, 0.4f, 0.4f);
            root.Add(new MeshRenderer(Shapes.Box(size), new Material(Color.Hex(0xD9B24A))));
            // The bounds run from minus half to plus half the size, matching the box around its
            // centre.
            root.MakeTakeable(new Bounds(-size / 2, size / 2));
            root.Add(new QuestObject(QuestObjectType.HayBale));
            root.Add<View>();
        });
        return Task.CompletedTask;
    }

    public override void Build(Scene scene)
    {
        scene.AddLawn(80);
        var start = new PlayerSpawnPoints([new(PlayerSpawnPointType.Default, scene.Add("Pt_Default", new Vector3(0, 0, -4)))]);
        scene.Container.Install(new BaseLevelInstaller(PlayerTemplate.Build(scene.Add("Player")), start));
        scene.Container.Install(new Level1AnalyticInstaller());
        // The catalogue gets a Picnic of its own, apart from the one the controller runs below;
        // Levers isn't listed in it.
        scene.Container.BindInstance(QuestCatalogue.Of(scene.Runtime.Texts, new Picnic()));
        scene.Container.BindInstance<ISpawnConfigHolder>(new Things());

        Peter.Build(scene.Add("Peter", new Vector3(-2, 0, 3))).Object.Angles = new Vector3(0, 120, 0);
        // The scripts find this and the objects below by name, so renaming one means changing
        // Picnic, Levers or FallingStar as well.
        var blanket = scene.Add("Pt_Blanket", new Vector3(2, 0, 8));
        blanket.AddBlock(default, new Vector3(3.4f, 0.04f, 3.4f), 0xC9485B);
        // Two high and centred one above the blanket, so the zone reaches from the ground to
        // height 2.
        blanket.AddChild("Zone_Blanket", Vector3.UnitY).Add(new BoxCollider { Size = new Vector3(3.4f, 2, 3.4f), IsTrigger = true });
        var hamper = AddUsable(scene, "Hamper", new Vector3(4.5f, 0.35f, 6), new Vector3(0.9f, 0.7f, 0.6f), 0xB5764A);
        // A child of its own, so that the picnic can hide the lid and leave the hamper. At 0.4
        // above the centre its underside meets the hamper's top, 0.35 up.
        hamper.AddChild("Lid", Vector3.UnitY * 0.4f)
            .Add(new MeshRenderer(Shapes.Box(new Vector3(1, 0.1f, 0.7f)), new Material(SkinColors.Cream)));
        scene.Add("Pt_Shelf", new Vector3(-7, 0.3f, -9));
        foreach (var (index, name) in Levers.Names.Index())
        {
            // Nine levers stand 1.5 apart, from x = 6 down to x = -6.
            AddUsable(scene, $"Lever{name}", new Vector3(6 - 1.5f * index, 0.6f, -10), new Vector3(0.35f, 1.2f, 0.35f), 0x5566B8)
                .AddChild("Sign", Vector3.UnitY * 0.85f).Add(new WorldText { Text = name });
        }

        // Added last, when the objects that the scripts name are already in the scene.
        scene.Add("Quests").Add(new ChainFlowScriptController("Gallery", new Picnic(), new Levers()));
    }

    private static SceneObject AddUsable(Scene scene, string name, Vector3 center, Vector3 size, uint color)
    {
        var block = scene.Root.AddBlock(center, size, color);
        // AddBlock calls every box "Block", and the scripts need a name to find this one by.
        block.Name = name;
        block.Add<Usable>();
        return block;
    }

    private sealed class Usable : HighlightableObject, IInteractable
    {
        [Inject] private readonly InputSystem _input = null!;

        public event Action? OnInteracted;

        public void Interact() => OnInteracted?.Invoke();

        public void UpdateHud() => _input.SpecialButtonState = SpecialButtonStates.Interact;
    }

    private sealed class Things : ISpawnConfigHolder
    {
        public SpawnData[] SpawnConfig { get; } =
        [
            new(SpawnType.TutorialAppleQuest, [Item(ItemType.Apple, -5, 0), Item(ItemType.Apple, -6, 4), Item(ItemType.Apple, -4, 7)]),
            new(SpawnType.TutorialKeyQuest, [Item(ItemType.TractorsKey, 6, 0)]),
            new(SpawnType.PeterChain1Quest1, [new("GalleryBale", new Vector3(8, 0.25f, 3))]),
            new(SpawnType.GiftBox, [Item(ItemType.GiftBox, 0, -7)]),
        ];

        /// <summary>
        /// The text is built from the position, so two items need different x or z to be told
        /// apart, as in "gallery -5 0".
        /// </summary>
        private static SpawnItemData Item(ItemType kind, int x, int z) =>
            ItemSpawns.Loose(kind, new Vector3(x, 0.3f, z), default, $"gallery {x} {z}");
    }
}
