/*
 * Turns planned moves into steering and key presses, one frame at a time. Pilot.Follow asks
 * CutShort which move to aim at, runs Go to its end, and then asks IsAt, because Go ends in the
 * same way whether the player has arrived or given up.
 */
using Gloamvale.Game.Player;

namespace Gloamvale.Scripting.Piloting;

/// <summary>Makes the real player go the moves of a <see cref="WalkMap"/>.</summary>
internal sealed class Legs(Controls controls, Terrain terrain, Clock clock)
{
    private const float Arrived = 0.12f;
    private const float JumpPause = 1.05f;
    private const float Patience = 2.5f;
    private const int LongestCut = 24;

    /// <summary>
    /// Kept from one Go to the next, so a jump straight after another still waits out JumpPause.
    /// </summary>
    private double _nextJump;

    private float Height => controls.IsSitting ? Terrain.CrouchedHeight : PlayerTemplate.Height;

    public bool IsAt(Vector3 feet) =>
        (feet - controls.Feet).Flat().Length() < Arrived && MathF.Abs(feet.Y - controls.Feet.Y) < 0.35f && controls.IsGrounded;

    public bool CanGoStraightTo(Vector3 feet) => terrain.IsStraight(controls.Feet, feet, Height, PlayerTemplate.Radius + 0.02f);

    /// <summary>The last move, from this one on, to whose end the player can walk straight instead of along the grid.</summary>
    public int CutShort(List<Move> way, int first)
    {
        var last = first;
        while (last + 1 < way.Count && last - first < LongestCut && way[last].Gait == Gait.Walk && way[last + 1].Gait == Gait.Walk)
            last++;
        // Each failed try keeps two thirds of the stretch, rounded down: 24 moves ahead, then 16,
        // 10, 6, 4, 2, 1 and 0. The first move itself isn't checked here, since the map has
        // already swept it.
        while (last > first && (controls.IsSitting || !CanGoStraightTo(way[last].To.Feet)))
            last = first + (last - first) * 2 / 3;
        return last;
    }

    /// <summary>Ends when the player is there, or has come no nearer for a while.</summary>
    public IEnumerable Go(Vector3 to, Gait gait)
    {
        // The single | makes Look run during the pause as well, so he turns while he waits.
        while (gait == Gait.Jump && (clock.Time < _nextJump | controls.Look((to - controls.Feet).Flat()) > 1))
        {
            controls.Halt();
            yield return null;
        }

        var nearest = float.MaxValue;
        var deadline = 0.0;
        var before = controls.Feet;
        var stillFrames = 0;
        for (var wantsJump = gait == Gait.Jump; !IsAt(to);)
        {
            var way = to - controls.Feet;
            // A gain of five centimetres renews the deadline. Nearest starts at the largest float,
            // so the first pass sets it.
            if (way.Length() < nearest - 0.05f)
                (nearest, deadline) = (way.Length(), clock.Time + Patience);
            if (clock.Time > deadline)
                yield break;

            stillFrames = Vector3.Distance(before, controls.Feet) < 0.005f ? stillFrames + 1 : 0;
            before = controls.Feet;
            // After more than four still frames he jumps again, or, if this is no jump, tries one
            // when the end is over 0.1 m higher.
            wantsJump |= stillFrames > 4 && (gait == Gait.Jump || way.Y > 0.1f);
            if (controls.IsSitting != (gait == Gait.Crouch))
            {
                controls.Tap(Key.C);
            }
            else if (wantsJump && clock.Time >= _nextJump)
            {
                controls.Tap(Key.Space);
                (wantsJump, _nextJump) = (false, clock.Time + JumpPause);
            }

            if (way.Flat().Length() < Arrived / 2)
                controls.Halt();
            else
                controls.Head(way);
            yield return null;
        }
    }
}
