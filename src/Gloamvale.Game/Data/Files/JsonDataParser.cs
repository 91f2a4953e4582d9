using System.Text;
using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Files;

/// <summary>Save files in the clear.</summary>
public sealed class JsonDataParser : IDataParser, IRawDataParser
{
    public byte[] Serialize<T>(T obj) => Json.WriteBytes(obj);

    public T Deserialize<T>(string path, byte[] cipherTextBytes) => Json.ReadStored<T>(ToJson(cipherTextBytes, path));

    public string ToJson(byte[] fileBytes, string path) => Encoding.UTF8.GetString(fileBytes);

    public byte[] FromJson(string json) => Encoding.UTF8.GetBytes(json);
}
