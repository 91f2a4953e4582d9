using Gloamvale.Engine.Play;
using Gloamvale.Scripting.Commands;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>The memory of the process over many trips between the menu and Level 1. An argument says how many.</summary>
public sealed class MemoryBenchmark : IBenchmark
{
    private const int MostMegabytes = 500;

    public string Name => "memory";

    /// <summary>What other benchmarks have left in the process would be counted too.</summary>
    public bool IsRoutine => false;

    public bool Run(string[] arguments)
    {
        using var bench = new Bench();
        var runtime = bench.Runtime;
        NoStoryCommand.LeaveOutStory(runtime);
        runtime.Scenes.Load(Game.Core.Scenes.StartScene);
        var loop = bench.Loop;
        var trips = Enumerable.Range(0, arguments is [var count] ? int.Parse(count) : 15).Select(Trip);
        var script = new ScriptPlayer($"speed 4\nclick \"Accept\"\n{string.Join('\n', trips)}", runtime, loop);
        List<long> atMenu = [];
        runtime.Scenes.Loaded += scene =>
        {
            if (scene.Name == Game.Core.Scenes.MenuScene)
                atMenu.Add(Environment.WorkingSet >> 20);
        };

        var most = 0L;
        while (runtime.ExitCode is null)
        {
            loop.Frame(script);
            most = Math.Max(most, Environment.WorkingSet >> 20);
        }

        if (script.Failure is { } failure)
            throw new InvalidOperationException(failure);
        Console.WriteLine($"memory: at most {most} MB; on each coming to the menu {string.Join(' ', atMenu)}");
        return most <= MostMegabytes;
    }

    private static string Trip(int number) => $"""
        click "Play"
        click "Normal"
        {(number == 0 ? "click \"New game\"" : "click \"Continue\"\nclick \"Play\"")}
        until text "Tap to continue"
        click "Tap to continue"
        until not window LoadingWindow
        press O
        click "Main menu"
        until text "Tap to continue"
        click "Tap to continue"
        until text "Play"
        """;
}
