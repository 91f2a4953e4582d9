/*
 * Starts a mini-game by the name in a script line. GamesOf gathers a table from names to start
 * actions out of four sources: the police cameras, the facades, the wires windows and the jumping
 * courses. Begin looks the name up there and runs its action, or fails with the list of known
 * names.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Minigames.Jumping;
using Gloamvale.Game.Minigames.PoliceCameras;
using Gloamvale.Game.Ui.Framework.Views;
using IConfigHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Scripting.Minigames;

/// <summary><c>begin GAME</c>, as the story would: a <see cref="MiniGameType"/>, a wires window, a course or the police cameras.</summary>
public sealed class StartMinigameCommand : IScriptCommand
{
    public string Name => "begin";

    public IEnumerable Begin(ScriptLine line, Runtime runtime)
    {
        var name = line.Word();
        return ScriptFrames.Once(() =>
        {
            var games = GamesOf(runtime);
            var start = games.GetValueOrDefault(name) ?? throw new ScriptException($"the mini-games are: {string.Join(", ", games.Keys)}");
            start();
        });
    }

    private static Dictionary<string, Action> GamesOf(Runtime runtime)
    {
        // Names match in any case. Entries are set through the indexer, so a name that comes up
        // twice keeps the later action and doesn't throw.
        Dictionary<string, Action> games = new(StringComparer.OrdinalIgnoreCase)
        {
            [MinigameOutcomePublisher.PoliceCameras] = () => runtime.Need<CamerasMiniGameFacade>().StartGame(),
        };
        // The start is not awaited, so the command's step is over before the game need be on
        // screen.
        foreach (var facade in runtime.Need<IReadOnlyList<IMinigameFacade>>())
            games[$"{facade.Type}"] = () => facade.StartGame().Forget(runtime.Log);
        foreach (var window in MinigamesMediator.MinigameWindows)
            games[$"{window}"] = () => runtime.Need<MinigamesMediator>().StartMiniGame(window, new MinigameData());

        runtime.Need<IConfigHolder>().Get(out JumpingPuzzleConfig config);
        foreach (var course in config.pathways ?? [])
            games[course.id!] = () => Run(config with { pathways = [course] }).Forget(runtime.Log);
        return games;

        async Task Run(JumpingPuzzleConfig chosen) =>
            (await runtime.Need<ViewPool>().PopAsync<JumpingPuzzleController>(nameof(JumpingPuzzleController)))!.Begin(chosen);
    }
}
