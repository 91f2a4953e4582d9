using Gloamvale.Engine.Interface.Pointing;

namespace Gloamvale.Game.Minigames.Placing;

public interface IMinigameObject
{
    string ID { get; }

    bool IsHighlighted { get; }

    bool IsActive { get; }

    bool IsSelected { get; }

    void Initialize();

    void Highlight();

    void RemoveHighlight();

    void SetActive(bool isActive);

    void Select();

    void Deselect();
}

public interface IObjectSelector
{
    event Action? OnSelect;

    event Action? OnDeselect;

    bool CanBeSelected { get; }

    bool CanBeDeselected { get; }

    void Select();

    void Deselect();
}

/// <summary>A piece of a pick-and-place puzzle. What its states look like is for the puzzle to add.</summary>
public abstract class BaseMinigameObject(string objectID) : Component, IMinigameObject
{
    public string ID => objectID;

    public bool IsHighlighted { get; private set; }

    public bool IsActive { get; private set; }

    public bool IsSelected { get; private set; }

    public virtual void Initialize()
    {
    }

    public virtual void Highlight() => IsHighlighted = true;

    public virtual void RemoveHighlight() => IsHighlighted = false;

    public virtual void SetActive(bool isActive) => IsActive = isActive;

    public virtual void Select() => IsSelected = true;

    public virtual void Deselect() => IsSelected = false;
}

/// <summary>Tells of a press on its object's collider.</summary>
public sealed class BaseSelector : Component, IPointerTarget
{
    public event Action? OnSelect;

    public void OnPointerDown(in PointerEvent pointer) => OnSelect?.Invoke();
}

/// <summary>A press on its object's collider selects an active piece, or lets go of it.</summary>
public sealed class BaseObjectSelector(BaseMinigameObject selectingObject) : Component, IObjectSelector, IPointerTarget
{
    public event Action? OnSelect;

    public event Action? OnDeselect;

    public bool CanBeSelected { get; set; }

    public bool CanBeDeselected { get; set; }

    public void OnPointerDown(in PointerEvent pointer)
    {
        if (selectingObject.OrNull() is not { IsActive: true } piece)
            return;

        if (CanBeSelected && !piece.IsSelected)
            Select();
        else if (CanBeDeselected && piece.IsSelected)
            Deselect();
    }

    public void Select()
    {
        selectingObject.Select();
        OnSelect?.Invoke();
    }

    public void Deselect()
    {
        selectingObject.Deselect();
        OnDeselect?.Invoke();
    }
}

/// <summary>Turns its object: by the angles about its own axes, or else to those angles in the world, by the whole way.</summary>
public sealed class BaseRotator(Vector3 endRotation, float duration) : Component
{
    public event Action? OnComplete;

    public bool IsLocal { get; init; } = true;

    public bool UseTimescale { get; init; }

    public void Rotate()
    {
        var turn = IsLocal
            ? Object.RotateBy(endRotation, duration)
            : Runtime.Tweens.To(Object, () => Object.Angles, angles => Object.Angles = angles, endRotation, duration);
        turn.Unscaled(!UseTimescale).OnComplete(() => OnComplete?.Invoke());
    }
}
