namespace Gloamvale.Game.Data.Records;

/// <summary>The stored results of one quest's condition hubs.</summary>
public struct ConditionHubStatus
{
    public List<Container>? data;

    public struct Container
    {
        public string? uid;
        public bool invokeStatus;
    }
}
