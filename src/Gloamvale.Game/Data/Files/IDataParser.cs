namespace Gloamvale.Game.Data.Files;

/// <summary>Turns a record into the bytes of its file and back.</summary>
public interface IDataParser
{
    byte[] Serialize(object record);

    /// <param name="path">Only named in errors.</param>
    object Deserialize(Type type, string path, byte[] cipherTextBytes);
}

/// <summary>The same for a record whose type is not known, as JSON text.</summary>
public interface IRawDataParser
{
    string ToJson(byte[] fileBytes, string path);

    byte[] FromJson(string json);
}
