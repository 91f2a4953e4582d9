using System.Security.Cryptography;

namespace Gloamvale.Engine.Models;

/// <summary>Every model file brings its own copy of the same few pictures. Each is decoded once, and kept while a model shows it.</summary>
internal sealed class SharedPictures
{
    private readonly Dictionary<(string Content, bool IsSharp), WeakReference<Picture>> _pictures = [];

    /// <summary>Models are read on several threads.</summary>
    public Picture Decode(ReadOnlySpan<byte> file, bool isSharp)
    {
        var key = (Convert.ToHexString(SHA256.HashData(file)), isSharp);
        lock (_pictures)
        {
            if (_pictures.TryGetValue(key, out var known) && known.TryGetTarget(out var picture))
                return picture;

            picture = Picture.Decode(file, isSharp, isForWorld: true);
            _pictures[key] = new WeakReference<Picture>(picture);
            return picture;
        }
    }
}
