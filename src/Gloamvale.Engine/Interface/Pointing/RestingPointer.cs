using Gloamvale.Engine.Interface.Controls;

namespace Gloamvale.Engine.Interface.Pointing;

/// <summary>Tells what the player has moved the pointer onto from what has come under it while it rested.</summary>
internal sealed class RestingPointer(InputState input, Clock clock)
{
    /// <summary>Pixels by which a hand moves it between the presses of a double click.</summary>
    private const float Tremble = 3;

    private readonly Aim _aim = new(clock);
    private Vector2 _place;
    private bool _hasScrolled;

    public void Update(Vector2 position, SceneObject? over)
    {
        var isMoved = _hasScrolled || HasMovedTo(position);
        _aim.Follow(over?.GetInParents<Control>(), isMoved);
        if (isMoved)
            _place = position;
        _hasScrolled = input.Wheel != default;
    }

    public bool TakesPressAt(Vector2 position, SceneObject? over) =>
        over?.GetInParents<Control>() is not { } control || HasMovedTo(position) || _aim.TakesPressOn(control);

    private bool HasMovedTo(Vector2 position) => input.IsPointerCaught || Vector2.Distance(position, _place) > Tremble;
}
