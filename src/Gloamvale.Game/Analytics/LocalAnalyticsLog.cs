using System.Globalization;

namespace Gloamvale.Game.Analytics;

/// <summary>The desktop's backend: every event becomes a line of the log, and nothing leaves the computer.</summary>
public sealed class LocalAnalyticsLog(Log log) : IAnalyticsBackend
{
    public void LogEvent(string name, params (string Name, object? Value)[] parameters) =>
        log.Info($"[Analytics] {name}: {string.Join(", ", parameters.Select(Describe))}");

    private static string Describe((string Name, object? Value) parameter) =>
        string.Create(CultureInfo.InvariantCulture, $"{parameter.Name}={parameter.Value}");
}
