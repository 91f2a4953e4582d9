using Gloamvale.Scripting.Solving;

namespace Gloamvale.Scripting.Minigames;

/// <summary>How one mini-game is won. The class is found by itself.</summary>
public interface IMinigamePlayer
{
    /// <summary>Asked in every scene, also in those without the game.</summary>
    bool IsRunning(Runtime runtime);

    /// <summary>The frames of play. They are dropped as soon as the game no longer runs, and begun again if they end before that.</summary>
    IEnumerable Play(Hands hands);
}

/// <summary><c>win</c> or <c>win pad</c></summary>
public sealed class WinCommand : IScriptCommand
{
    public string Name => "win";

    public IEnumerable Begin(ScriptLine line, Runtime runtime) =>
        new Solver(runtime).WinMinigame(new Hands(runtime, holdPad: line.Takes("pad")));
}
