namespace Gloamvale.Engine.Drawing;

internal sealed class PictureLoader : IContentLoader<Picture>
{
    public IReadOnlyList<string> Extensions { get; } = [".png", ".jpg", ".webp"];

    public Picture StandIn => Picture.StandIn();

    public Picture Load(string key, Stream file)
    {
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return Picture.Decode(bytes);
    }
}
