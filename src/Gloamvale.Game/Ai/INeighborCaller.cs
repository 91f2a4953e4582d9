namespace Gloamvale.Game.Ai;

/// <summary>Brings the neighbour into a level that he isn't in yet.</summary>
public interface INeighborCaller
{
    void CallNeighbor();
}
