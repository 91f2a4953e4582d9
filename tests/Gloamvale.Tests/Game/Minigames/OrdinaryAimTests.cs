/*
 * Plays four aiming mini-games with late and trembling input and demands a win within three tries.
 * Each try builds a fresh game, and a Solver plays it through OrdinaryHands, which delays, shakes
 * and limits what the solver asks for before the base Hands carry it out. A try is won if the win
 * popup is open three seconds after the play.
 */
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Scripting.Minigames;
using Gloamvale.Scripting.Solving;

namespace Gloamvale.Tests.Game.Minigames;

public sealed class OrdinaryAimTests
{
    [Theory]
    [InlineData(MiniGameType.Dendroid)]
    [InlineData(MiniGameType.Robocat)]
    [InlineData(MiniGameType.Bugs)]
    [InlineData(MiniGameType.Catapult)]
    public void ASlowAndShakyHandWinsWithinThreeTries(MiniGameType type)
    {
        for (var tries = 1; ; tries++)
        {
            using var game = MinigameTesting.FromTheMenu(type);

            // Takes some random numbers, or every try would have the same ones.
            for (var roll = 0; roll < tries; roll++)
                game.Runtime.Random.Next(2);
            game.Play(new Solver(game.Runtime).WinMinigame(new OrdinaryHands(game.Runtime, tremorSince: tries * 10)));
            game.Test.Run(3);
            if (game.Windows().IsOpen(WindowType.CommonWinPopup))
                return;

            // Holds after the first and second loss and fails after the third, which is what ends
            // the endless loop.
            Assert.True(tries < 3, "He has lost three times.");
        }
    }

    /// <summary>They act on what was seen 0.3 s ago, turn at most 40 degrees a second, and wander by more than a degree.</summary>
    private sealed class OrdinaryHands(Runtime runtime, float tremorSince) : Hands(runtime, holdPad: false)
    {
        private const int LagFrames = 15;
        private const float Eagerness = 0.06f;
        private const float FastestTurn = 0.8f;
        private const float Tremor = 1.2f;

        /// <summary>
        /// Starts with 15 zeros, so each Enqueue followed by a Dequeue hands back the value of 15
        /// calls earlier and never meets an empty queue.
        /// </summary>
        private readonly Queue<Vector2> _seen = new(new Vector2[LagFrames]);
        private readonly Dictionary<Key, Queue<bool>> _meant = [];

        public override void Aim(Vector2 degrees, float degreesPerPixel)
        {
            var time = tremorSince + (float)Runtime.Clock.Time;
            _seen.Enqueue(degrees + new Vector2(MathF.Sin(time * 1.7f), MathF.Sin(time * 2.3f)) * Tremor);
            // Each axis is clamped by itself: an offset of 5 degrees turns 0.3 in this call, and
            // anything beyond about 13.3 turns the full 0.8.
            base.Aim(Vector2.Clamp(_seen.Dequeue() * Eagerness, new(-FastestTurn), new(FastestTurn)), degreesPerPixel);
        }

        public override void Hold(Key key, Key button, bool isDown)
        {
            // Each key has its own queue filled with false, so its presses and releases both
            // arrive 15 calls late.
            _meant.TryAdd(key, new(new bool[LagFrames]));
            _meant[key].Enqueue(isDown);
            base.Hold(key, button, _meant[key].Dequeue());
        }
    }
}
