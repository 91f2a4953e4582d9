using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames;

namespace Gloamvale.Scripting.Minigames;

/// <summary><c>begin GAME</c>, by its <see cref="MiniGameType"/> and as the story would.</summary>
public sealed class StartMinigameCommand : IScriptCommand
{
    public string Name => "begin";

    public IEnumerable Begin(ScriptLine line, Runtime runtime) => Start(line.OneOf<MiniGameType>(), runtime);

    private static IEnumerable Start(MiniGameType type, Runtime runtime)
    {
        var game = runtime.Need<IReadOnlyList<IMinigameFacade>>().FirstOrDefault(facade => facade.Type == type)
            ?? throw new ScriptException($"this scene has no mini-game {type}");
        game.StartGame().Forget(runtime.Log);
        yield return null;
    }
}
