namespace Gloamvale.Game.Data.Cloud;

/// <summary>What the player is told about where his progress is copied to, and how several computers share it.</summary>
public interface ICloudPlace
{
    string TextTerm { get; }

    string Location { get; }

    string HintTerm { get; }

    IReadOnlyList<object> HintValues { get; }
}
