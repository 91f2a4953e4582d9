/*
 * Derives a key from a file's root and path as MD5 in hyphenated hex, and remembers it for each
 * pair.
 */
using System.Security.Cryptography;
using System.Text;

namespace Gloamvale.Game.Data.Files;

/// <summary>Gives each file a key for caches.</summary>
public sealed class FilenameHashProvider
{
    private readonly Dictionary<(string Path, PathType Root), string> _cache = [];

    /// <summary>
    /// The root goes into the hash, so the same path under two roots gets two keys.
    /// </summary>
    public static string GenerateHash(string path, PathType pathType) =>
        BitConverter.ToString(MD5.HashData(Encoding.UTF8.GetBytes($"{pathType}{path}")));

    public string GetHash(string path, PathType pathType)
    {
        if (!_cache.TryGetValue((path, pathType), out var hash))
            _cache[(path, pathType)] = hash = GenerateHash(path, pathType);
        return hash;
    }
}
