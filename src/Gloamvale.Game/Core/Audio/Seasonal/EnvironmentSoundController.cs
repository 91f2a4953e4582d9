/*
 * Initialize starts one endless task for each sound that has clips. The task waits a random delay,
 * asks isHeard, and plays a random clip either plainly or from a temporary object that crosses
 * above the player. Dispose cancels the token that the delays share.
 */
namespace Gloamvale.Game.Core.Audio.Seasonal;

/// <summary>Plays each environment sound again and again, around the player or flying past above him.</summary>
public sealed class EnvironmentSoundController(EnvironmentSoundsData soundsData, IAudioSystem audioSystem, SceneObject player)
    : IInitializable, IDisposable
{
    private readonly CancellationTokenSource _cancellation = new();

    private Runtime Runtime => player.Runtime;

    public void Initialize()
    {
        foreach (var sound in soundsData.environmentSounds.Where(sound => sound.clips.Count > 0))
            PlaySoundTask(sound, _cancellation.Token).Forget(Runtime.Log);
    }

    public void Dispose() => _cancellation.Cancel();

    private async Task PlaySoundTask(EnvironmentSound sound, CancellationToken token)
    {
        while (true)
        {
            // With delays 5 and 8 the wait is 5, 6 or 7 seconds. A sound that isHeard refuses
            // waits a whole new delay before it is asked again.
            await Runtime.Scheduler.Delay(Runtime.Random.Next(sound.minDelay, sound.maxDelay), token);
            if (sound.isHeard?.Invoke() == false)
                continue;

            var clip = Runtime.Random.Pick(sound.clips);
            if (sound.type == EnvironmentSoundType.Binaural)
                audioSystem.PlaySound(clip);
            else
                FlyPast(sound, clip).Forget(Runtime.Log);
        }
    }

    /// <summary>
    /// Takes no token: a flight that has begun runs to its end after Dispose, and then destroys its
    /// object.
    /// </summary>
    private async Task FlyPast(EnvironmentSound sound, string clip)
    {
        var source = Runtime.CreateObject("FlyingAudioSource", PointAbovePlayer(sound));
        audioSystem.PlaySound3DAtTransform(clip, source);
        await source.MoveTo(PointAbovePlayer(sound), sound.pathTime).Eased(Ease.Linear);
        source.Destroy();
    }

    private Vector3 PointAbovePlayer(EnvironmentSound sound)
    {
        // A direction of (0.6, 0.8) with distance 20 and height 10 gives the offset (12, 10, 16).
        var around = Runtime.Random.OnUnitCircle() * sound.pathPointsDistance;
        return player.Position + new Vector3(around.X, sound.pathHeight, around.Y);
    }
}
