using Gloamvale.Server.Relays;

namespace Gloamvale.Server;

/// <summary>
/// Ends a server that a game has started for itself, a minute after the last player has asked it anything or played over it, or when
/// somebody starts one himself.
/// </summary>
public sealed class IdleShutdown(ServerSettings settings, RelayNode relays,
    IHostApplicationLifetime life, TimeProvider time, ILogger<IdleShutdown> log)
    : PeriodicService(TimeSpan.FromSeconds(1), log)
{
    public static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    private long _seen = time.GetTimestamp();

    public void NoteActivity() => _seen = time.GetTimestamp();

    protected override Task RunOnceAsync(CancellationToken stop)
    {
        if (relays.LineCount > 0)
            NoteActivity();
        if (settings.Local && (time.GetElapsedTime(_seen) > Patience || File.Exists(settings.Handover)))
            life.StopApplication();
        return Task.CompletedTask;
    }
}
