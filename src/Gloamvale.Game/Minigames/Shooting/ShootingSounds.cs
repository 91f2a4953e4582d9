/*
 * Plays a sound for a won or a lost round and stays silent for any other reason, such as Close.
 */
using Gloamvale.Game.Core.Audio;

namespace Gloamvale.Game.Minigames.Shooting;

public static class ShootingSounds
{
    public static void PlayOutcome(this IAudioSystem audio, EndGameReason reason)
    {
        if (reason is EndGameReason.Win or EndGameReason.Lose)
            audio.PlaySound(reason == EndGameReason.Win ? "event:/MiniGames/Shooting/Win" : "event:/MiniGames/Shooting/Lose");
    }
}
