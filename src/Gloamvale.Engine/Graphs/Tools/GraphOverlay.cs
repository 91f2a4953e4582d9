namespace Gloamvale.Engine.Graphs.Tools;

/// <summary>Shows the graphs that were last at work, and their nodes as they fire. Its key switches it on and off.</summary>
public sealed class GraphOverlay : Component, IUpdate
{
    public const Key Switch = Key.F8;

    private const int MostGraphs = 4;
    private const float RefreshSeconds = 0.1f;

    private Canvas? _canvas;
    private GraphPanel[] _panels = [];
    private double _nextRefresh;

    public bool IsShown { get; set; }

    public void Update()
    {
        IsShown ^= Runtime.Input.WasPressed(Switch);
        _canvas?.Shown = IsShown;
        if (!IsShown || Clock.RealTime < _nextRefresh)
            return;

        _nextRefresh = Clock.RealTime + RefreshSeconds;
        _canvas ??= BuildCanvas();
        List<Graph> graphs = [];
        foreach (var owner in Runtime.Graphs.Owners)
            graphs.AddRange(owner.Graph.WithMacros.Where(graph => graph.IsRunning && graph.Nodes.Count > 0));

        // Trees are at work in every frame, and would crowd all flow graphs out. The chosen keep their order, so that panels stay put.
        var latest = graphs.OrderByDescending(graph => graph.Nodes.Max(node => node.LastActive)).ToLookup(graph => graph is FlowGraph);
        var chosen = latest[false].Take(1).Concat(latest[true]).Union(latest[false]).Take(MostGraphs);
        var shown = graphs.Intersect(chosen).ToList();
        foreach (var (index, panel) in _panels.Index())
            panel.Show(shown.ElementAtOrDefault(index), Clock.RealTime);
    }

    private Canvas BuildCanvas()
    {
        var canvas = Object.AddChild(nameof(GraphOverlay)).Add(new Canvas { Order = int.MaxValue, IgnoresPointer = true });
        _panels = [.. Enumerable.Range(0, MostGraphs).Select(index => new GraphPanel(canvas, 16 + index * (GraphPanel.Width + 16)))];
        return canvas;
    }
}
