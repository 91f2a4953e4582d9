/*
 * Defines a quest script that ties every lever in the gallery to a list of steps. Write calls its
 * local function Lever once per group, and that binds the use of an object called "Lever" plus the
 * name to the steps in rotation. QuestsGallery builds those objects from Names, and also supplies
 * the hamper, shelf, Peter and spawn entries that the steps refer to.
 */
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.People;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Quests.Rewards;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Gallery.Quests;

/// <summary>A quest without tasks: each pull of a lever runs the next step of its group.</summary>
public sealed class Levers() : QuestScript(901, NpcType.None, level: 1)
{
    /// <summary>
    /// Each name must match a Lever call in Write, letter for letter, since the scene names its
    /// objects from this list. The order here only decides where the levers stand.
    /// </summary>
    public static readonly IReadOnlyList<string> Names =
        ["Windows", "Help", "Player", "Items", "Views", "Sound", "Film", "Person", "Again"];

    private static readonly ProductPayout[] Sample =
    [
        new() { id = PayoutId.GoldenApple, count = 75 },
        new() { id = PayoutId.BackPackItem, name = nameof(ItemType.IceTrap), count = 2 },
    ];

    protected override void Write(QuestBuilder quest)
    {
        Lever(
            "Windows",
            Do<Container>(ShowReward),
            Do<IWindowHandler>(windows => windows.OpenWindow(WindowType.PopupNewspaper, ((string?)"GALLERY_NOTE", (Action?)null))),
            Open(WindowType.SchemaPortalActivation),
            new OpenQuestCompletedPopupNode { PopupTextKey = "GALLERY_MILESTONE", ShareTextKey = "GALLERY_MILESTONE" },
            Open(WindowType.QuestArcCompleteDummyWindow),
            Open(WindowType.QuestHintPopup),
            Open(WindowType.RateUs),
            Open(WindowType.DetectiveTutorialWindow),
            Open(WindowType.PopupFinishGame));
        // Steps wraps several nodes into one, so a single pull shows the hints for all slots and
        // the marker. The later pulls undo this, so the showing steps have to come first.
        Lever(
            "Help",
            new PromptMessageNode { Message = "GALLERY_PROMPT" },
            Toast("GALLERY_PROMPT"),
            Steps([.. Slots.Select(slot => Teach(slot, "GALLERY_PROMPT")), Marker("Hamper")]),
            new SetOutlineActiveNode { Target = Named("Hamper"), State = true },
            Steps([.. Slots.Select(slot => new HideScreenHintNode { HintType = slot })]),
            new HideHelpMarkerNode { Target = Named("Hamper") });
        Lever("Player", LookAt("Hamper"), new AnimateCrouchButtonNode { Value = true }, new AnimateCrouchButtonNode { Value = false });
        // The first step gives the shovel that the last one puts on the shelf, so their order
        // matters.
        Lever(
            "Items",
            Steps(Give(ItemType.Shovel), new PlaceItemInHandsNode { ItemType = ItemType.Shovel }),
            new CarryInteractAnimation(),
            new PlaceBackpackItemNode { ItemType = ItemType.Shovel, Root = Named("Pt_Shelf") });
        // GiftBox needs an entry in the scene's spawn configuration.
        Lever("Views", new SpawnViewsNode { SpawnType = SpawnType.GiftBox }, Despawn(SpawnType.GiftBox));
        // One node serves both steps below, so stopping and playing act on the same object.
        var music = new BackgroundMusicControllerNode();
        Lever(
            "Sound",
            Sound("event:/Things/Bell", at: "Hamper"),
            new SetMusicThemeNode { Theme = "event:/Themes/Level1/TownTheme" },
            Step.Through(music.StopBackgroundMusic),
            Step.Through(music.PlayBackgroundMusic));
        Lever("Film", Play<FallingStar>(), Play<FallingStar>(CinematicSource.QuestIntro));
        Lever("Person", Peter(npc => npc.MakeSad()), Peter(npc => npc.MakeFrozen()), Peter(npc => npc.MakeShocked()));
        Lever("Again", Do<Container>(QuestsGallery.StartAgain));

        void Lever(string name, params Step[] steps) => quest.OnLoad(EachUse($"Lever{name}"), InRotation(steps));
    }

    /// <summary>
    /// GetValues sorts by value, and Skip leaves out the lowest one.
    /// </summary>
    private static IEnumerable<ScreenHintType> Slots => Enum.GetValues<ScreenHintType>().Skip(1);

    private static Step Peter(Action<Npc> change) => Do("Peter", change);

    private static void ShowReward(Container services)
    {
        // Takes the last skin that isn't hidden; the list must have at least one, or the index
        // throws.
        var skin = services.Resolve<SkinsController>().GetAllSkinsList(includeHidden: false)[^1];
        // The reward shows three payouts: the two samples and this skin, which is named by its id.
        ProductPayout[] payouts = [.. Sample, new() { id = PayoutId.Skin, name = skin.Id }];
        services.Resolve<IWindowHandler>().OpenWindow(WindowType.QuestRewardWindow, new QuestRewardPopupData(payouts, () => { }));
    }
}
