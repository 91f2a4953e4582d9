using Gloamvale.Engine.Play;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Scripting.Commands;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>The longest frames from the start through a first walk and back to the menu. Run alone, it counts every first use.</summary>
public sealed class RoadBenchmark : IBenchmark
{
    private const double MostBehindCover = 500;
    private const double MostElsewhere = 100;

    private const string Road = """
        click "Accept"
        click "Play"
        click "Normal"
        click "New game"
        until text "Tap to continue"
        click "Tap to continue"
        until not window LoadingWindow
        press W 2
        press Space
        place View_TreeHouse
        place View_Pool
        place View_Kitchen
        place View_DuckHall
        place View_Start
        press O
        click "Main menu"
        until text "Tap to continue"
        click "Tap to continue"
        until text "Play"
        """;

    public string Name => "road";

    public bool Run(string[] arguments)
    {
        using var bench = new Bench();
        var runtime = bench.Runtime;
        NoStoryCommand.LeaveOutStory(runtime);
        runtime.Scenes.Load(Game.Core.Scenes.StartScene);
        var loop = bench.Loop;
        var script = new ScriptPlayer(Road, runtime, loop);
        List<(double Milliseconds, string Scene, bool IsCovered)> frames = [];
        while (runtime.ExitCode is null)
            frames.Add((Bench.Milliseconds(() => loop.Frame(script)), runtime.Scenes.Active.Name, IsCovered(runtime.Scenes.Active)));
        if (script.Failure is { } failure)
            throw new InvalidOperationException(failure);

        var covered = frames.Where(frame => frame.IsCovered).Max();
        var open = frames.Where(frame => !frame.IsCovered).Max();
        Console.WriteLine($"longest frame behind a loading picture: {covered.Milliseconds:F0} ms in {covered.Scene}; "
            + $"elsewhere: {open.Milliseconds:F0} ms in {open.Scene}");
        return covered.Milliseconds <= MostBehindCover && open.Milliseconds <= MostElsewhere;
    }

    private static bool IsCovered(Scene scene) =>
        scene.Name is "" or Game.Core.Scenes.StartScene or Game.Core.Scenes.LoadingScene
        || (scene.Container.Resolve<IWindowHandler>() is var windows
            && (windows.IsOpen(WindowType.Preloader) || windows.IsOpen(WindowType.LoadingWindow)));
}
