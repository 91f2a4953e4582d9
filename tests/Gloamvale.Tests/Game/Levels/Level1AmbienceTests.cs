/*
 * Puts the player at the view markers of Level 1, lets the game run and reads what can be heard.
 * The first test covers the acoustics of each place, the ambience and the silence once the level
 * is gone. The second follows the music from room to room, each step building on the theme that
 * the last one left.
 */
using Gloamvale.Engine.Sound;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Levels;
using Gloamvale.Game.Levels.Level1;

namespace Gloamvale.Tests.Game.Levels;

public sealed class Level1AmbienceTests
{
    [Fact]
    public void EachPlaceSoundsAsItIsBuiltAndAllFallsSilentWithTheLevel()
    {
        (string View, Acoustics Acoustics)[] places =
        [
            ("Start", Acoustics.Outdoors), ("Pool", Acoustics.Outdoors), ("RoofWalk", Acoustics.Outdoors), ("Kitchen", Acoustics.Room),
            ("CafeInside", Acoustics.Room), ("Store", Acoustics.Room), ("PumpHall", Acoustics.Hall), ("BankInside", Acoustics.Hall),
            ("DuckHall", Acoustics.Tunnel), ("Tunnel", Acoustics.Tunnel), ("PitGallery", Acoustics.Tunnel),
        ];
        using var level = new WalkedLevel();
        var sounds = level.Game.Runtime.Sounds;

        Assert.All(places, place =>
        {
            level.Walker.Place(level.Level[$"Pt_View_{place.View}"].Object.Position);
            level.Game.Test.Step(2);
            Assert.Equal(place.Acoustics, sounds.Acoustics);
        });

        string[] loops = [.. new[] { "Wind", "Train", "Crickets", "Pipes", "SewerDrips" }.Select(name => $"event:/Ambience/{name}")];
        Assert.All(loops, loop => Assert.True(sounds.IsPlaying(loop)));
        // A single chirp comes only now and then, so the sound is checked up to 60 times, 0.1 s
        // apart. The sequence is lazy: the game runs only while Contains asks for the next value.
        var crickets = Enumerable.Range(0, 60).Select(_ =>
        {
            level.Game.Test.Run(0.1f);
            return sounds.IsPlaying("event:/Ambience/Cricket");
        });
        Assert.Contains(true, crickets);

        // An empty scene replaces the level, and two seconds let its sounds fade out.
        level.Game.Test.Load(_ => { });
        level.Game.Test.Run(2);
        Assert.DoesNotContain(loops.Append(Level1Installer.Theme), sounds.IsPlaying);
    }

    [Fact]
    public void TheMusicFollowsThePlayerWhereHeStaysButNeverInterruptsAPursuit()
    {
        using var level = new WalkedLevel();
        var audio = level.Game.Get<IAudioSystem>();

        // The usual wait is half a second longer than the patience after which the music follows
        // the player.
        string? ThemeAfter(string view, float seconds = RoomThemes.Patience + 0.5f)
        {
            level.Walker.Place(level.Level[$"Pt_View_{view}"].Object.Position);
            level.Game.Test.Run(seconds);
            return audio.CurrentThemeClip;
        }

        // One second is too short a stay, so the level's theme goes on; the next line waits in the
        // same closet until it changes.
        Assert.Equal(Level1Installer.Theme, ThemeAfter("Closet", 1));
        Assert.EndsWith("HouseTheme", ThemeAfter("Closet"));
        Assert.EndsWith("SewerTheme", ThemeAfter("SluiceHall"));
        Assert.Equal(Level1Installer.Theme, ThemeAfter("CafeInside"));

        audio.PlayMusic("event:/Themes/PursuitTheme");
        // The same hall brought the sewer theme above, so only the pursuit can be what holds it
        // back now.
        Assert.EndsWith("PursuitTheme", ThemeAfter("SluiceHall"));
    }
}
