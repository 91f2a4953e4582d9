/*
 * Plays sounds from the library by key press, from two queues filled at the start. PlayNext moves
 * the front sound to the back, so each queue goes round without end, and the theme's handle is
 * kept for stopping it and setting its pause parameter.
 */
using Gloamvale.Engine.Sound;

namespace Gloamvale.Gallery.Sound;

/// <summary>Leafs through the event table, and names what it plays in the log.</summary>
public sealed class Jukebox : Component, IUpdate
{
    private Queue<SoundEvent> _themes = [];
    private Queue<SoundEvent> _oneShots = [];
    private SoundHandle _theme;

    public void Update()
    {
        if (Runtime.Input.WasPressed(Key.Space))
            PlayNext(_oneShots);

        if (Runtime.Input.WasPressed(Key.M))
        {
            // Stops the old theme before its handle is overwritten, or nothing here could stop it
            // later.
            _theme.Stop();
            _theme = PlayNext(_themes);
        }

        _theme.SetParameter("gamePaused", Runtime.Input.IsHeld(Key.P) ? 1 : 0);
    }

    protected override void OnStart()
    {
        _themes = new(Runtime.Sounds.Library.All.Where(sound => sound.Bus == "bus:/Themes"));
        _oneShots = new(Runtime.Sounds.Library.All.Where(sound => sound.IsOneShot));
        Log.Info("Space plays the next sound, M the next theme; hold P to hear the theme as in a pause.");
    }

    protected override void OnDisable() => _theme.Stop();

    private SoundHandle PlayNext(Queue<SoundEvent> sounds)
    {
        // An empty queue yields a default handle and plays nothing.
        if (!sounds.TryDequeue(out var sound))
            return default;

        sounds.Enqueue(sound);
        Log.Info(sound.Path);
        return Runtime.Sounds.Play(sound.Path, Object);
    }
}
