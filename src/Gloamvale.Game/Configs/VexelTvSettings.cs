namespace Gloamvale.Game.Configs;

/// <summary>The rewards of a day's videos, in order.</summary>
public struct VexelTvSettings
{
    public List<ItemData>? items;
    public bool correctParseMarker;
}

public struct ItemData
{
    public string? id; // An item kind or "RndTrap".
    public int count;
}
