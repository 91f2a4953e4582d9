using Gloamvale.Engine.Drawing.Rooms;

namespace Gloamvale.Engine.Drawing;

/// <summary>A component that cameras see, on its object's layer.</summary>
public abstract class Drawable(Material[] materials) : Component
{
    private List<Material>? _ownMaterials;
    private Bounds _bounds;
    private int _poseVersion = -1;
    private int _roomsVersion = -1;
    private bool _wasStill;

    /// <summary>One for each part of the mesh, and coats anywhere. The array may be shared: replace it, never write into it.</summary>
    public Material[] Materials { get; set; } = materials;

    /// <summary>The first material, which others may share.</summary>
    public Material Material
    {
        get => Materials[0];
        set => Materials = [value, .. Materials.Skip(1)];
    }

    /// <summary>
    /// Multiplies the colour of this object alone, and costs no call of its own as a material would. Its alpha makes anything transparent.
    /// </summary>
    public Color Tint { get; set; } = Color.White;

    public bool CastsShadow { get; set => Change(ref field, value); }

    /// <summary>Never moves: its shadow is drawn once, and is seen from any distance.</summary>
    public bool IsStill { get; set => Change(ref field, value); }

    /// <summary>Not drawn from further away than this.</summary>
    public float Reach { get; set => Change(ref field, value); } = float.PositiveInfinity;

    /// <summary>The rooms from which it is seen; without them, where it stands decides.</summary>
    public Room[]? Rooms { get; set => Change(ref field, value); }

    /// <summary>Drawn even if no open portal leads to it, as for an outline that shows through walls.</summary>
    public bool IgnoresRooms { get; set => Change(ref field, value); }

    /// <summary>In the world.</summary>
    public Bounds Bounds
    {
        get
        {
            Refresh();
            return _bounds;
        }
    }

    /// <summary>The mesh that is put on the graphics card as soon as this is live.</summary>
    internal abstract Mesh Geometry { get; }

    internal virtual ReadOnlySpan<FarShape> FarShapes => [];

    /// <summary>Its place in the <see cref="DrawingWorld"/>; negative while it isn't live.</summary>
    internal int Slot { get; set; } = -1;

    /// <summary>Its shape changes by itself, so every picture has to ask for it.</summary>
    internal virtual bool IsRestless => true;

    internal bool IsUploaded { get; set; }

    /// <summary>Rises whenever its shadow may have changed.</summary>
    internal int ShapeVersion { get; private set; }

    internal int StampIndex { get; set; }
    internal Place Place { get; private set; }
    internal ref readonly Bounds LastBounds => ref _bounds;

    /// <summary>A material that this object shares with no other: the first call for a slot puts a copy there.</summary>
    public Material OwnMaterial(int slot = 0)
    {
        _ownMaterials ??= [];
        if (!_ownMaterials.Contains(Materials[slot]))
        {
            _ownMaterials.RemoveAll(material => !Materials.Contains(material));
            Materials = [.. Materials];
            _ownMaterials.Add(Materials[slot] = Materials[slot].Copy());
        }
        return Materials[slot];
    }

    /// <summary>Brings bounds and place up to date.</summary>
    internal void Refresh(RoomMap? rooms = null)
    {
        if (HasChangedShape() | _poseVersion != Object.PoseVersion)
        {
            _poseVersion = Object.PoseVersion;
            _bounds = Measure();
            _roomsVersion = -1;
            ShapeVersion++;
            CountAsStill(false);
        }
        if (rooms is null)
            return;
        CountAsStill(IsStill && CastsShadow);
        if (_roomsVersion != rooms.Version)
            Place = rooms.PlaceOf(_bounds);
        _roomsVersion = rooms.Version;
        Place = Place with { SeenFrom = Rooms };
    }

    /// <summary>How many of its far shapes lose nothing that such a picture would show.</summary>
    internal int StepIn(in Grain grain)
    {
        var shapes = FarShapes;
        if (shapes.IsEmpty)
            return 0;
        var scale = Vector3.Abs(Object.Scale);
        var unseen = grain.At(_bounds) / MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
        var step = 0;
        while (step < shapes.Length && shapes[step].CellSize <= unseen)
            step++;
        return step;
    }

    /// <summary>Step 0 is its full shape.</summary>
    internal virtual Mesh GeometryAt(int step) => Geometry;

    internal abstract void Draw(DrawList list);

    private protected abstract Bounds Measure();

    /// <summary>Whether anything but the object's pose has changed since the last call.</summary>
    private protected abstract bool HasChangedShape();

    /// <summary>The next picture looks at this thing anew.</summary>
    private protected void NoteChange()
    {
        if (Slot >= 0)
            Runtime.Drawing.NoteChange(Slot);
    }

    private protected void Change<T>(ref T field, T value)
    {
        field = value;
        NoteChange();
    }

    protected override void OnWake() => Object.PlaceChanged += NoteChange;

    protected override void OnDestroy() => Object.PlaceChanged -= NoteChange;

    protected override void OnEnable() => Runtime.Drawing.Add(this);

    protected override void OnDisable()
    {
        Runtime.Drawing.Remove(this);
        CountAsStill(false);
    }

    private void CountAsStill(bool isStill)
    {
        if (_wasStill != isStill)
            Runtime.Drawing.StillVersion++;
        _wasStill = isStill;
    }
}
