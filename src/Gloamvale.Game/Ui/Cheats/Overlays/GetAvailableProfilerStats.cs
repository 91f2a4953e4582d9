/*
 * Lists the property names of three engine types by reflection, sorted by type and then name, each
 * with a unit guessed from its name. No values are read.
 */
namespace Gloamvale.Game.Ui.Cheats.Overlays;

public static class GetAvailableProfilerStats
{
    /// <summary>Writes the names of the figures that the engine measures into the player's folder, and logs them.</summary>
    public static void EnumerateProfilerStats(Runtime runtime)
    {
        var lines =
            from source in new[] { typeof(DrawCounts), typeof(FrameTiming), typeof(FrameStats) }
            from figure in source.GetProperties()
            orderby source.Name, figure.Name
            select $"{source.Name}\t\t - {figure.Name}\t\t - {UnitOf(figure.Name)}\n";
        var text = string.Concat(lines.Prepend("Available stats:\n"));
        File.WriteAllText(Path.Combine(runtime.DataFolder, "AvailableStats.txt"), text);
        runtime.Log.Info(text);
    }

    /// <summary>
    /// The endings are case-sensitive and come first: "CpuMs" gives Milliseconds, "TextureBytes"
    /// Bytes, and "Calls" falls to Count.
    /// </summary>
    private static string UnitOf(string name) => name switch
    {
        [.., 'M', 's'] => "Milliseconds",
        [.., 'M', 'b'] => "Megabytes",
        _ => name.Contains("Bytes") ? "Bytes" : "Count",
    };
}
