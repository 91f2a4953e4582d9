using System.Text;
using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Files;

/// <summary>Save files in the clear.</summary>
public sealed class JsonDataParser : IDataParser, IRawDataParser
{
    public byte[] Serialize(object record) => Json.WriteBytes(record, record.GetType());

    public object Deserialize(Type type, string path, byte[] cipherTextBytes) => Json.ReadStored(ToJson(cipherTextBytes, path), type);

    public string ToJson(byte[] fileBytes, string path) => Encoding.UTF8.GetString(fileBytes);

    public byte[] FromJson(string json) => Encoding.UTF8.GetBytes(json);
}
