namespace Gloamvale.Benchmarks.Attacks;

/// <summary>Something that somebody may try. Found by reflection, and run by the name of its class.</summary>
internal interface IAttack
{
    /// <summary>What is tried, as the table says it.</summary>
    string Attempt { get; }

    /// <summary>Bounded in count and time, with traffic to 127.0.0.1 only.</summary>
    Task<Outcome> RunAsync();
}

/// <param name="Text">What came of it, with its figures.</param>
internal sealed record Outcome(bool IsWithstood, string Text);
