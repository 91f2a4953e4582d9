/*
 * Parses the mermaid picture in docs/architecture.md into folders, each with a layer and a box,
 * and into arrows between boxes, then checks the game's sources against them. One test compares
 * each file's namespace with the namespaces it mentions; the other demands that the arrows form no
 * circle. Static fields are filled from top to bottom, so LayersFromBelow and Root must stay above
 * Picture, and Picture above Folders and Arrows.
 */
using System.Text.RegularExpressions;

namespace Gloamvale.Tests.Game;

/// <summary>
/// Holds the code to the picture in docs/architecture.md: its folders, their layers and their arrows are read from there.
/// </summary>
public sealed partial class LayerTests
{
    /// <summary>
    /// The position is the layer's number, from Ground as 0 to Top as 2, so the order decides who
    /// may know whom.
    /// </summary>
    private static readonly string[] LayersFromBelow = ["Ground", "Features", "Top"];

    internal static readonly DirectoryInfo Root = FindRoot();

    private static readonly string Picture =
        Regex.Match(File.ReadAllText(Path.Combine(Root.FullName, "docs", "architecture.md")),
            "```mermaid\n(.*?)```", RegexOptions.Singleline).Value;

    /// <summary>The folders as namespaces, each with its layer and the picture's box that it stands in.</summary>
    private static readonly List<(string Name, int Layer, string Box)> Folders =
    [
        .. from layer in LayersFromBelow.Index()
           from Match box in Box().Matches(Regex.Match(Picture, $@"subgraph {layer.Item}\b.*?\n *end\n", RegexOptions.Singleline).Value)
           from Match folder in Folder().Matches(box.Groups[2].Value)
           select (folder.Groups[1].Value.Replace('/', '.'), layer.Index, box.Groups[1].Value),
    ];

    /// <summary>
    /// "A --&gt; B &amp; C" becomes two entries, A to B and A to C. A lookup gives an empty
    /// sequence for a box without arrows, so ReachedFrom needs no check for it.
    /// </summary>
    private static readonly ILookup<string, string> Arrows = (
        from Match arrow in Arrow().Matches(Picture)
        from to in arrow.Groups[2].Value.Split(" & ")
        select (From: arrow.Groups[1].Value, To: to)).ToLookup(arrow => arrow.From, arrow => arrow.To);

    [Fact]
    public void AFolderKnowsOnlyWhatItsArrowsLeadTo()
    {
        // Gathered over all files, so that one run shows each forbidden mention and not just the
        // first.
        List<string> faults = [];
        foreach (var file in Directory.GetFiles(Path.Combine(Root.FullName, "src", "Gloamvale.Game"), "*.cs", SearchOption.AllDirectories))
        {
            var (name, code) = (Path.GetFileName(file), File.ReadAllText(file));
            if (OwnNamespace().Match(code) is not { Success: true } own)
                continue;
            if (FolderOf(own.Groups[1].Value) is not { } folder)
                faults.Add($"{name} lies in {own.Groups[1]}, which the picture lacks");
            else
                faults.AddRange(Mention().Matches(code).Select(mention => FolderOf(mention.Groups[1].Value)).Distinct()
                    .Where(other => other is { } known && !MayKnow(folder, known))
                    .Select(other => $"{name} ({folder.Name}) knows {other!.Value.Name}, and no arrow leads there"));
        }

        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    /// <summary>
    /// A box that lies on a circle can be reached from itself.
    /// </summary>
    [Fact]
    public void NoArrowsLeadInACircle() => Assert.DoesNotContain(Arrows, box => ReachedFrom(box.Key).Contains(box.Key));

    /// <summary>
    /// Lower layers are open to all, and so is the folder's own box. Anything else needs a path of
    /// arrows, which may lead through several boxes.
    /// </summary>
    private static bool MayKnow((string Name, int Layer, string Box) folder, (string Name, int Layer, string Box) other) =>
        other.Layer < folder.Layer || folder.Box == other.Box || ReachedFrom(folder.Box).Contains(other.Box);

    /// <summary>
    /// Follows the arrows breadth first. The box itself is only in the result if a circle leads
    /// back to it, and a box seen before isn't queued again, so the search ends even then.
    /// </summary>
    private static HashSet<string> ReachedFrom(string box)
    {
        HashSet<string> reached = [];
        for (var next = new Queue<string>(Arrows[box]); next.TryDequeue(out var other);)
        {
            if (reached.Add(other))
                Arrows[other].ToList().ForEach(next.Enqueue);
        }

        return reached;
    }

    /// <summary>The innermost of the folders that contain the namespace.</summary>
    private static (string Name, int Layer, string Box)? FolderOf(string space) => Folders
        .Where(folder => $"{space}.".StartsWith($"{folder.Name}.", StringComparison.Ordinal))
        .OrderByDescending(folder => folder.Name.Length).Cast<(string, int, string)?>().FirstOrDefault();

    /// <summary>
    /// Climbs from the folder of the test binaries to the one with the solution file, so the tests
    /// have to run from inside the repository.
    /// </summary>
    private static DirectoryInfo FindRoot()
    {
        var root = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(root.FullName, "Gloamvale.slnx")))
            root = root.Parent!;
        return root;
    }

    [GeneratedRegex("""(\w+)\["(.*?)"\]""")]
    private static partial Regex Box();

    [GeneratedRegex(@"<b>([\w/]+)</b>")]
    private static partial Regex Folder();

    [GeneratedRegex(@"^ *(\w+) --> ([\w &]+)$", RegexOptions.Multiline)]
    private static partial Regex Arrow();

    /// <summary>
    /// Captures the part behind Gloamvale.Game, which is how the picture names folders once their
    /// slashes are dots. Only a namespace that ends in a semicolon matches; other files are passed
    /// over.
    /// </summary>
    [GeneratedRegex(@"^namespace Gloamvale\.Game\.([\w.]+);", RegexOptions.Multiline)]
    private static partial Regex OwnNamespace();

    /// <summary>
    /// Works on plain text, so it also finds members of something called Game. Those count only if
    /// one of the picture's folders contains the name.
    /// </summary>
    [GeneratedRegex(@"\bGame\.([\w.]+)")]
    private static partial Regex Mention();
}
