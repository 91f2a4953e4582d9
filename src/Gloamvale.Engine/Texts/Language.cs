namespace Gloamvale.Engine.Texts;

/// <param name="Name">In English, with the variant in brackets: "Chinese (Simplified)".</param>
/// <param name="Code">Also the name of its folder: "zh-CN".</param>
public sealed record Language(string Name, string Code)
{
    public static readonly Language English = new("English", "en");
}
