using Gloamvale.Engine.Texts;

namespace Gloamvale.Engine.Input;

/// <summary>Fills <c>{W}</c> with what the player's own keyboard says on that key.</summary>
internal sealed class KeyLabels(IDesktop desktop) : ITextParameters
{
    public string? GetParameterValue(string name) =>
        name is [>= 'A' and <= 'Z' and var letter] ? desktop.LabelOf(Key.A + (letter - 'A')) : null;
}
