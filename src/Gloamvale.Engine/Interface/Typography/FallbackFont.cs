using SkiaSharp;

namespace Gloamvale.Engine.Interface.Typography;

/// <summary>A font file of the content, for characters that the packaged font lacks.</summary>
public sealed class FallbackFont
{
    internal FallbackFont(SKTypeface typeface) => Face = new FontFace(typeface);

    internal FontFace Face { get; }
}

internal sealed class FallbackFontLoader : IContentLoader<FallbackFont>
{
    public IReadOnlyList<string> Extensions { get; } = [".ttf", ".otf"];

    public FallbackFont Load(string key, Stream file)
    {
        using var data = SKData.Create(file);
        return new FallbackFont(SKTypeface.FromData(data) ?? throw new InvalidDataException("It is no font."));
    }
}
