/*
 * Gives the lever's handlers their round callbacks and typed access to shared data.
 */
using Gloamvale.Game.Minigames.Rounds;

namespace Gloamvale.Game.Minigames.Lever;

public abstract class LeverHandler(MinigameLeverDataHolder data) : RoundListener<GameStateDto>(data)
{
    protected MinigameLeverDataHolder Data => data;
}
