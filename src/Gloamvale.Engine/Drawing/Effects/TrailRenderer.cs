namespace Gloamvale.Engine.Drawing.Effects;

/// <summary>Shows where its object has been. It starts at the object and ends at what is oldest.</summary>
public sealed class TrailRenderer(Material? material = null) : Ribbon(material ?? PlainMaterial()), ILateUpdate
{
    private const int MostMarks = 31;

    private readonly List<(Vector3 Point, double Time)> _marks = new(MostMarks + 1);

    /// <summary>Seconds of game time.</summary>
    public float Lifetime { get; set; } = 0.5f;

    private protected override int PointCount => _marks.Count + 1;

    /// <summary>For an object that is put somewhere else and must not draw the way there.</summary>
    public void Clear() => _marks.Clear();

    public void LateUpdate()
    {
        while (_marks.Count > 0 && Clock.Time - _marks[^1].Time > Lifetime)
            _marks.RemoveAt(_marks.Count - 1);
        if (_marks.Count == 0 || (Clock.Time - _marks[0].Time > Lifetime / (MostMarks - 1) && _marks[0].Point != Object.Position))
            _marks.Insert(0, (Object.Position, Clock.Time));
    }

    private protected override (Vector3 Point, float Share) PointAt(int index) => index == 0
        ? (Object.Position, 0)
        : (_marks[index - 1].Point, Maths.Clamp01((float)(Clock.Time - _marks[index - 1].Time) / Lifetime));

    protected override void OnDisable()
    {
        base.OnDisable();
        Clear();
    }
}
