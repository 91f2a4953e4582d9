/*
 * Starts the game on a temporary copy of a player's saves and compares records that must agree:
 * finished tasks, open locks, carried items, collected rewards and the number of apples. The
 * constructor makes the copy and loads the game. Faults then runs the checks, most of them through
 * Equal. Errors the game logs and mismatches the checks find end up in one list, which Faults
 * returns. Call it once for an audit, as a second call would add the same findings to that list
 * again.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Migrations;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Levels.Level1.MainRoad;
using Gloamvale.Game.Levels.Level2.SetUps;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Rewards;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Sewers;
using Gloamvale.Scripting;
using Gloamvale.Scripting.Solving;
using static Gloamvale.Game.Quests.TaskId;
using BackendServicesFacade = Gloamvale.Game.Core.Config.BackendServicesFacade;
using IConfigRecords = Gloamvale.Game.Core.Config.IConfigHolder;
using TaskStatus = Gloamvale.Game.Quests.TaskStatus;

namespace Gloamvale.Benchmarks.Saves;

/// <summary>
/// Finds quests, locks, items and apples that contradict each other in the test player's saves. He plays on Normal, buys nothing and
/// throws no key away.
/// </summary>
public sealed class StoryAudit : IDisposable
{
    private const int IronPadlock = 10;
    private const int MarysTrail = 16;

    private readonly DirectoryInfo _copy = Directory.CreateTempSubdirectory("gloamvale-");
    private readonly List<string> _faults = [];
    private readonly Runtime _runtime;
    private readonly MainThreadScope _scope;

    /// <summary>Loads a copy of the saves, as loading may already repair them.</summary>
    public StoryAudit(string dataFolder)
    {
        Copy(dataFolder, _copy.FullName);
        _runtime = new Runtime(new RuntimeOptions { DataFolder = _copy.FullName, ContentFolder = ContentFolder.Find() });
        _scope = _runtime.Enter();
        // Listening begins before the game starts, so an error logged while the saves load counts
        // as a fault as well.
        _runtime.Log.Written += entry =>
        {
            if (entry.Kind is LogKind.Error or LogKind.Exception)
                _faults.Add(entry.Text);
        };
        GameSetup.Start(_runtime);
    }

    /// <summary>
    /// The pattern keeps tasks whose name starts with T or N, as in Tutorial_Quest1_Task8 or
    /// Neighbor_Quest1_Task4. The text is empty when none of them is active, and Faults relies on
    /// that to recognise the gap between two tasks.
    /// </summary>
    public string ActiveTasks => string.Join(", ", _runtime.ActiveTasks().Where(task => $"{task}" is ['T' or 'N', ..]));

    private ItemContainer[] Items => _runtime.Need<InventoryDataHolder>().Load(DifficultyMode.Normal).items;

    public static void Copy(string from, string to)
    {
        // These are compared with the end of the path, so they leave out matching files in
        // subfolders too.
        string[] leftOut = [".lock", SaveReserve.FileName];
        foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories).Where(file => !leftOut.Any(file.EndsWith)))
        {
            var target = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            // Copying doesn't overwrite: it throws if the target already has the file.
            File.Copy(file, target);
        }
    }

    public List<string> Faults()
    {
        // The tin's key and the disc are gone after a visit to the level. The key is fetched again, and a saved mark stands for the disc.
        Spent(ItemType.TractorsKey, IsDone(Tutorial_Quest1_Task8));
        Spent(ItemType.CompactDisc, IsDone(Neighbor_Quest1_Task6));
        // This works both ways: a mark without the finished task is as much a fault as the task
        // without its mark.
        Equal("mark of the disc", IsDone(Neighbor_Quest1_Task4), _runtime.Need<QuestPropertyDataHolder>().HasProperty(TheIronDoor.HasDisc));
        KeyAndLock(ItemType.GoldKey, Neighbor_Quest1_Task8, Neighbor_Quest1_Task11, StoryUids.Lock(Scenes.Level1, IronPadlock));
        KeyAndLock(ItemType.MedKey, Neighbor_Quest2_Task4, Neighbor_Quest2_Task5, Uid(BasementLock.Ward));
        KeyAndLock(ItemType.PrisonKey, Neighbor_Quest2_Task11, Neighbor_Quest2_Task12, Uid(BasementLock.Padlock));
        KeyAndLock(ItemType.CardGreen, Neighbor_Quest2_Mary_Task1, Neighbor_Quest2_Task16, Uid(BasementLock.Dragon));

        // Between two tasks the gun may still be missing: it is given when the level is loaded next.
        if (ActiveTasks != "")
            Equal("guns", IsDone(Tutorial_Quest1_Task8) ? 1 : 0, Count(ItemType.Gun));
        if (IsDone(Neighbor_Quest3_Task2))
            Equal("cards on Mars", 1, Count(ItemType.ElectronicCard));
        CheckDucks();
        CheckCells();
        CheckRewards();
        // Every item has its own uid, so one that turns up twice, in one container or in two,
        // means a duplicated item. It is reported once, however often it occurs.
        _faults.AddRange(Items.SelectMany(item => item.uid).CountBy(uid => uid).Where(uid => uid.Value > 1).Select(uid => $"{uid} twice"));
        return _faults;

        static string Uid(BasementLock number) => StoryUids.Lock(Scenes.Level2, (int)number);
    }

    public void Dispose()
    {
        // The folder goes last, because it is the data folder of the runtime, which must be
        // finished with it.
        _runtime.Dispose();
        _scope.Dispose();
        _copy.Delete(recursive: true);
    }

    /// <summary>
    /// An open lock allows no key in the inventory. A shut one demands exactly one key once the
    /// task of finding it is done; before that, the number of keys isn't checked. An open lock
    /// whose task isn't done yet passes, but a finished task with a shut lock is a fault.
    /// </summary>
    private void KeyAndLock(ItemType key, TaskId found, TaskId opened, string lockUid)
    {
        var isOpen = _runtime.Need<LockDataHolder>().IsUnlocked(lockUid);
        Spent(key, isOpen);
        if (IsDone(found) && !isOpen)
            Equal($"{key} before its lock", 1, Count(key));
        if (IsDone(opened) && !isOpen)
            _faults.Add($"{opened} is done, and its lock is shut");
    }

    private void Spent(ItemType item, bool isSpent)
    {
        if (isSpent)
            Equal($"spent {item}", 0, Count(item));
    }

    private void CheckDucks()
    {
        var seated = _runtime.Need<KingToyDuckSpawnHolder>().Load(DifficultyMode.Normal).Data.Count;
        // With no king seated and the task not done, the player may carry any number of them.
        // Otherwise exactly two must be seated and none carried, so a single seated king is a
        // fault even before the task is done.
        if (seated == 0 && !IsDone(Neighbor_Quest1_Mary_Task5))
            return;
        Equal("seated kings", 2, seated);
        Equal("kings besides the seated", 0, Count(ItemType.KingToyDuck));
    }

    private void CheckCells()
    {
        var poured = _runtime.Need<EnergyCellDataHolder>().Load(DifficultyMode.Normal).EnergyCellsDto.ConvertAll(cell => cell.uid);
        Equal("cells both carried and poured", 0, Items.SelectMany(item => item.uid).Count(poured.Contains));
    }

    private void CheckRewards()
    {
        var (configs, collected) = (_runtime.Need<IConfigHolder>(), _runtime.Need<QuestRewardStatusHolder>().Collected);
        _runtime.Need<BackendServicesFacade>().Init();
        // The rewards below are read from the configs, so the runtime is stepped until these are
        // ready.
        while (!configs.IsInit)
            _runtime.Step(Clock.FixedStep);

        var welcome = _runtime.Need<GlobalDataHolder>().Data.firstEntryRewardReceived ? configs.CommonConfig.firstEnterReward : 0;
        var earned = configs.QuestsConfigs.questRewards!.Where(reward => collected.Contains(reward.questId))
            .Sum(reward => ApplesIn(reward.payouts!));
        // What remains after the welcome gift and the collected quests' rewards can only come from
        // the catapult. With 130 apples, a welcome of 50 and 60 earned, 20 remain. That passes
        // only if the game was won and one of its rewards pays 20; without a win the remainder
        // must be 0.
        var prize = _runtime.Need<ProtectedDataHolder>().GetApples() - welcome - earned;
        _runtime.Need<IConfigRecords>().Get(out MiniGameCatapultConfig catapult);
        var hasWon = _runtime.Need<QuestPropertyDataHolder>().HasProperty(MinigameOutcomePublisher.MarkOf("Catapult"));
        var prizes = hasWon ? catapult.rewards!.Select(ApplesIn).ToArray() : [0];
        if (!prizes.Contains(prize))
            _faults.Add($"{prize} apples beyond the quests' rewards, in place of {string.Join(" or ", prizes)}");
        Equal("traps from Mary's trail", collected.Contains(MarysTrail) ? 2 : 0, Count(ItemType.ElectroTrap));

        static int ApplesIn(ProductPayout[] payouts) =>
            payouts.Where(payout => payout.id == PayoutId.GoldenApple).Sum(payout => payout.count);
    }

    private bool IsDone(TaskId task) => _runtime.StatusOf(task) == TaskStatus.Complete;

    /// <summary>
    /// A container holds one uid for each piece, so a stack of three counts as three.
    /// </summary>
    private int Count(ItemType kind) => Items.Where(item => item.type == kind).Sum(item => item.uid.Length);

    /// <summary>
    /// The expected value comes first here but last in the message: a missing gun reads "guns: 0 in
    /// place of 1".
    /// </summary>
    private void Equal<T>(string what, T expected, T found)
    {
        if (!Equals(found, expected))
            _faults.Add($"{what}: {found} in place of {expected}");
    }
}
