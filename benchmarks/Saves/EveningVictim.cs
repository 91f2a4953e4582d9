/*
 * Plays one evening in a game without a window and prints what the player owns at its end, for
 * EveningKillExperiment to compare. Run takes the data folder and perhaps a mode: Beginning only
 * prepares the folder, WithHiccups adds refused writes, and no mode plays the plain evening. The
 * Deeds are scripts that PatientPlayer plays in order. After a kill the experiment starts the
 * program again on the same folder, and the whole list is played once more; what was already taken
 * makes its script fail, which only leaves out the rest of that script.
 */
using System.Text.Json.Nodes;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Rewards.DailyBonus;
using Gloamvale.Game.Rewards.PromoCodes;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Rewards.Television;
using Gloamvale.Game.Rewards.Wheel;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.City;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Store.Platform;
using Gloamvale.Scripting;

namespace Gloamvale.Benchmarks.Saves;

/// <summary>
/// Takes by keys and mouse everything that the menu gives in an evening, buys and puts on some looks, and prints what the player then has.
/// Whatever was done before a kill can't be done again and is left out, so that every evening ends with the same.
/// </summary>
public sealed class EveningVictim : IBenchmark
{
    /// <summary>
    /// Run matches this and the next constant against its second argument.
    /// </summary>
    public const string Beginning = "beginning";
    public const string WithHiccups = "hiccups";
    /// <summary>
    /// EveningKillExperiment picks the lines to compare out of the whole log by this prefix.
    /// </summary>
    public const string Possession = "He has ";

    private const int PocketMoney = 5000;
    private const int SeasonPoints = 400;

    /// <summary>
    /// Shared by Deeds as one attempt; a script stops at its first line that fails.
    /// </summary>
    internal const string Wheel = """
        open WheelOfFortune 1
        click "Spin"
        until window RewardPanel 12
        """;

    internal const string Code = """
        open PromocodeEnter
        click "Code"
        type "1837"
        click "Submit"
        until window PromocodeReward 5
        click "Ok"
        wait 1
        """;

    /// <summary>
    /// Deeds has this six times in a row, which works only because Run sets the pause between clips
    /// to 0.
    /// </summary>
    internal const string Clip = """
        open VexelTV
        click "Watch"
        until window RewardPanel 20
        """;

    /// <summary>
    /// Leaves the game in Level1, where the following deed chooses the look just bought. The Menu
    /// script at the end of Deeds goes back.
    /// </summary>
    internal const string Town = """
        load Level1
        until ready
        open CitySkinBundleBill
        click "Buy"
        wait 1
        """;

    /// <summary>
    /// Run recognises this script by its text and guards it, as buying it again would change what
    /// the evening ends with.
    /// </summary>
    private const string Parcel = """
        open DoubleOfferPopup
        wait 5
        click "Buy"
        click "Pay"
        wait 2
        """;

    /// <summary>
    /// Claims one prize at a time, so Deeds repeats it twelve times. Repetitions that find nothing
    /// to claim fail and do no harm to the rest.
    /// </summary>
    internal const string Prize = """
        open VexelPassWindow
        wait 7
        click "PASS_CLAIM_PRIZE"
        wait 1
        """;

    /// <summary>The season's golden pass brings apples each day, for the first time at the next start or visit to the menu.</summary>
    private const string Menu = """
        load MainMenu
        until text "LOADING_CONTINUE" 20
        click "LOADING_CONTINUE"
        wait 5
        """;

    /// <summary>The costume is bought first, as otherwise it could come out of a box.</summary>
    internal static readonly string[] Deeds =
    [
        """
        open SkinSelectorTopBar
        click "SKIN_NEIGHBOUR_1_LAUNDRY"
        click "Buy"
        wait 2
        """,
        """
        open DailyBonusPopup
        click "Day1"
        """,
        Wheel,
        Clip, Clip, Clip, Clip, Clip, Clip,
        Code,
        $"""
        open GoldenPassPopup
        click "Buy"
        click "Pay"
        wait 2
        {Menu}
        """,
        Parcel,
        """
        open VexelPassWindow
        wait 7
        click "DailyTasksTab"
        click "PASS_CLAIM_POINTS"
        wait 2
        """,
        """
        open VexelPassWindow
        wait 7
        click "EventTasksTab"
        click "PASS_CLAIM_POINTS"
        wait 2
        """,
        Prize, Prize, Prize, Prize, Prize, Prize, Prize, Prize, Prize, Prize, Prize, Prize,
        """
        open HouseSkin
        click "skin_house_winter"
        click "Buy"
        wait 1
        """,
        """
        open HouseSkin
        click "skin_house_winter"
        click "Change"
        wait 1
        """,
        Town,
        """
        open CitySkinBundleBill
        click "Choose"
        wait 1
        """,
        Menu,
    ];

    public string Name => "kill-evening-victim";

    /// <summary>
    /// It can't run among the routine ones, because Run needs a folder in its first argument.
    /// </summary>
    public bool IsRoutine => false;

    public bool Run(string[] arguments)
    {
        // Every evening must bring the same: clips without a pause between them, and no costume twice. It must also begin on a small disk.
        var records = SetRecords.In(
            arguments[0], ("AdsConfig", "adsWatchCountDownSec", 0), ("DeviceRequirementsConfig", "RequiredFreeSpace", 0),
            ("SkinboxConfig", "dublicateReroll", new JsonObject { ["tier1"] = 1000, ["tier2"] = 1000, ["tier3"] = 1000 }));
        using var player = new PatientPlayer(arguments[0], records);
        var runtime = player.Runtime;
        if (arguments is [_, Beginning])
        {
            Begin(player);
            return true;
        }

        // Made after the player, so the game's start is spared the refusals, and disposed before
        // it, while the runtime still exists.
        using var hiccups = arguments is [_, WithHiccups] ? new Hiccups(runtime) : null;
        player.Play("nostory");
        foreach (var deed in Deeds)
        {
            // A deed that failed halfway may leave its window open, which would stand in the way
            // of the next.
            player.CloseWindows();
            // Two orders on record mean that the golden pass and the parcel are both paid. With
            // one, or with no list yet, the parcel is still played.
            if (deed != Parcel || runtime.Need<DataHolder<GrantedOrders>>().Data.transactionIds is not [_, _, ..])
                player.Play(deed);
        }

        player.CloseWindows();
        foreach (var possession in Possessions(runtime))
            Console.WriteLine(Possession + possession);
        // Failed deeds don't count here. A false would end the process with 1, which MortalProgram
        // reports as an error.
        return true;
    }

    /// <summary>
    /// Meant for one run on the folder from which the evenings are copied: a second one would add
    /// another 5000 apples and 400 points.
    /// </summary>
    internal static void Begin(PatientPlayer player)
    {
        player.Play("nostory");
        player.Runtime.Need<ProtectedDataHolder>().AddApples(PocketMoney);
        player.Play("load MainMenu\nwait 5");
        player.Runtime.Need<VexelPassManager>().AddPoints(SeasonPoints);
        player.Play("wait 1");
    }

    /// <summary>
    /// The experiment compares these lines as exact strings, so they may hold nothing that varies
    /// between evenings, such as times or random kinds. One differing count shows up as two faults,
    /// the line found and the line expected.
    /// </summary>
    private IEnumerable<string> Possessions(Runtime runtime)
    {
        var inventory = runtime.Need<IInventoryProvider>();
        var skins = runtime.Need<SkinsController>();
        var houses = runtime.Need<HouseSkinSavesHolder>();
        var season = runtime.Need<VexelPassSavesHolder>().Data;
        yield return $"{runtime.Need<IApplesHolder>().GetGoldenApplesCount()} apples";

        // A present may be a trap of a random kind, so all kinds are counted together.
        var items = Enum.GetValues<ItemType>().Select(type => (Type: $"{type}", Count: inventory.GetInventoryItemsCount(type)))
            .GroupBy(item => item.Type.EndsWith("Trap", StringComparison.Ordinal) ? "Trap" : item.Type, item => item.Count);
        // Kinds that he has none of print no line, so losing the last item shows as a missing line
        // and not as a 0.
        foreach (var item in items.Where(item => item.Sum() > 0))
            yield return $"{item.Sum()} {item.Key}";
        foreach (var man in (NpcType[])[NpcType.Neighbor, NpcType.Policeman])
            yield return $"{skins.GetUnlockedSkins(man).Count} costumes and "
                + $"{runtime.Need<SkinsDataHolder>().GetBoxCount(man)} boxes for the {man}";
        yield return $"the houses {string.Join(", ", houses.OwnedSkins)}, and lives beside {houses.EquippedSkin}";
        // A null array prints as nothing and an empty one as 0, so the comparison tells them
        // apart. The same holds for the counts with a question mark below.
        yield return $"{runtime.Need<DataHolder<ProductStatus>>().Data.boughProducts?.Length} looks of the town";
        yield return $"{runtime.Need<DailyBonusDataHolder>().Rewards.Count} gifts, "
            + $"{runtime.Need<VexelTvDataHolder>().AmountWatchedVideos} clips, "
            + $"{runtime.Need<DataHolder<FortuneData>>().Data.winSectors?.Count} unpaid wins, "
            + $"{runtime.Need<PromocodesSaveHolder>().Data.SaveData?.Count} words, "
            + $"{runtime.Need<DataHolder<GrantedOrders>>().Data.transactionIds?.Count} orders";
        // Each step of the pass prints two digits, the free prize before the golden one: 10 means
        // that only the free one was claimed. Each job prints its progress and status. The three
        // lists must not be null by now.
        yield return $"{season.points} points, the apples of day {season.lastDailyBonusDay}, the prizes "
            + string.Join(' ', season.anchors!.Select(step => $"{(step.freeClaimed ? 1 : 0)}{(step.goldenClaimed ? 1 : 0)}"))
            + " and the jobs "
            + string.Join(' ', season.dailyTasks!.Concat(season.eventTasks!).Select(task => $"{task.progress}:{task.status}"));
    }
}
