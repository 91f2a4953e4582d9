using System.Reflection;

namespace Gloamvale;

/// <summary>Puts the game and the gallery on a runtime, the same way for the program, the tests and the benchmarks.</summary>
public static class GameSetup
{
    public static void Start(Runtime runtime)
    {
        runtime.Scenes.AddAll(Assembly.Load("Gloamvale.Game"));
        runtime.Scenes.AddAll(Assembly.Load("Gloamvale.Gallery"));
        runtime.Project.Start();
    }
}
