using Gloamvale.Engine.Drawing.Rooms;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Player;

namespace Gloamvale.Game.Levels;

/// <summary>Changes to the theme of the room in which the player stays. Any other music, such as a pursuit's, is left alone.</summary>
public sealed class RoomThemes(RoomThemes.Plan plan, Scene scene, IAudioSystem audio, PlayerControllerNew player) : ITickable, IDisposable
{
    /// <summary>A step over the threshold and back changes nothing.</summary>
    public const float Patience = 3;

    private readonly HashSet<string?> _themes = [plan.Elsewhere, .. plan.ByRoom.Values];
    private float _waited;

    private Room Room => scene.Runtime.Drawing.Rooms.RoomAt(player.MainCamera.Object.Position);

    public void Tick()
    {
        var (playing, wanted) = (audio.CurrentThemeClip, plan.ByRoom.GetValueOrDefault(Room.Name, plan.Elsewhere));
        _waited = playing != wanted && _themes.Contains(playing) ? _waited + scene.Runtime.Clock.Delta : 0;
        if (_waited > Patience)
            audio.PlayMusic(wanted);
    }

    public void Dispose()
    {
        if (_themes.Contains(audio.CurrentThemeClip))
            audio.StopMusic();
    }

    public sealed record Plan(string Elsewhere, IReadOnlyDictionary<string, string> ByRoom);
}
