/*
 * Runs the program from its arguments to its exit code. Main answers wrong arguments, --help and
 * --check-content itself, and leaves the rest to Run, whose failures it reports. Run takes the
 * data folder, has the game set up on other threads while its own opens the window, waits for
 * both, loads the scene and stays in a loop until the end. With a window that is MainLoop; without
 * one WindowlessLoop plays the script. The order of the using lines in Run matters, as they are
 * disposed in reverse.
 */
using Gloamvale.Engine.Play;
using Gloamvale.Game.Boot;
using Gloamvale.Game.Boot.Start;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Levels;
using Gloamvale.Game.Ui.Skin;
using Gloamvale.Scripting;

namespace Gloamvale;

internal static class Program
{
    private const string Title = "Gloamvale";
    /// <summary>
    /// The exit code for wrong arguments, and for a scene that doesn't exist.
    /// </summary>
    private const int WrongCall = 2;
    private const int CannotRun = 3;

    [STAThread]
    private static int Main(string[] arguments)
    {
        CommandLine line;
        try
        {
            line = CommandLine.Parse(arguments);
        }
        catch (FormatException wrong)
        {
            Console.Error.WriteLine(wrong.Message);
            return WrongCall;
        }

        if (line.AsksForHelp)
        {
            Console.WriteLine(CommandLine.Usage);
            return 0;
        }

        if (line.ChecksContent)
            return CheckContent.Run(Console.Out);

        try
        {
            var (exitCode, wantsRestart) = Run(line);
            // Run has returned by now, so its game is disposed and the data folder given back
            // before the next one starts.
            return wantsRestart ? Relaunch.Start(arguments, line) : exitCode;
        }
        catch (Exception exception)
        {
            // Left uncaught, it would end the process before the game has written its saves.
            var isExpected = exception is NoGraphicsException or IOException or UnauthorizedAccessException;
            Console.Error.WriteLine(isExpected ? exception.Message : exception.ToString());
            // A run by script reports its error on standard error only.
            if (line.ScriptFile is null)
                GameWindow.ShowError(Title, exception.Message);
            return CannotRun;
        }
    }

    private static (int ExitCode, bool WantsRestart) Run(CommandLine line)
    {
        var trace = line.ScriptFile is null ? null : new ThreadTrace();
        // Taken before the game is made and so released after the game, which uses the folder, has
        // been disposed.
        using var folderLock = DataFolderLock.Take(line.DataFolder);
        var isPlayed = line is { HasWindow: true, ScriptFile: null };
        using var notices = isPlayed ? new DBusNotices(Title) : null;
        // Made before the game, because the runtime gets it as its desktop, and so disposed after
        // it.
        using var window = line.HasWindow ? new GameWindow(Title, line.Size.Width, line.Size.Height)
        {
            TakesInput = isPlayed,
            Notices = (IDesktopNotices?)notices ?? new NoNotices(),
        } : null;

        // What takes longest is done side by side: setting the game up, and opening the window.
        using var game = new GameOnItsWay(() => Create(line, window, trace), runtime => SetUp(runtime, line));
        using (trace?.Begin("Window"))
            window?.Open().SetIcon(Icons.Apple);
        using var shaders = window is null ? null : new ShaderWarmUp(window, Looks.All);

        // The game ends it, and waits for its services first: the loop may fail while they are still being set up.
        var runtime = game.Runtime;
        if (line.Scene == Scenes.StartScene && window is not null)
            StartScene.ReadPicture(runtime.Content).Forget(runtime.Log);
        using var loop = window is null ? null : new MainLoop(window, runtime);
        // The scenes are added during the set-up, so they can't be asked for before this.
        game.Arrive();
        using var scope = runtime.Enter();
        if (!runtime.Scenes.Has(line.Scene))
        {
            Console.Error.WriteLine($"There is no scene \"{line.Scene}\". There are: {string.Join(", ", runtime.Scenes.Names)}");
            return (WrongCall, false);
        }

        // A scene that is opened directly has no start screen before it.
        if (line.Scene != Scenes.StartScene)
        {
            runtime.Project.Resolve<StartServices>().Run().Forget(runtime.Log);
            SceneBanks.Load(line.Scene, runtime.Project.Resolve<AudioEventSystem>()).Forget(runtime.Log);
        }

        if (line.HasWindow)
            WarmUpLater(runtime).Forget(runtime.Log);
        runtime.Scenes.Load(line.Scene);
        runtime.Log.Info($"The seed is {runtime.Seed}.");
        using var script = Script(line, runtime, loop);
        // Without a window there is no loop, and the script isn't null then, because Parse refuses
        // --no-window without --play. WantsRestart is read after the loop has ended.
        return (loop?.Run(script) ?? WindowlessLoop.Run(runtime, script!, line.IsRealTime), runtime.WantsRestart);
    }

    /// <summary>
    /// Called on another thread by GameOnItsWay. With lines from standard input the runtime's
    /// console is standard error, since the script player gets standard output. Only a run with
    /// neither window nor real time is repeatable.
    /// </summary>
    private static Runtime Create(CommandLine line, GameWindow? window, ThreadTrace? trace)
    {
        using var step = trace?.Begin("Runtime");
        return new Runtime(new RuntimeOptions
        {
            DataFolder = line.DataFolder,
            ContentFolder = ContentFolder.Find() ?? throw new DirectoryNotFoundException($"{Title} can't find its folder \"content\"."),
            Console = line.ScriptFile == CommandLine.StandardInput ? Console.Error : Console.Out,
            Desktop = (IDesktop?)window ?? new HeadlessDesktop { ScreenSize = new Vector2(line.Size.Width, line.Size.Height) },
            IsAudible = line.HasWindow && !line.IsMute,
            IsRepeatable = line is { HasWindow: false, IsRealTime: false },
            Seed = line.Seed,
            IsDeveloper = line.IsDeveloper,
            Trace = trace,
        });
    }

    private static void SetUp(Runtime runtime, CommandLine line)
    {
        using var scope = runtime.Enter();
        // Not awaited, so Arrive doesn't wait for it.
        Task.Run(() => ConfigHolder.Rehearse(runtime)).Forget(runtime.Log);
        using var step = runtime.Trace?.Begin("Services");
        GameSetup.Start(runtime, line.Scene);
    }

    /// <summary>Before the first picture it would take time and memory that the start needs itself.</summary>
    private static async Task WarmUpLater(Runtime runtime)
    {
        await runtime.Scheduler.Until(() => runtime.Drawing.IsSeen);
        CodeWarmUp.Begin(typeof(Scenes).Assembly);
    }

    /// <summary>
    /// Null when there is no script. A file is read whole before the first frame; standard input is
    /// handed over as a reader.
    /// </summary>
    private static ScriptPlayer? Script(CommandLine line, Runtime runtime, MainLoop? loop) => line.ScriptFile switch
    {
        null => null,
        CommandLine.StandardInput =>
            new ScriptPlayer(Console.In, Console.Out, runtime, loop, GameScripts.Vocabulary()) { StandsStill = !line.IsRealTime },
        var file => new ScriptPlayer(File.ReadAllText(file), runtime, loop, GameScripts.Vocabulary()),
    };
}
