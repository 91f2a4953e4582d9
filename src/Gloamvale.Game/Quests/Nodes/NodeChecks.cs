using Gloamvale.Engine.Graphs;

namespace Gloamvale.Game.Quests.Nodes;

/// <summary>What the check of the content asks of the names that are typed into nodes.</summary>
public static class NodeChecks
{
    /// <summary>The texts that an input can give, as far as that is known without running anything.</summary>
    public static IEnumerable<string> TypedIn(this Value<string>? value) => value switch
    {
        { Source: SelectOnDifficultyNode<string> choice } =>
            new[] { choice.Ghost, choice.Normal, choice.Hard, choice.Insane }.SelectMany(TypedIn),
        { IsTypedIn: true } => [value.Read()],
        _ => [],
    };
}
