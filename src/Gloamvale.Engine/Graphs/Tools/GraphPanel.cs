/*
 * Draws one graph as a column of text lines on a plate. The constructor makes a fixed set of
 * labels, and Show refills them on each refresh, hiding those it has no text for. The title comes
 * first, then the nodes that were active last, then variables.
 */
using Gloamvale.Engine.Behaviour;
using Gloamvale.Engine.Interface.Layouts;

namespace Gloamvale.Engine.Graphs.Tools;

/// <summary>One graph in the overlay: its nodes, numbered as in the log, and its variables.</summary>
internal sealed class GraphPanel
{
    public const float Width = 460;

    private const int MostNodes = 18;
    private const int MostVariables = 5;
    private const int MostLetters = 38;
    private const float GlowSeconds = 1.2f;

    private static readonly Color Idle = Color.Hex(0x9A94B0);
    private static readonly Color Fired = Color.Hex(0xFFD23F);
    private static readonly Color Busy = Color.Hex(0x6FF0A8);
    private static readonly Color Thrown = Color.Hex(0xFF6060);
    private static readonly Color Held = Color.Hex(0x8FC8FF);

    private readonly Image _plate;
    /// <summary>
    /// One title, 18 nodes and 5 variables make 24 labels, so the capped lines in Show always fit.
    /// </summary>
    private readonly Label[] _lines = new Label[1 + MostNodes + MostVariables];

    public GraphPanel(Canvas canvas, float left)
    {
        _plate = canvas.AddImage("Graph", color: Color.Hex(0x14101F, 0.85f)).At(Anchor.TopLeft, left, 16).Sized(Width);
        _plate.LaidOut(new Column(0)).Padded(new Insets(14, 10)).Masks = true;
        for (var i = 0; i < _lines.Length; i++)
        {
            _lines[i] = _plate.AddLabel("Line", fontSize: i == 0 ? 26 : 22).Aligned(Anchor.Left);
            _lines[i].Wraps = _lines[i].ReadsTags = false;
        }
    }

    /// <summary>
    /// The time must come from the same clock as LastActive, or the order and the fading go wrong.
    /// </summary>
    public void Show(Graph? graph, double now)
    {
        _plate.Shown = graph is not null;
        if (graph is null)
            return;

        // Nodes that merely compute values have no flow port and are left out.
        var steps = graph.Nodes.Where(node => node is BehaviourTask || node.Ports.Any(port => port is FlowInput or FlowOutput)).ToList();
        // A busy node counts as active right now, so a long wait isn't pushed out by nodes that
        // fired after it began. This only picks the nodes: Intersect below keeps them in graph
        // order, so lines don't jump about.
        var latest = steps.OrderByDescending(node => node.IsBusy ? now : node.LastActive).Take(MostNodes);
        List<(string Text, Color Color)> lines =
        [
            (graph.Name, Color.White),
            .. steps.Intersect(latest).Select(node => ($"{graph.NumberOf(node):00}  {IndentOf(node)}{node.Title}", ColorOf(node, now))),
            .. graph.Blackboard.Variables.Take(MostVariables).Select(variable => ($"{variable.Name} = {variable.ReadBoxed()}", Held)),
        ];
        foreach (var (index, label) in _lines.Index())
        {
            label.Shown = index < lines.Count;
            if (label.Shown && lines[index] is var (text, color))
                (label.Text, label.Color) = (text.Length > MostLetters ? $"{text[..MostLetters]}…" : text, color);
        }
    }

    /// <summary>
    /// Three spaces for each ancestor, so a task two levels below the root gets six.
    /// </summary>
    private static string IndentOf(Node node) => node is BehaviourTask { Parent: { } parent } ? $"{IndentOf(parent)}   " : "";

    /// <summary>
    /// Thrown wins over busy, and busy over the fading glow: 0.6 seconds after firing, the colour
    /// is halfway from Fired to Idle.
    /// </summary>
    private static Color ColorOf(Node node, double now) =>
        node.HasThrown ? Thrown : node.IsBusy ? Busy : Color.Lerp(Fired, Idle, Maths.Clamp01((float)(now - node.LastActive) / GlowSeconds));
}
