namespace Gloamvale.Engine.Texts;

/// <summary>Gives values to named placeholders such as <c>{APPLES}</c>.</summary>
public interface ITextParameters
{
    /// <summary>The value, or null to leave the name to other sources.</summary>
    string? GetParameterValue(string name);
}
