using System.Runtime.InteropServices;

namespace Gloamvale.Engine.Platform;

/// <summary>Turns Ctrl+C, a closed terminal and the end of the session into an orderly end of the run, so that saves are written.</summary>
internal sealed class QuitSignals(Runtime runtime) : IDisposable
{
    private const int Interrupted = 130;

    private static readonly PosixSignal[] Signals = [PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP];

    private readonly PosixSignalRegistration[] _registrations =
        Array.ConvertAll(Signals, signal => PosixSignalRegistration.Create(signal, _ => Quit(runtime)));

    public void Dispose() => Array.ForEach(_registrations, registration => registration.Dispose());

    private static void Quit(Runtime runtime)
    {
        runtime.Scheduler.Post(() => runtime.Quit(Interrupted));

        // The system ends the process when this returns. By then only a game that hangs is still there.
        Thread.Sleep(TimeSpan.FromSeconds(5));
    }
}
