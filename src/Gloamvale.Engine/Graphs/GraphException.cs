namespace Gloamvale.Engine.Graphs;

/// <summary>A mistake in how a graph is wired or called.</summary>
public sealed class GraphException(string message) : Exception(message);
