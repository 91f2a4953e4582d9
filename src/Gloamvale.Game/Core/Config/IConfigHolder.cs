namespace Gloamvale.Game.Core.Config;

/// <summary>Configuration records by name: the remote value if there is one, else the built-in record of that name.</summary>
public interface IConfigHolder
{
    /// <summary>The first fetch has ended, successfully or not.</summary>
    bool IsInit { get; }

    /// <summary>Hands the observer the record of its type once the holder is ready and after every reload.</summary>
    void Attach<T>(IConfigObserver<T> observer) where T : struct;

    void Detach<T>(IConfigObserver<T> observer) where T : struct;

    /// <summary>False, with the empty record, when the text lacks its marker or is broken. The name defaults to the type's.</summary>
    bool Get<T>(out T config, string? name = null) where T : struct;

    /// <summary>The record's text, untested.</summary>
    string GetJson<T>(string? configName = null);
}
