namespace Gloamvale.Engine.Core;

/// <summary>A named node of the scene tree with a pose and components.</summary>
public sealed partial class SceneObject : IDestroyable
{
    private readonly List<SceneObject> _children = [];
    private readonly List<Component> _components = [];
    private bool _isDormant;

    /// <summary>A dormant object counts as inactive, whatever its own flag says, until <see cref="Awaken"/>.</summary>
    internal SceneObject(Runtime runtime, string name, SceneObject? parent, bool dormant = false)
    {
        Runtime = runtime;
        Name = name;
        Parent = parent;
        Layer = parent?.Layer ?? 0;
        _isDormant = dormant;
        IsDestroyed = parent is { IsDestroyed: true };
        IsActiveInHierarchy = ShouldBeActive;
        parent?._children.Add(this);
    }

    public Runtime Runtime { get; }

    public string Name { get; set; }

    public string Tag { get; set; } = "";

    /// <summary>A new object begins on its parent's layer.</summary>
    public int Layer
    {
        get;
        set
        {
            field = value;
            PlaceChanged?.Invoke();
        }
    }

    /// <summary>Null only for a root: that of a scene, or that of the objects which survive scene changes.</summary>
    public SceneObject? Parent { get; private set; }

    public ReadOnlyList<SceneObject> Children => new(_children);

    public ReadOnlyList<Component> Components => new(_components);

    /// <summary>Its place in the interface, which is told of all that may change a layout.</summary>
    internal Element? Element { get; private set; }

    /// <summary>The object's own flag.</summary>
    public bool IsActive
    {
        get;
        set
        {
            field = value;
            RefreshActivity();
        }
    } = true;

    public bool IsActiveInHierarchy { get; private set; }

    /// <summary>What made this object, if it is a template's root.</summary>
    internal Template? Template { get; init; }

    /// <summary>Also true for what was added to a destroyed object, or moved below one.</summary>
    public bool IsDestroyed { get; private set; }

    public int SiblingIndex
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent?._children is { } siblings && siblings.Remove(this))
                siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Element?.NoteChange();
        }
    }

    private bool ShouldBeActive => IsActive && !_isDormant && !IsDestroyed && (Parent?.IsActiveInHierarchy ?? true);

    public SceneObject AddChild(string name, Vector3 localPosition = default) => new(Runtime, name, this) { LocalPosition = localPosition };

    /// <summary>On an active object the component wakes inside this call.</summary>
    public T Add<T>(T component)
        where T : Component
    {
        _components.Add(component);
        Element ??= component as Element;
        component.Attach(this);
        Element?.NoteChange();
        return component;
    }

    public T Add<T>()
        where T : Component, new() => Add(new T());

    /// <summary>Null puts the object at the top of the active scene.</summary>
    public void SetParent(SceneObject? parent, bool keepWorldPose = true)
    {
        parent ??= Runtime.Scenes.Active.Loose;
        if (parent == Parent || IsDestroyed)
            return;
        if (parent.IsWithin(this))
            throw new InvalidOperationException($"{this} can't be put below itself.");
        if (parent.IsDestroyed)
        {
            Destroy();
            return;
        }

        var (position, rotation, scale) = (Position, Rotation, Scale);
        Element?.NoteChange();
        Parent?._children.Remove(this);
        Parent = parent;
        parent._children.Add(this);
        Element?.NoteChange();
        MarkMoved();
        if (keepWorldPose)
        {
            SetPose(position, rotation);
            // Below a parent that is shrunk to nothing no size can be kept, and it must not be a giant once the parent has grown.
            var isShrunk = Vector3.LessThan(parent.Scale, new Vector3(1e-6f));
            LocalScale = scale / Vector3.ConditionalSelect(isShrunk, Vector3.One, parent.Scale);
        }

        RefreshActivity();
    }

    public void SurviveSceneChanges() => SetParent(Runtime.Survivors);

    /// <summary>True for the object itself and for everything below it.</summary>
    public bool IsWithin(SceneObject ancestor) => this == ancestor || (Parent?.IsWithin(ancestor) ?? false);

    public void SetLayerOfTree(int layer)
    {
        Layer = layer;
        foreach (var child in _children)
            child.SetLayerOfTree(layer);
    }

    /// <summary>Ends the object and everything below it inside this call.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;

        IsDestroyed = true;
        RefreshActivity();
        while (_components.Count > 0)
            TakeLast(_components).Destroy();
        while (_children.Count > 0)
            TakeLast(_children).Destroy();

        // The parent is still known, so that a destroyed object keeps its last pose.
        if (Parent is { IsDestroyed: false })
            Parent._children.Remove(this);
    }

    public override string ToString() => Parent?.Parent is null ? Name : $"{Parent}/{Name}";

    internal void Detach(Component component)
    {
        _components.Remove(component);
        if (component != Element)
            return;

        Element.NoteChange();
        Element = null;
    }

    internal void Awaken()
    {
        _isDormant = false;
        RefreshActivity();
    }

    private static T TakeLast<T>(List<T> items)
    {
        var last = items[^1];
        items.RemoveAt(items.Count - 1);
        return last;
    }

    /// <summary>All flags first, then all wakes, then all enables: a hook finds the whole tree in its new state.</summary>
    private void RefreshActivity()
    {
        if (IsActiveInHierarchy == ShouldBeActive)
            return;

        Element?.NoteChange();
        var changing = Runtime.Hooks.Changing;
        var first = changing.Count;
        SpreadActivity(changing);
        var end = changing.Count;
        for (var i = first; i < end; i++)
            changing[i].Wake();
        for (var i = first; i < end; i++)
            changing[i].Settle();
        changing.RemoveRange(first, end - first);
    }

    private void SpreadActivity(List<Component> changing)
    {
        if (IsActiveInHierarchy == ShouldBeActive)
            return;

        IsActiveInHierarchy = !IsActiveInHierarchy;
        changing.AddRange(_components);
        foreach (var child in _children)
            child.SpreadActivity(changing);
    }
}
