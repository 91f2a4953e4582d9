/*
 * Provides the places of a pick-and-place puzzle: a slot that keeps a piece at its point, and a
 * home area that sends pieces back to where they began. A press reaches either one through its
 * BaseSelector and goes out as OnSlotSelected, with the place itself as the argument. Neither
 * moves a piece on a press or compares it with TargetObjectID; that is left to the caller, who
 * uses SetObject and RemoveObject.
 */
namespace Gloamvale.Game.Minigames.Placing;

public interface IObjectPositionController
{
    Vector3 InitialPosition { get; }

    void SetPosition(Vector3 position);
}

public interface IMinigameSlot
{
    string TargetObjectID { get; }

    bool IsOccupied { get; }

    bool IsCanBeSelected { get; }

    IObjectPositionController? CurrentObject { get; }

    void Initialize();

    void SetObject(IObjectPositionController minigameObject);

    void RemoveObject();

    void SetCanBeSelected(bool canBeSelected);
}

/// <summary>Holds one piece at its point, and sends it home when it is removed.</summary>
public class BaseMinigameSlot(string targetObjectID, SceneObject point, BaseSelector selector, Collider collider) : Component, IMinigameSlot
{
    public event Action<IMinigameSlot>? OnSlotSelected;

    public string TargetObjectID => targetObjectID;

    public bool IsOccupied => CurrentObject is not null;

    public bool IsCanBeSelected { get; private set; }

    public IObjectPositionController? CurrentObject { get; private set; }

    /// <summary>
    /// Call it once: a second call subscribes again, and each press would then be reported twice.
    /// </summary>
    public virtual void Initialize()
    {
        IsCanBeSelected = true;
        selector.OnSelect += OnSelect;
    }

    /// <summary>
    /// Switches the collider along with the flag, so the two agree after each call.
    /// </summary>
    public void SetCanBeSelected(bool canBeSelected) => collider.Enabled = IsCanBeSelected = canBeSelected;

    /// <summary>
    /// A piece that is already here is replaced without being sent home, so call RemoveObject
    /// first.
    /// </summary>
    public virtual void SetObject(IObjectPositionController minigameObject)
    {
        CurrentObject = minigameObject;
        minigameObject.SetPosition(point.Position);
    }

    public virtual void RemoveObject()
    {
        // Needs the reference that the next line clears, so the order matters. An empty slot does
        // nothing.
        CurrentObject?.SetPosition(CurrentObject.InitialPosition);
        CurrentObject = null;
    }

    protected virtual void OnSelect() => OnSlotSelected?.Invoke(this);
}

/// <summary>The home of all pieces: it is never full, and puts each back where it began.</summary>
public class BaseInitialPositionProviderArea(string targetObjectID, BaseSelector selector) : Component, IMinigameSlot
{
    public event Action<IMinigameSlot>? OnSlotSelected;

    public string TargetObjectID => targetObjectID;

    /// <summary>
    /// CurrentObject is only the last piece put here, so it does not make the area full.
    /// </summary>
    public bool IsOccupied => false;

    public bool IsCanBeSelected { get; private set; }

    public IObjectPositionController? CurrentObject { get; private set; }

    public void Initialize() => selector.OnSelect += OnSelect;

    /// <summary>
    /// Changes only the flag, which OnSelect does not read: a press is still reported, and a
    /// listener that cares has to check it.
    /// </summary>
    public void SetCanBeSelected(bool canBeSelected) => IsCanBeSelected = canBeSelected;

    public virtual void SetObject(IObjectPositionController minigameObject)
    {
        CurrentObject = minigameObject;
        minigameObject.SetPosition(minigameObject.InitialPosition);
    }

    public virtual void RemoveObject() => CurrentObject = null;

    protected virtual void OnSelect() => OnSlotSelected?.Invoke(this);
}
