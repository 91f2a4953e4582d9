namespace Gloamvale.Benchmarks.Attacks;

/// <summary>An attack. It is found by reflection, and run by the name of its class.</summary>
internal interface IAttack
{
    /// <summary>What is tried, for the table.</summary>
    string Attempt { get; }

    /// <summary>Must come to an end by itself, and send to 127.0.0.1 only.</summary>
    Task<Outcome> RunAsync();
}

/// <param name="Text">What happened, with its figures.</param>
internal sealed record Outcome(bool IsWithstood, string Text);
