using Gloamvale.Game.Online.Logging;

namespace Gloamvale.Game.Battle.ConnectionTest;

/// <summary>Puts the log of a match where a player can take it into any message: on the clipboard.</summary>
public sealed class PvPLogShare(IDesktop desktop, PvPLog log)
{
    public void Share(string? path)
    {
        if (!File.Exists(path))
        {
            log.Warn($"share: log file not found '{path}'");
            return;
        }

        log.Info($"share: {path}");
        using var file = new StreamReader(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        desktop.Clipboard = $"Gloamvale PvP log {Path.GetFileNameWithoutExtension(path)}\n\n{file.ReadToEnd()}";
    }
}
