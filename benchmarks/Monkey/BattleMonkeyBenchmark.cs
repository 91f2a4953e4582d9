/*
 * Lets several games play against one server in this process, each on its own thread and in its
 * own folder, until a common end. Live starts one game after another, and Visit takes a game into
 * a battle, hands it to the monkey for some bouts and brings it home. The threads record what
 * happens in _events and _faults, both guarded by the lock on _events. Run reads them without it,
 * after all threads have been joined, and passes if there are no faults.
 */
using Gloamvale.Benchmarks.Saves;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Mode;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Scripting;
using Gloamvale.Server;

namespace Gloamvale.Benchmarks.Monkey;

/// <summary>
/// <c>monkey-battles [MINUTES [PLAYERS]]</c>: games that meet over a real server, by the clock on the wall. In each a monkey takes over
/// again and again: in the list of battles, in the waiting room, in the fight and at its result. No game may log an error, and from
/// wherever the monkey stops the test player must find the way back to the menu.
/// </summary>
public sealed class BattleMonkeyBenchmark : IBenchmark
{
    private const int LongestBout = 40;

    /// <summary>
    /// The index is cast to PvPModeId, so the order must be that of the enum. The number in a label
    /// is one higher than its index.
    /// </summary>
    private static readonly string[] Modes = ["1. Apple Theft", "2. Who Ate Them?", "3. Siege"];
    private static readonly string[] Sizes = ["1 VS 1", "2 VS 2"];

    private readonly SortedDictionary<string, int> _events = [];
    private readonly HashSet<string> _faults = [];

    public string Name => "monkey-battles";

    public bool IsRoutine => false;

    public bool Run(string[] arguments)
    {
        // "30 2" means 30 minutes with two players; without arguments it is 60 minutes with four.
        // A word that isn't a number throws here, before a folder or the server exists.
        int[] given = [.. arguments.Select(int.Parse)];
        var end = DateTime.UtcNow.AddMinutes(given is [var minutes, ..] ? minutes : 60);
        var root = Directory.CreateTempSubdirectory("gloamvale-battles-");
        // Port 0 lets the system pick a free port, which is why the players are given server.Port.
        var server = ServerNode.StartAsync(new ServerSettings { Port = 0, Data = Path.Combine(root.FullName, "server") }).Result;
        Thread[] players =
        [
            .. Enumerable.Range(0, given is [_, var count] ? count : 4)
                .Select(number => new Thread(() => Live(Path.Combine(root.FullName, $"{number}"), server.Port, end))),
        ];
        Array.ForEach(players, player => player.Start());
        Array.ForEach(players, player => player.Join());
        server.DisposeAsync().AsTask().Wait();

        Console.WriteLine(string.Join(", ", _events.Select(each => $"{each.Key} {each.Value}")));
        Console.WriteLine($"{_faults.Count} faults, logs in {root}");
        return _faults.Count == 0;
    }

    /// <summary>Joins an open battle, or else makes one.</summary>
    private static void GoToBattle(PatientPlayer player, Random random)
    {
        player.Play("click \"Battle\"\nuntil window PvPBattle 5\nwait 2");
        // The limit is random, from 0 to 19, so some games give up on an empty list earlier than
        // others and make a battle that the rest can join.
        if (player.Play($"until not text PvP/NO_BATTLES {random.Next(20)}\nclick \"Battle\"\nclick \"Join\"\nuntil window Match 20"))
            return;

        var mode = random.Next(Modes.Length);
        // Needs at least one playable map for each mode, or the lookup by place fails. The label
        // is built from the position in this filtered list, so the window has to show the same
        // maps in the same order.
        PvPMapInfo[] maps = [.. PvPMaps.Playable.Where(map => map.Allows((PvPModeId)mode))];
        var place = random.Next(maps.Length);
        player.Play($"""
            click "NewBattle"
            click "{Modes[mode]}"
            click "FlowNext"
            click "{place + 1}. {player.Runtime.Texts.Get(maps[place].NameTerm)}"
            click "FlowNext"
            click "{random.GetItems(Sizes, 1)[0]}"
            click "FlowNext"
            until window Match 20
            """);
    }

    private static bool IsAtBattle(Runtime runtime) =>
        runtime.Find<PvPModeController>() is not null || runtime.Need<IWindowHandler>().IsOpen(WindowType.PvPBattle);

    private void Live(string folder, int port, DateTime end)
    {
        var random = new Random();
        // With matches of 60 seconds, one can end within a visit, which has up to three bouts of
        // at most 39 seconds.
        var records = SetRecords.In(folder, ("PvPConfig", "pvp_match_seconds", 60), ("PvPConfig", "pvp_tf_match_seconds", 60));
        while (DateTime.UtcNow < end)
        {
            using var player = new PatientPlayer(folder, records, port, Note);
            var hands = new ClumsyHands(player.Runtime, random);
            Count("starts of a game");
            // Leaves the loop when the game has exited, and the outer one then starts another on
            // the same folder. The time is looked at only between visits, so a thread can run past
            // the end by the rest of a visit.
            while (DateTime.UtcNow < end && player.Runtime.ExitCode is null)
                Visit(player, hands, random);
        }
    }

    private void Visit(PatientPlayer player, ClumsyHands hands, Random random)
    {
        var runtime = player.Runtime;
        GoToBattle(player, random);
        for (var bout = random.Next(1, 4); bout > 0; bout--)
        {
            // Without a match the state is empty, and TrimEnd takes off the space before it.
            Count($"bouts in {runtime.Scenes.Active.Name} {runtime.Network.Only<PvPMatch>()?.State}".TrimEnd());
            // A bout may last 0 seconds and then has no move. The conditions are checked between
            // moves, so one that has begun is played on after the time is up.
            for (var stop = runtime.Clock.RealTime + random.Next(LongestBout); runtime.Clock.RealTime < stop && IsAtBattle(runtime);)
            {
                var (what, frames) = hands.Next();
                runtime.Log.Info($"The monkey {what}, in {runtime.Scenes.Active.Name}.");
                player.Play(frames);
            }

            hands.SoberUp();
            runtime.Log.Info("The monkey stops.");
            if (random.Next(2) == 0 && runtime.Network.Only<PvPMatch>() is { IsRunning: true })
                player.Play("battle");
        }

        player.GoHome();
    }

    /// <summary>
    /// Reading and writing the count must happen under one lock, or two threads could lose a step.
    /// </summary>
    private void Count(string what)
    {
        lock (_events)
            _events[what] = _events.GetValueOrDefault(what) + 1;
    }

    // The monkey also cuts his connection, so that requests may fail.
    private void Note(LogEntry entry)
    {
        if (entry.Kind is not (LogKind.Error or LogKind.Exception) || entry.Text.Contains("svc: failed"))
            return;

        lock (_events)
        {
            // An exception is told apart by its full text with the stack, so the same message from
            // two places makes two faults. Add is false for a repeated one, which is then neither
            // counted nor printed again.
            if (_faults.Add(entry.Exception?.ToString() ?? entry.Text))
                Console.WriteLine($"{DateTime.Now:T} {entry.Text} {entry.Exception}");
        }
    }
}
