namespace Gloamvale.Game.Inventory.Maps;

public enum SplitterType
{
    None = 0,
    And = 1,
    Or = 2,
}

/// <summary>A rule in a chain, and how it is joined to those before it.</summary>
public readonly record struct TriggerSplitter(SplitterType Type, Trigger Trigger);

/// <summary>A rule that an occupant runs when another resident wants its cell. Rules chain with &amp; and |.</summary>
public abstract class Trigger
{
    public static TriggerSplitter[] operator &(Trigger first, Trigger next) => [new(SplitterType.None, first), new(SplitterType.And, next)];

    public static TriggerSplitter[] operator &(TriggerSplitter[] chain, Trigger next) => [.. chain, new(SplitterType.And, next)];

    public static TriggerSplitter[] operator |(Trigger first, Trigger next) => [new(SplitterType.None, first), new(SplitterType.Or, next)];

    public static TriggerSplitter[] operator |(TriggerSplitter[] chain, Trigger next) => [.. chain, new(SplitterType.Or, next)];

    /// <summary>True when the cell has been made free, or the invader has ceased to exist.</summary>
    public abstract bool Call(Resident invader, Resident owner);
}
