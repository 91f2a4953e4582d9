/*
 * Measures whether ordinary frames of a battle allocate managed memory, for the host and for a
 * guest. It brings a visit into the wanted state, lets it settle, then steps both players by hand
 * and counts the frames in which the thread's allocation counter stood still.
 */
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Tests.Game.Battle;

public sealed class MatchGarbageTests
{
    /// <summary>The clock's next second, a heartbeat and a line in the log may allocate, but no frame without such an event.</summary>
    [Theory]
    [InlineData(MatchState.WaitingForPlayers, PvPModeId.CaptureConsole)]
    [InlineData(MatchState.Playing, PvPModeId.CaptureConsole)]
    [InlineData(MatchState.Playing, PvPModeId.TeamFight)]
    [InlineData(MatchState.Playing, PvPModeId.Siege)]
    public void SteadyFramesAllocateNothingForHostAndGuest(MatchState state, PvPModeId mode)
    {
        const int Frames = 300;
        // The first setting is 1 where these two players are enough to start, and 2 where the
        // match has to keep waiting.
        using var visit = new BattleVisit(battle: new(state == MatchState.Playing ? 1 : 2, mode, PvPMapId.City));
        visit.EnterAll();
        visit.Net.Until(() => visit.Match(1)!.State == state);
        visit.Net.Run(8);

        int[] clean = [0, 0];
        for (var frame = 0; frame < Frames; frame++)
        {
            visit.Net.Relay.Advance(TestRuntime.FrameTime);
            for (var player = 0; player < clean.Length; player++)
            {
                visit.Net[player].Input.FeedMovement(new Vector2(7, 0));
                visit.Net[player].Input.FeedKey(Key.W, isDown: true);
                // Read after the relay and the input have been fed, so that only the step itself
                // is measured.
                var before = GC.GetAllocatedBytesForCurrentThread();
                visit.Net.Test(player).Step();
                clean[player] += GC.GetAllocatedBytesForCurrentThread() == before ? 1 : 0;
            }
        }

        // Up to 30 of the 300 frames may allocate, which leaves room for the events named above.
        Assert.All(clean, frames => Assert.InRange(frames, Frames * 0.9, Frames));
    }
}
