using System.Text.RegularExpressions;

namespace Gloamvale.Tests.Game;

/// <summary>Holds the code to the picture in docs/architecture.md, which is where the folders of each layer are read from.</summary>
public sealed partial class LayerTests
{
    private static readonly string[] LayersFromBelow = ["Ground", "Features", "Top"];

    [Fact]
    public void NoFolderKnowsALayerAboveItsOwn()
    {
        var root = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(root.FullName, "Gloamvale.slnx")))
            root = root.Parent!;
        var folders = ReadFolders(File.ReadAllText(Path.Combine(root.FullName, "docs", "architecture.md")));

        List<string> faults = [];
        foreach (var file in Directory.GetFiles(Path.Combine(root.FullName, "src", "Gloamvale.Game"), "*.cs", SearchOption.AllDirectories))
        {
            var (name, code) = (Path.GetFileName(file), File.ReadAllText(file));
            if (OwnNamespace().Match(code) is not { Success: true } own)
                continue;
            if (LayerOf(own.Groups[1].Value) is not { } layer)
                faults.Add($"{name} lies in {own.Groups[1]}, which the picture lacks");
            else
                faults.AddRange(Mentions(code).Where(space => LayerOf(space) > layer).Select(space => $"{name} knows {space}"));
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));

        int? LayerOf(string space) =>
            folders.Where(folder => $"{space}.".StartsWith($"{folder.Name}.", StringComparison.Ordinal)).Min(folder => (int?)folder.Layer);
    }

    private static List<(string Name, int Layer)> ReadFolders(string page) =>
    [
        .. from layer in LayersFromBelow.Index()
           from Match folder in Folder().Matches(Regex.Match(page, $@"subgraph {layer.Item}\b.*?\n *end\n", RegexOptions.Singleline).Value)
           select (folder.Groups[1].Value.Replace('/', '.'), layer.Index),
    ];

    private static IEnumerable<string> Mentions(string code) => Mention().Matches(code).Select(use => use.Groups[1].Value);

    [GeneratedRegex(@"<b>([\w/]+)</b>")]
    private static partial Regex Folder();

    [GeneratedRegex(@"^namespace Gloamvale\.Game\.([\w.]+);", RegexOptions.Multiline)]
    private static partial Regex OwnNamespace();

    [GeneratedRegex(@"\bGame\.([\w.]+)")]
    private static partial Regex Mention();
}
