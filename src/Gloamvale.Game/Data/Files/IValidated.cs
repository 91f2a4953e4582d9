namespace Gloamvale.Game.Data.Files;

/// <summary>A record that can be damaged in ways its JSON doesn't show.</summary>
public interface IValidated
{
    /// <summary>Throws when the record is of no use; its file is then treated as damaged.</summary>
    void Validate();
}
