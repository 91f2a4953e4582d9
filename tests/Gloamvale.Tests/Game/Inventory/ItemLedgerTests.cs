/*
 * Plays long random sequences of item actions against a real game and checks after each step that
 * the units in it match a separate account. Ledger draws a weighted step, runs it, and then Count
 * compares the game's items, the views in the world and the mark for the hands. Steps that create
 * an item enter its uid in the account of the current mode, and changes of scene strike out what
 * lies outside the inventory. After the last step Settle lets running actions finish and checks
 * that the hands are free again.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Tests.Game.Inventory;

/// <summary>Random steps without any regard for what the hands are doing, and a count of every uid after each.</summary>
public sealed class ItemLedgerTests
{
    /// <summary>
    /// The environment variable LEDGERS sets the number of seeds for a longer search; without a
    /// readable number there are two.
    /// </summary>
    private static readonly int Runs = int.TryParse(Environment.GetEnvironmentVariable("LEDGERS"), out var runs) ? runs : 2;

    public static TheoryData<int> Seeds => [.. Enumerable.Range(1, Runs)];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void NoItemIsEverLostOrDoubled(int seed)
    {
        using var ledger = new Ledger(new Random(seed));
        for (var step = 0; step < 2000; step++)
            ledger.Step();
        ledger.Settle();
    }

    private sealed class Ledger : IDisposable
    {
        // No apples, which burst, and nothing that a change of scene takes away by right.
        private static readonly ItemType[] Kinds =
            [ItemType.Battery, ItemType.Battery, ItemType.PaperRoll, ItemType.Pumpkin, ItemType.Cheese, ItemType.Scrap, ItemType.GateKey];

        /// <summary>
        /// Outlives the single games: a restart opens the next one on the same folder, so the
        /// inventory has to come back from what was saved.
        /// </summary>
        private readonly TempFolder _folder = new();
        private readonly Random _chance;
        /// <summary>
        /// The weights are relative and add up to 1057, so "wait" with 220 comes up in about a
        /// fifth of the steps. The actions read _game and _he when they run, as both are replaced
        /// on a restart and _he on each change of scene. Swaps and drops are started without
        /// waiting for them, so that later steps cut into them.
        /// </summary>
        private readonly (int Weight, string Name, Action Act)[] _steps;
        /// <summary>
        /// The names of the last twelve steps, for the message of a failed check.
        /// </summary>
        private readonly Queue<string> _lately = [];
        /// <summary>
        /// Uids that must exist, kept apart for normal and ghost games because each mode has an
        /// inventory of its own.
        /// </summary>
        private readonly Dictionary<bool, HashSet<string>> _byGhost = new() { [false] = [], [true] = [] };
        /// <summary>
        /// Used-up units stay in the game's list and so in Expected, but must have no view in the
        /// world.
        /// </summary>
        private readonly HashSet<string> _spent = [];
        private TestGame _game = null!;
        private Handler _he = null!;
        private bool _isGhost;

        public Ledger(Random chance)
        {
            _chance = chance;
            _steps =
            [
                (40, "lay out", LayOut),
                (120, "take", () => Any(_he.Shown)?.WorldItem.Interact()),
                (10, "take a box", () => _he.LayOutBox().Interact()),
                (20, "buy", Buy),
                (120, "swap", () => WithItem(item => _he.Hands.SwapToItem(item, chance.Next(2) == 0).Forget(_game.Runtime.Log))),
                (70, "press throw", () => _he.Buttons.OnThrowStartInvoke()),
                (110, "release throw", () => _he.Buttons.OnThrowEndInvoke()),
                (50, "drop", () => WithItem(item => _he.References.DropItem(item, forceThrow: true).Forget(_game.Runtime.Log))),
                (110, "drag", () => WithItem(Drag)),
                (10, "into the chest", () => _game.Inventory.MoveInventoryItems(chance.Pick(Areas), InventoryType.Chest)),
                (15, "put away", () => _he.Player.HideItemInHandsAsync(null)),
                (15, "put away at once", () => _he.Player.HideItemInHand()),
                (15, "use up", () => WithItem(UseUp)),
                (15, "pause", () => _game.Get<TimeManager>().PauseGame(this)),
                (60, "resume", () => _game.Get<TimeManager>().ResumeGame(this)),
                (8, "catch", () => _he.Player.Catch()),
                (40, "free", () => _he.Player.UnCatch()),
                (220, "wait", () => _game.Test.Step(chance.Next(1, 25))),
                (4, "another scene", () => Enter(_isGhost)),
                (3, "another mode", () => Enter(!_isGhost)),
                (2, "restart", Restart),
            ];
            Start();
        }

        private static IReadOnlyList<InventoryType> Areas => InventoryMapper.AllInventoryTypes;

        private HashSet<string> Expected => _byGhost[_isGhost];

        public void Step()
        {
            var roll = _chance.Next(_steps.Sum(step => step.Weight));
            // Takes weights off the roll until it falls below zero. A roll of 39 ends at "lay out"
            // (39 - 40 = -1), while 40 leaves 0 there and ends at "take". This needs First to test
            // the steps in order and stop at the match, since the lambda changes roll.
            var (_, name, act) = _steps.First(step => (roll -= step.Weight) < 0);
            _lately.Enqueue(name);
            if (_lately.Count > 12)
                _lately.Dequeue();
            act();
            Count();
        }

        /// <summary>
        /// A pause or a throw still held down could keep the hands busy for good, so both are ended
        /// before time runs on.
        /// </summary>
        public void Settle()
        {
            _game.Get<TimeManager>().ResumeGame(this);
            _he.Buttons.OnThrowEndInvoke();
            _game.Test.Run(3);
            Count();
            Check(!_he.Player.IsInteractionBusy, "the hands stay busy");
        }

        public void Dispose()
        {
            _game.Dispose();
            _folder.Dispose();
        }

        private void Count()
        {
            var units = _game.Items.Items.SelectMany(item => item.UId.Select(uid => (Uid: uid, Item: item))).ToList();
            // The count is compared too, since SetEquals ignores repeats and would let a doubled
            // uid pass.
            Check(units.Count == Expected.Count && Expected.SetEquals(units.Select(unit => unit.Uid)), "a unit is lost or doubled");

            var shown = _he.Shown.ToLookup(view => view.Uid);
            foreach (var (uid, item) in units)
            {
                var isHeld = _he.Held?.Uid == uid;
                // A unit has one view if it is held, even though its stack is in the inventory, or
                // if it lies in the world unspent. Otherwise it has none.
                var isOut = isHeld || (!item.IsInInventory() && !_spent.Contains(uid));
                Check(shown[uid].Count() == (isOut ? 1 : 0), $"{item} is shown {shown[uid].Count()} times");
            }

            var marked = _game.Items.GetItems(item => item.HasAttribute(ItemAttribute.InHands));
            var carried = _he.Walker.State.HasState(PlayerState.CarryItem) ? _he.Held : null;
            // InHands must sit on the stack of the held view alone, and on no stack unless the
            // player is in the CarryItem state.
            Check(marked.SequenceEqual(carried is null ? [] : [_he.References.GetItem(carried)!]), "the wrong stack is marked");
        }

        private void Check(bool holds, string fault) => Assert.True(holds, $"After {string.Join(", ", _lately)}: {fault}.");

        private T? Any<T>(List<T> things) where T : class => things.Count > 0 ? _chance.Pick(things) : null;

        /// <summary>
        /// Does nothing when the inventory is empty, so a step may pass without effect.
        /// </summary>
        private void WithItem(Action<Item> act)
        {
            if (Any(_game.Items.GetItems(item => item.IsInInventory())) is { } item)
                act(item);
        }

        private void LayOut() => Expected.Add(_he.LayOut(_chance.Pick(Kinds), _chance.Between(-9, 9), _chance.Between(2, 9)).Uid);

        private void Buy()
        {
            var bought = _game.Inventory.CreateItem(_chance.Pick(Kinds));
            Expected.Add(bought.UId[0]);
            _game.Inventory.PlaceInInventory(bought, _chance.Next(2) == 0 ? InventoryType.Chest : InventoryType.Pantry);
        }

        /// <summary>
        /// The result is ignored, since a refused move is fine as long as no unit goes missing.
        /// </summary>
        private void Drag(Item item) =>
            _game.Inventory.MoveTo(item, _chance.Pick(_game.Get<InventoryMapper>().GetInventorySlots(_chance.Pick(Areas))));

        private void UseUp(Item item)
        {
            // Noted before the call, while the stack still has the uid: the last unit is the one
            // expected to go.
            _spent.Add(item.UId[^1]);
            _game.Test.Await(_he.References.RemoveFromInventoryAndDestroy(item));
        }

        /// <summary>
        /// A change of scene or a restart drops what is outside the inventory, spent units
        /// included. This must run while the old game and the old mode are still current, because
        /// it reads both.
        /// </summary>
        private void ForgetWhatLiesAbout() =>
            Expected.ExceptWith(_game.Items.GetItems(item => !item.IsInInventory()).SelectMany(item => item.UId));

        private void Restart()
        {
            ForgetWhatLiesAbout();
            _game.Dispose();
            Start();
        }

        private void Start()
        {
            _game = new TestGame(_folder.Path);
            _game.Load(Scenes.LoadingScene);
            _game.Load(Scenes.MenuScene);
            Enter(_isGhost);
        }

        private void Enter(bool isGhost)
        {
            // Has to precede the change of _isGhost below, or the uids would be struck from the
            // other mode's account.
            ForgetWhatLiesAbout();
            _game.Get<TimeManager>().ResumeGame(this);
            _game.Get<DifficultyDataHolder>().SetDifficultyLevel((_isGhost = isGhost) ? DifficultyMode.Ghost : DifficultyMode.Normal);
            _game.Test.Step();
            _game.Get<GameProgressCtrl>().ContinueLevel(Scenes.Level1);
            _game.Test.Until(() => !_game.Get<SceneController>().IsChangingScene);
            // The handler belongs to the player of one scene, so the new scene needs a new one.
            _he = new Handler(_game);
        }
    }
}
