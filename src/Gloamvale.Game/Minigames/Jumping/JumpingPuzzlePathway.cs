/*
 * Tracks a player over a row of footholds, using their feet's position in each frame. Update first
 * finds the foothold they stand on, then checks for a fall, and last moves the pointer to the next
 * foothold. The last foothold reached sets the height from which a fall is measured, while the
 * checkpoint sets where the player is put back. Begin has to run first, and it needs at least two
 * footholds.
 */
using Gloamvale.Engine.Play;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Player;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Toast;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Minigames.Jumping;

/// <summary>A floating thing to stand on, from the middle of its near end to that of its far end.</summary>
public readonly record struct Foothold(Vector3 Entry, Vector3 Exit, float HalfWidth, bool IsCheckpoint)
{
    public bool Carries(Vector3 feet)
    {
        var along = Exit - Entry;
        // Projects the feet onto the line and clamps to its ends. From (0,0,0) to (0,0,4), feet at
        // (0.8,0.1,2) give 8/16 = 0.5, so the nearest point is (0,0,2). A foothold of no length
        // would divide by zero, hence the 0.
        var nearest = Entry + along * (along == Vector3.Zero ? 0 : Maths.Clamp01(Vector3.Dot(feet - Entry, along) / along.LengthSquared()));
        return MathF.Abs(feet.Y - Entry.Y) < 0.15f && Vector3.Distance(feet, nearest) < HalfWidth + 0.6f;
    }
}

/// <summary>A course in the air. It points out the next jump, and puts a player who falls back on the last checkpoint.</summary>
public sealed class JumpingPuzzlePathway(IReadOnlyList<Foothold> footholds, TriggerEnter finishTrigger, SceneObject pointer) : View, IUpdate
{
    private const float LongestFall = 3.5f;

    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly IWindowHandler _windows = null!;
    private int _checkpoint;

    public IReadOnlyList<Foothold> Footholds => footholds;

    public TriggerEnter FinishTrigger => finishTrigger;

    /// <summary>The foothold on which the player stood last.</summary>
    public int Reached { get; private set; }

    public void Begin() => PutOn(_checkpoint = 0);

    public void Update()
    {
        var feet = _player.Object.Position;
        // If several footholds carry the feet, the highest index wins. Reached may also go down
        // when the player walks back.
        for (var index = 0; index < footholds.Count; index++)
        {
            if (footholds[index].Carries(feet))
                Reach(index);
        }

        if (feet.Y < footholds[Reached].Entry.Y - LongestFall)
        {
            _audio.PlaySound("event:/MiniGames/Jumping/Fall");
            Say(Runtime.Texts.Get("JUMPING_FALLEN"));
            PutOn(_checkpoint);
        }

        // On the last foothold the pointer stays there instead of running past the list.
        var next = footholds[Math.Min(Reached + 1, footholds.Count - 1)];
        pointer.Position = next.Entry + Vector3.UnitY * (0.6f + 0.12f * (float)Math.Sin(4 * Clock.Time));
    }

    private void Reach(int index)
    {
        Reached = index;
        // Standing on a checkpoint calls this in every frame, so the index test keeps the sound
        // and text to the first time and never moves the checkpoint back.
        if (!footholds[index].IsCheckpoint || index <= _checkpoint)
            return;

        _checkpoint = index;
        _audio.PlaySound("event:/MiniGames/Jumping/Checkpoint");
        Say(Runtime.Texts.Format("JUMPING_RAFT", footholds.Count - 1 - index));
    }

    private void Say(string text) => _windows.OpenWindow(WindowType.PopupText, new PopupTextData(text, Duration: 1500));

    /// <summary>
    /// The index needs a foothold after it, because the player is turned to face that one.
    /// </summary>
    private void PutOn(int index)
    {
        Reached = index;
        var (here, next) = (footholds[index].Entry, footholds[index + 1].Entry);
        ((IPlaceable)_player).Place(here + Vector3.UnitY * 0.02f, Rotations.ToAngles(Rotations.Looking((next - here).Flat())).Y, pitch: 10);
    }
}
