using System.Runtime.InteropServices;

namespace Gloamvale.Engine.Platform;

/// <summary>Turns Ctrl+C, a closed terminal and the end of the session into an orderly end of the run, so that saves are written.</summary>
internal sealed class QuitSignals : IDisposable
{
    private const int Interrupted = 130;

    private static readonly PosixSignal[] Signals = [PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP];

    private readonly Runtime _runtime;
    private readonly PosixSignalRegistration[] _registrations;
    private volatile bool _isRaised;

    public QuitSignals(Runtime runtime)
    {
        _runtime = runtime;
        _registrations = Array.ConvertAll(Signals, signal => PosixSignalRegistration.Create(signal, _ => Raise()));
    }

    /// <summary>For the loop, also while the game stands still.</summary>
    public void Heed()
    {
        if (_isRaised)
            _runtime.Quit(Interrupted);
    }

    public void Dispose() => Array.ForEach(_registrations, registration => registration.Dispose());

    private void Raise()
    {
        _isRaised = true;

        // The system ends the process when this returns. By then only a game that hangs is still there.
        Thread.Sleep(TimeSpan.FromSeconds(5));
    }
}
