using Gloamvale.Scripting.Solving;

namespace Gloamvale.Scripting.Minigames;

/// <summary>How one mini-game is won by keys and mouse. The class is found by itself.</summary>
public interface IMinigamePlayer
{
    /// <summary>Asked in every scene, also in those without the game.</summary>
    bool IsRunning(Runtime runtime);

    /// <summary>The frames of play. They are dropped as soon as the game no longer runs, and begun again if they end before that.</summary>
    IEnumerable Play(Solver player);
}

/// <summary><c>win</c></summary>
public sealed class WinCommand : IScriptCommand
{
    public string Name => "win";

    public IEnumerable Begin(ScriptLine line, Runtime runtime) => new Solver(runtime).WinMinigame();
}
