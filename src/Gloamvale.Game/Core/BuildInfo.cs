namespace Gloamvale.Game.Core;

/// <summary>Which build is running, as the compiler stamped it.</summary>
public readonly record struct BuildInfo(string version, int number, bool isAppBundle)
{
    public static BuildInfo Get()
    {
        var stamp = typeof(BuildInfo).Assembly.GetName().Version!;
        return new(stamp.ToString(3), stamp.Revision, isAppBundle: false);
    }
}
