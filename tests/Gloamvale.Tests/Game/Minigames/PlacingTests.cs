/*
 * Takes one piece through selecting, placing in a slot, turning and removal, in a scene that holds
 * nothing else. The steps build on each other, so their order matters.
 */
using Gloamvale.Game.Minigames.Placing;

namespace Gloamvale.Tests.Game.Minigames;

public sealed class PlacingTests
{
    [Fact]
    public void AnActivePieceIsToggledPlacedTurnedAndSentHome()
    {
        using var test = new TestRuntime();
        var scene = test.Load(_ => { });
        var piece = scene.Add("Piece").Add(new Piece());
        var selector = piece.Object.Add(new BaseObjectSelector(piece) { CanBeSelected = true, CanBeDeselected = true });
        var point = scene.Add("Slot", Vector3.One);
        var slot = point.Add(new BaseMinigameSlot("Cog", point, point.Add<BaseSelector>(), point.Add(new BoxCollider())));
        var rotator = piece.Object.Add(new BaseRotator(new Vector3(0, 60, 0), 0.1f));

        // A piece that has not been set active must ignore the press.
        Assert.False(Pressed());
        piece.SetActive(true);
        // The tuple is evaluated from left to right: the first press selects the piece and the
        // second deselects it.
        Assert.Equal((true, false), (Pressed(), Pressed()));

        slot.SetObject(piece);
        Assert.Equal(Vector3.One, piece.Object.Position);
        // Two turns of 60 degrees make the 120 checked at the end.
        for (var turn = 0; turn < 2; turn++)
        {
            rotator.Rotate();
            test.Run(0.2f);
        }
        // Removal takes the piece from the slot at (1, 1, 1) back to its InitialPosition but
        // leaves its rotation alone.
        slot.RemoveObject();
        Assert.Equal((Vector3.Zero, 120, false), (piece.Object.Position, MathF.Round(piece.Object.Angles.Y), slot.IsOccupied));

        bool Pressed()
        {
            selector.OnPointerDown(default);
            return piece.IsSelected;
        }
    }

    private sealed class Piece() : BaseMinigameObject("Cog"), IObjectPositionController
    {
        public Vector3 InitialPosition => Vector3.Zero;

        public void SetPosition(Vector3 position) => Object.Position = position;
    }
}
