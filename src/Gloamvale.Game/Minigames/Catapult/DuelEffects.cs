/*
 * Plays the duel's sounds, shows its pooled effects, and launches stones that may still be loading
 * without making the caller wait.
 */
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Minigames.Catapult;

/// <summary>What both sides do alike: sounds, bursts, and stones on their way.</summary>
public sealed class DuelEffects(IAudioSystem audio, ViewPool pool, Log log)
{
    public const string Hit = "CatapultHitEffect";
    public const string Explosion = "CatapultExplosionEffect";

    public IClipHolder? Play(string sound) => audio.PlaySound(sound);

    public void Show(string effect, Vector3 position) => pool.PopAsync<View>(effect, position, Quaternion.Identity).Forget(log);

    public void Launch(Task<IBullet> arriving, Vector3 target, float seconds, string fireSound, string missSound)
    {
        Fly().Forget(log);

        async Task Fly()
        {
            // If the stone fails to arrive, nothing below runs, so no shot is heard either.
            var stone = await arriving;
            // Attached before the launch, so that no miss can come too early to be heard.
            stone.Missed += _ => Play(missSound);
            stone.Launch(target, seconds);
            Play(fireSound);
        }
    }
}
