namespace Gloamvale.Engine.Navigation;

/// <summary>A rectangle of open cells of one area. Between any two of its points the straight way is free.</summary>
internal sealed class NavPatch(int index)
{
    /// <summary>Its place in <see cref="NavPatches"/>, by which its cells know it.</summary>
    public int Index => index;

    /// <summary>The south-west cell; none while the patch waits to be used again.</summary>
    public int Origin { get; set; } = NavCell.None;

    public int Width { get; set; }

    public int Depth { get; set; }

    public int Area { get; set; }

    /// <summary>Of its cells' centres.</summary>
    public Bounds Bounds { get; set; }

    public List<NavGate> Gates { get; } = new(6);
}

/// <summary>A run of cells along a patch's rim from which one step leads into one other patch.</summary>
/// <param name="First">The cell at which the run begins; it goes on towards <paramref name="Along"/>.</param>
/// <param name="Start">The centre of the cell beyond the first one.</param>
/// <param name="End">The centre of the cell beyond the last one.</param>
internal readonly record struct NavGate(int To, int First, int Along, int Count, Vector3 Start, Vector3 End)
{
    /// <summary>The rim is walked with the outside on the right.</summary>
    public static int Outwards(int along) => (along + 3) % 4;

    /// <summary>At which of its cells the way from one point to another through this gate is shortest, seen from above.</summary>
    public int BestCell(Vector3 from, Vector3 to)
    {
        var (a, b) = (Vector3.Abs(from - Start), Vector3.Abs(to - Start));
        var (before, after) = Along % 2 == 0 ? (a.Z, b.Z) : (a.X, b.X);
        var crossing = Vector3.Lerp(from, to, before / (before + after + 1e-6f)) - Start;
        var metres = (Along % 2 == 0 ? crossing.X : crossing.Z) * (Along < NavCell.West ? 1 : -1);
        return Math.Clamp((int)(metres / NavCell.Size + 0.5f), 0, Count - 1);
    }

    public Vector3 Beyond(int cell) => Count == 1 ? Start : Vector3.Lerp(Start, End, cell / (Count - 1f));
}
