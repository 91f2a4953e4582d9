/*
 * Listens to what the sound mixer puts out and checks what a player would hear. A Studio brings up
 * a runtime with its sounds and a Head that listens, and Record lets a stretch of time pass and
 * returns what sounded in it. The order of the Record calls is therefore a test's timeline, and a
 * call whose result is dropped just lets a change settle or time go by. The local helpers Hear and
 * Tail build a new Studio on each call, so that no recording holds remains of another.
 */
using Gloamvale.Engine.Sound;
using Gloamvale.Engine.Sound.Output;

namespace Gloamvale.Tests.Engine.Sound;

public sealed class SoundMixerTests
{
    private const string Bell = "event:/Things/Bell";
    private const string Crickets = "event:/Ambience/Crickets";
    private const string Theme = "event:/Themes/PursuitTheme";

    /// <summary>
    /// At yaw 0 the left ear is towards -X. A yaw of 90 turns it towards +Z and one of 180 towards
    /// +X, so the same bell at -5 is then on the right.
    /// </summary>
    [Theory]
    [InlineData(-5, 0, 0, true)]
    [InlineData(5, 0, 0, false)]
    [InlineData(0, 5, 90, true)]
    [InlineData(-5, 0, 180, false)]
    public void ABellIsLouderInTheEarThatFacesItButHeardInBoth(float x, float z, float yaw, bool isLeft)
    {
        using var studio = new Studio();
        studio.Head.Angles = new Vector3(0, yaw, 0);
        studio.Sounds.Play(Bell, new Vector3(x, 0, z));

        var ratio = studio.Record(0.4f).LeftToRight;
        // The ratio is turned over for the right ear, so one range serves both. Its lower end
        // demands a clear side, its upper end that the far ear still hears the bell.
        Assert.InRange(isLeft ? ratio : 1 / ratio, 2, 4);
    }

    [Fact]
    public void ALoopFollowsItsObjectOutOfEarshotAndEndsWithIt()
    {
        using var studio = new Studio();
        var source = studio.Test.Runtime.CreateObject("Source", new Vector3(-2, 0, 0));
        var sound = studio.Sounds.Play(Crickets, source);
        // The first 1.5 s are left out, so that the beginning of the loop doesn't weigh on the
        // level.
        studio.Record(1.5f);
        var near = studio.Record(1);
        source.Position = new Vector3(12, 0, 0);
        studio.Record(0.1f);
        var far = studio.Record(1);
        source.Position = new Vector3(31, 0, 0);
        studio.Record(0.5f);

        Assert.True(near.LeftToRight > 2 && far.LeftToRight < 0.5 && far.Level < near.Level / 3);
        // At 31 the loop is silent but lives on, so it could be heard again if its object came
        // back. It is the object's destruction that ends it, within 1.1 s.
        Assert.True(studio.Record(0.2f).IsSilent && sound.IsPlaying);
        source.Destroy();
        studio.Record(1.1f);
        Assert.False(sound.IsPlaying);
    }

    [Fact]
    public void ASoundThatFadesInIsAnnouncedWithItsFullLoudness()
    {
        using var studio = new Studio();
        var announced = 0f;
        studio.Sounds.Started += sound => announced = sound.Loudness;
        studio.Sounds.Play(Theme);
        Assert.InRange(announced, 0.5f, 1);
        // The left side is recorded first and so covers the first 20 ms, when the fade has barely
        // begun.
        Assert.True(studio.Record(0.02f).Level < studio.Record(1).Level / 4);
    }

    [Fact]
    public void AMutedBusIsSilentAndLeavesTheOthersAlone()
    {
        using var studio = new Studio();
        studio.Sounds.Bus("bus:/Sounds").Muted = true;
        studio.Sounds.Play(Bell, Vector3.UnitZ);
        Assert.True(studio.Record(0.2f).IsSilent);

        studio.Sounds.Play(Theme);
        Assert.False(studio.Record(0.2f).IsSilent);

        studio.Sounds.Volume = 0;
        // Gives the new volume 0.1 s to take effect before silence is demanded.
        studio.Record(0.1f);
        Assert.True(studio.Record(0.2f).IsSilent);
    }

    [Fact]
    public void ABellIsFainterAndDullerBehindAWallMoreSoThroughAFloorButNotBehindFurnitureNorInItsOwnTower()
    {
        // Records the bell from the origin with one box in the world. A box below the head is made
        // flat, to serve as a floor. With isFurniture, a room 20 wide encloses it all, and a box
        // inside a room must not muffle.
        static Recording Hear(Vector3 bell, Vector3 wall, bool isFurniture = false, float depth = 0.2f)
        {
            using var studio = new Studio();
            studio.Test.Runtime.CreateObject("Wall", wall).Add(new BoxCollider { Size = new Vector3(4, wall.Y < 0 ? 0.2f : 4, depth) });
            if (isFurniture)
                studio.Test.Runtime.Drawing.Rooms.AddBox("Parlour", new OrientedBox(Vector3.Zero, new Vector3(20), Quaternion.Identity));
            studio.Sounds.Play(Bell, bell);
            return studio.Record(0.4f);
        }

        var (ahead, below) = (new Vector3(0, 0, 5), new Vector3(0, -5, 0));
        // At z 9 the wall stands beyond the bell at 5 and muffles nothing; at 3 it is in between.
        var (open, walled) = (Hear(ahead, wall: new(0, 0, 9)), Hear(ahead, wall: new(0, 0, 3)));
        Assert.InRange(walled.Level / open.Level, 0.1, 0.5);
        Assert.InRange(walled.Brightness / open.Brightness, 0.1, 0.85);
        // It makes no difference how near the wall is to the bell. On the next line, a box of
        // depth 4 around the bell reaches from 3 to 7, and since the bell is inside it, it doesn't
        // muffle.
        Assert.Equal(walled.Level, Hear(ahead, wall: new(0, 0, 4.4f)).Level, 1e-4);
        Assert.Equal(open.Level, Hear(ahead, wall: ahead, depth: 4).Level, 1e-4);
        Assert.Equal(open.Level, Hear(ahead, wall: new(0, 0, 3), isFurniture: true).Level, 1e-4);
        // This bell is 5 away too, so the lower level comes from the floor and not from the
        // distance.
        Assert.InRange(Hear(below, wall: new(0, -2, 0)).Level / walled.Level, 0.1, 0.8);
    }

    [Fact]
    public void StepsRingOnUnderARoofAndLongerInATunnel()
    {
        static double Tail(Action<Studio> arrange)
        {
            using var studio = new Studio();
            arrange(studio);
            studio.Sounds.Play("event:/Player/Steps/Stone");
            // Drops the first 0.2 s with the onset of the step, so that the ringing decides the
            // level of what follows.
            studio.Record(0.2f);
            return studio.Record(0.6f).Level;
        }

        var outdoors = Tail(_ => { });
        // One box above the head is enough for a roof, whereas the tunnel comes from a SoundRoom
        // on the head itself.
        var room = Tail(studio => studio.Test.Runtime.CreateObject("Roof", new Vector3(0, 2, 0)).Add<BoxCollider>());
        var tunnel = Tail(studio => studio.Head.Add(new SoundRoom { Acoustics = Acoustics.Tunnel }));
        Assert.True(room > 2 * outdoors && tunnel > 2 * room, $"{outdoors} {room} {tunnel}");
    }

    [Fact]
    public void AParameterDullsTheMusic()
    {
        static Recording Hear(float paused)
        {
            using var studio = new Studio();
            studio.Sounds.Play(Theme).SetParameter("gamePaused", paused);
            studio.Record(0.3f);
            return studio.Record(1);
        }

        Assert.InRange(Hear(1).Brightness / Hear(0).Brightness, 0.05, 0.6);
    }

    [Fact]
    public void AStreamedLoopRepeatsToTheSample()
    {
        using var studio = new Studio();
        var sound = studio.Sounds.Play("event:/Themes/LoadingTheme");
        // One round of the loop in samples. The recording is a second longer than that, which
        // leaves room to look up the samples before 20000 again one round later.
        var round = (int)Math.Round(sound.Length * (double)SoundDevice.LoopbackRate);
        var heard = studio.Record(sound.Length + 1).Left;

        // Silence would repeat just as well, so something has to be heard first.
        Assert.Contains(heard[2000..20000], sample => sample > 0.01f);
        Assert.All(Enumerable.Range(2000, 18000), i => Assert.Equal(heard[i], heard[i + round], 1e-3f));
    }

    [Fact]
    public void AStreamBegunOnAPausedBusStartsAtItsBeginningAlsoOnAUsedVoice()
    {
        static double Hear(bool isVoiceUsed)
        {
            using var studio = new Studio();
            // Stopped at once, this leaves a used voice behind for the second Play, which must not
            // go on from where the first had got to.
            if (isVoiceUsed)
                studio.Sounds.Play(Theme).Stop(0);
            studio.Sounds.Bus("bus:/Themes").Paused = true;
            studio.Sounds.Play(Theme);
            // The stream mustn't move on while its bus is paused, or the level recorded afterwards
            // would differ.
            studio.Record(0.1f);
            studio.Sounds.Bus("bus:/Themes").Paused = false;
            return studio.Record(0.5f).Level;
        }

        Assert.Equal(Hear(false), Hear(true), 1e-5);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WithOrWithoutADeviceASoundLastsItsLengthAndWaitsWhilePaused(bool hasDevice)
    {
        using var studio = new Studio(hasDevice);
        // The game's clock stands still from here on, and the sound must last its length all the
        // same.
        studio.Test.Runtime.Clock.TimeScale = 0;
        var sound = studio.Sounds.Play(Bell);
        Assert.InRange(sound.Length, 4, 5);

        studio.Record(1);
        sound.SetPaused(true);
        studio.Record(1);
        sound.SetPaused(false);
        studio.Sounds.Bus("bus:/Sounds").Paused = true;
        Assert.True(studio.Record(1).IsSilent);
        studio.Sounds.Bus("bus:/Sounds").Paused = false;
        // One second has sounded and the two paused ones don't count, so this makes Length - 0.1
        // in all and the bell still plays. The next 0.2 s take it past its end.
        studio.Record(sound.Length - 1.1f);
        Assert.True(sound.IsPlaying);
        studio.Record(0.2f);
        Assert.False(sound.IsPlaying);

        var next = studio.Sounds.Play(Bell);
        // The handle of a sound that has ended must have no power over a later one, even if that
        // took its place in the mixer.
        sound.Stop(0);
        Assert.True(next.IsPlaying);
    }

    [Fact]
    public void AFloodOfSoundsDrivesOutTheFaintestAndNeverTheMusic()
    {
        using var studio = new Studio();
        var music = studio.Sounds.Play(Theme);
        var near = studio.Sounds.Play(Bell, Vector3.UnitZ);
        // These are more than the mixer holds. They are all equally faint, yet the last one plays,
        // so a newcomer drives out one of its like.
        var flood = Enumerable.Range(0, 300).Select(_ => studio.Sounds.Play(Bell, new Vector3(0, 0, 60))).ToList();

        Assert.True(music.IsPlaying && near.IsPlaying && flood[^1].IsPlaying);
        // The mixer is full, with two places held by the music and the near bell.
        Assert.Equal(SoundMixer.MostSounds - 2, flood.Count(sound => sound.IsPlaying));
    }

    [Fact]
    public void AGroupStaysLoadedUntilItsLastUserLetsGo()
    {
        using var studio = new Studio();
        var library = studio.Sounds.Library;
        bool IsLoaded() => studio.Test.Runtime.Content.IsLoaded<SoundFile>("Sounds/Things/Bell");
        // Loaded twice, the group needs two unloads, and after the first its file must still be
        // there.
        library.LoadGroup("GeneralCity");
        library.LoadGroup("GeneralCity");
        studio.Test.Until(() => !library.IsLoading);
        library.UnloadGroup("GeneralCity");
        Assert.True(IsLoaded());

        var bell = studio.Sounds.Play(Bell);
        // The last unload takes the file away, so the bell that plays from it has to stop as well.
        library.UnloadGroup("GeneralCity");
        Assert.False(IsLoaded() || bell.IsPlaying);

        // The event can still be played without its group, which brings its file back.
        studio.Sounds.Play(Bell);
        Assert.False(studio.Record(0.1f).IsSilent);
    }

    [Fact]
    public void AFileThatTwoGroupsShareStaysUntilBothAreUnloaded()
    {
        using var content = new TempFolder();
        content.Write("SoundEvents/Doors.json", """
            [
              { "Path": "event:/Bell", "Files": ["Bell"], "Group": "Hall" },
              { "Path": "event:/Alarm", "Files": ["Bell"], "Group": "Cellar" }
            ]
            """);
        File.Copy(FileOf("Things/Bell"), content["Bell.ogg"]);
        using var studio = new Studio(contentFolder: content.Path);
        studio.Sounds.Library.LoadGroup("Hall");
        studio.Sounds.Library.LoadGroup("Cellar");
        var alarm = studio.Sounds.Play("event:/Alarm");

        // Hall lets go of the shared file while Cellar still holds it, so the alarm plays on.
        studio.Sounds.Library.UnloadGroup("Hall");
        Assert.True(alarm.IsPlaying);

        studio.Sounds.Library.UnloadGroup("Cellar");
        Assert.False(alarm.IsPlaying);
    }

    [Fact]
    public void ASoundStandsInForAnotherWhileItsGroupIsLoaded()
    {
        using var content = new TempFolder();
        content.Write("SoundEvents/Steps.json", """
            [
              { "Path": "event:/Stone", "Files": ["Bell"] },
              { "Path": "event:/Card", "Files": ["Bell"], "Group": "Parcels", "InPlaceOf": ["event:/Stone"] }
            ]
            """);
        File.Copy(FileOf("Things/Bell"), content["Bell.ogg"]);
        using var studio = new Studio(contentFolder: content.Path);
        var library = studio.Sounds.Library;
        string? Heard() => library.Find("event:/Stone")?.Path;

        // Two loads and one unload leave one user, so the card still stands in for the stone. The
        // second unload gives the stone its own sound back.
        library.LoadGroup("Parcels");
        library.LoadGroup("Parcels");
        library.UnloadGroup("Parcels");
        Assert.Equal("event:/Card", Heard());

        library.UnloadGroup("Parcels");
        Assert.Equal("event:/Stone", Heard());
    }

    [Fact]
    public void AStreamStartsOnceThoughItsFirstSamplesComeOnAnotherThread()
    {
        using var test = new TestRuntime();
        using var device = SoundDevice.OpenLoopback();
        var bell = test.Runtime.Content.Require<SoundFile>("Sounds/Things/Bell");
        OpenAl.alGenSources(1, out var source);
        // Repeated because the two threads may meet at a different moment in each round.
        for (var round = 0; round < 200; round++)
        {
            using var stream = new SoundStream(source, bell, loop: false, device.Decoders);
            var feeding = Task.Run(() =>
            {
                device.MakeCurrent();
                stream.Feed();
            });
            var starts = 0;
            while (!feeding.IsCompleted)
                starts += stream.TakeStart() ? 1 : 0;

            // The stream may become ready after the loop's last look, so it is asked once more.
            // Over the whole round the start must be handed out exactly once, neither lost nor
            // doubled.
            Assert.Equal(1, starts + (stream.TakeStart() ? 1 : 0));
        }
    }

    [Fact]
    public void AStreamedLoopWhoseFileIsGoneGivesItsDecoderBackOnlyOnce()
    {
        using var content = new TempFolder();
        content.Write("SoundEvents/Hum.json", """[{ "Path": "event:/Hum", "Files": ["Hum"], "Loop": true }]""");
        File.Copy(FileOf("Basement/Reveal"), content["Hum.ogg"]);
        File.Copy(FileOf("Things/Bell"), content["Bell.ogg"]);
        using var studio = new Studio(contentFolder: content.Path);
        var hum = studio.Sounds.Play("event:/Hum");
        studio.Record(0.1f);

        File.Delete(content["Hum.ogg"]);
        // A full length takes the loop past its end, where it needs the file that is now gone.
        studio.Record(hum.Length);

        Assert.Contains("Hum", Assert.Single(studio.Test.TakeErrors()));
        var bell = studio.Test.Runtime.Content.Require<SoundFile>("Bell");
        // A decoder given back twice could be lent out twice, and both calls would then get the
        // same one.
        using var one = studio.Device!.Decoders.Open(bell);
        using var other = studio.Device.Decoders.Open(bell);
        Assert.NotSame(one, other);
    }

    [Fact]
    public void MissingEventsAndBrokenFilesAreLoggedOnceAndPlayNothing()
    {
        using var content = new TempFolder();
        var tables = Directory.CreateDirectory(Path.Combine(content.Path, "SoundEvents")).FullName;
        File.WriteAllText(Path.Combine(tables, "Torn.json"), """[{ "Path": "event:/Torn", "Files": ["Torn"] }]""");
        // Begins with the mark of an Ogg page but has no valid page after it, so the file is found
        // and yet can't be decoded.
        File.WriteAllText(Path.Combine(content.Path, "Torn.ogg"), "OggS and then nothing");
        using var studio = new Studio(contentFolder: content.Path);

        // Each path is played twice and must leave a single error. Play still returns a sound that
        // can be asked, though it doesn't play.
        foreach (var path in new[] { "event:/Torn", "event:/Unknown", "event:/Torn", "event:/Unknown" })
            Assert.False(studio.Sounds.Play(path).IsPlaying);
        Assert.Collection(studio.Test.TakeErrors(), error => Assert.Contains("Torn", error), error => Assert.Contains("Unknown", error));
    }

    [Fact]
    public void EveryEventHasItsFilesAndThoseWithAPlaceAreMono()
    {
        using var studio = new Studio();
        // Without this check, an empty library would pass the loop below.
        Assert.NotEmpty(studio.Sounds.Library.All);
        foreach (var sound in studio.Sounds.Library.All)
        {
            // OpenAL places only mono sounds in space; a stereo file would play without direction.
            foreach (var file in sound.Files.Select(key => studio.Test.Runtime.Content.Require<SoundFile>(key)))
                Assert.True(file.Length > 0.05f && (file.Channels == 1 || !sound.HasPlace), sound.Path);
        }
    }

    [Fact]
    public void ASoundIsTheSameWhateverWasDecodedBeforeIt()
    {
        static float[] Hear(params string[] before)
        {
            using var studio = new Studio();
            // The earlier sounds pass through the decoders unheard, so any difference in the
            // theme, compared sample by sample, would be something that they left behind.
            studio.Sounds.Bus("bus:/Sounds").Muted = true;
            foreach (var path in before)
            {
                studio.Sounds.Play(path);
                studio.Record(0.1f);
            }

            studio.Sounds.Play(Theme);
            return studio.Record(1).Left;
        }

        Assert.Equal(Hear(), Hear(Bell, Crickets));
    }

    [Fact]
    public void PlayingAndMixingAllocateNothing()
    {
        using var studio = new Studio();
        studio.Sounds.Play(Theme);
        studio.Sounds.Play(Crickets, studio.Head);
        void Ring()
        {
            var bell = studio.Sounds.Play(Bell, Vector3.One);
            studio.Sounds.Update(0.02f);
            bell.Stop(0);
        }

        // Plays the bell once beforehand, so that loading its file isn't counted.
        studio.Sounds.Play(Bell);
        studio.Record(0.1f);

        // The runtime counts calls before it compiles them for speed, and allocates once for that.
        var before = 0L;
        for (var i = 0; i < 100; i++)
        {
            // Taken before round 50, so that the last 50 rounds are measured, and on this thread
            // alone.
            if (i == 50)
                before = GC.GetAllocatedBytesForCurrentThread();
            Ring();
        }
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    /// <summary>
    /// Finds one of the game's own sound files, which the tests copy into temporary content
    /// folders.
    /// </summary>
    private static string FileOf(string name) => Path.Combine(ContentFolder.Find()!, "Sounds", $"{name}.ogg");
}
