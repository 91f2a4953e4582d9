namespace Gloamvale.Engine.Drawing.Rooms;

/// <summary>An opening between two rooms.</summary>
public sealed class Portal(RoomMap map, string name, OrientedBox box, Room a, Room b)
{
    private const float NearestDepth = 0.01f;

    private readonly Matrix4x4 _cubeToWorld = box.Matrix;

    public string Name => name;
    public OrientedBox Box => box;
    public Room A => a;
    public Room B => b;

    public bool IsOpen
    {
        get;
        set
        {
            field = value;
            map.ForgetView();
            Blind?.Enabled = value;
        }
    } = true;

    /// <summary>What stands for the room behind it from beyond its reach. A shut door stands for itself.</summary>
    public Drawable? Blind { get; set; }

    /// <summary>From further away it counts as closed.</summary>
    public float Reach { get; init; } = float.PositiveInfinity;

    /// <summary>Across the opening from A to B; zero if the rooms' boxes don't tell.</summary>
    public Vector3 Through { get; init; }

    internal Bounds Bounds { get; } = box.Bounds;

    internal bool LetsSee(Room from, Vector3 eye)
    {
        var behind = Vector3.Dot(eye - box.Center, from == a ? Through : -Through);
        return IsOpen && Vector3.Distance(eye, box.Center) <= Reach && behind <= Vector3.Dot(Bounds.Size / 2, Vector3.Abs(Through));
    }

    internal ViewRect RectIn(in Matrix4x4 worldToClip)
    {
        var cubeToClip = _cubeToWorld * worldToClip;
        Span<Vector4> corners = stackalloc Vector4[8];
        for (var i = 0; i < 8; i++)
            corners[i] = Vector4.Transform(new Vector3((i & 1) * 2 - 1, (i & 2) - 1, (i & 4) / 2 - 1), cubeToClip);

        var rect = ViewRect.None;
        for (var i = 0; i < 8; i++)
        {
            var corner = corners[i];
            if (corner.W < NearestDepth)
                continue;
            rect = rect.Including(corner.AsVector2() / corner.W);
            // An edge that runs to behind the camera counts up to where it passes the eye.
            for (var axis = 1; axis < 8; axis *= 2)
            {
                var other = corners[i ^ axis];
                if (other.W >= NearestDepth)
                    continue;
                var passing = Vector4.Lerp(corner, other, Maths.Fraction(corner.W, other.W, NearestDepth));
                rect = rect.Including(passing.AsVector2() / NearestDepth);
            }
        }
        return rect;
    }
}
