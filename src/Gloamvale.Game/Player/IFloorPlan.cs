namespace Gloamvale.Game.Player;

/// <summary>A map that shows the floor on which the player is.</summary>
public interface IFloorPlan
{
    void ActivateMini(int floor, bool shown);
}
