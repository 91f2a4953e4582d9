/*
 * Restarts the game through the runtime, provided the path of the running program is known;
 * otherwise Restart does nothing.
 */
namespace Gloamvale.Game.Data.Cloud;

public interface IAppRestarter
{
    bool CanRestart { get; }

    void Restart();
}

public sealed class AppRestarter(Runtime runtime) : IAppRestarter
{
    public bool CanRestart => Environment.ProcessPath is not null;

    public void Restart()
    {
        if (CanRestart)
            runtime.Restart();
    }
}
