/*
 * Turns the things of one picture into batches of instances. Begin empties the lists and sets the
 * viewpoint that Add measures from, and Add notes an item with a sort key for each visible part.
 * End sorts twice: first to bring equal items together, so that neighbours merge into batches,
 * then to put the batches into drawing order. Batches and Instances are complete only after End,
 * and the next Begin empties them.
 */
using System.Runtime.InteropServices;

namespace Gloamvale.Engine.Drawing;

/// <summary>Gathers what one picture shows and orders it into few calls: opaque things near to far, transparent ones far to near.</summary>
/// <param name="view">Null for the sun, which sees every caster whole and only as a shape.</param>
internal sealed class DrawList(CameraView? view)
{
    private const int OutlineCopies = 6;
    private const float OutlineSetback = 0.03f;

    private readonly Material _missing = Material.StandIn();
    private readonly Material _solid = new();
    private readonly List<(Batch Batch, Instance Instance, float Distance)> _items = [];
    /// <summary>
    /// Holds the keys of items up to End, which then reuses it for the keys of batches.
    /// </summary>
    private readonly List<ulong> _keys = [];
    /// <summary>
    /// Indexes into _items, in step with _keys and sorted along with them, so that the larger items
    /// stay where they are.
    /// </summary>
    private readonly List<int> _sequence = [];
    private readonly List<Batch> _batches = [];
    private readonly List<Instance> _instances = [];

    public Viewpoint Viewpoint { get; private set; }
    public Grain Grain { get; private set; }
    public ReadOnlySpan<Batch> Batches => CollectionsMarshal.AsSpan(_batches);
    public ReadOnlySpan<Instance> Instances => CollectionsMarshal.AsSpan(_instances);

    private bool IsForShadows => view is null;

    /// <summary>Makes room beforehand, so that turning towards a crowded view allocates nothing.</summary>
    public void Begin(Viewpoint viewpoint, int drawables, Grain grain = default)
    {
        (Viewpoint, Grain) = (viewpoint, grain);
        _items.Clear();
        _keys.Clear();
        _sequence.Clear();
        _batches.Clear();
        _instances.Clear();
        var room = 1024 + 3 * drawables;
        _items.EnsureCapacity(room);
        _keys.EnsureCapacity(room);
        _sequence.EnsureCapacity(room);
        _batches.EnsureCapacity(room);
        _instances.EnsureCapacity(room);
    }

    public bool Shows(Drawable owner, in Bounds part) => view?.Shows(owner, part) ?? true;

    public void Add(Drawable owner, Mesh mesh, in Matrix4x4 matrix, Color tint, MeshPieces[]? pieces = null)
    {
        var instance = Instance.At(matrix, tint, owner.Place.IsIndoors && !mesh.HasBakedLight);
        var distance = Vector3.Distance(Viewpoint.Eye, owner.LastBounds.Center);
        var whole = new MeshPart(0, mesh.Parts[^1].FirstIndex + mesh.Parts[^1].IndexCount);
        // A shadow needs only the shape, so one call for the whole mesh replaces one for each
        // part.
        if (IsForShadows && Array.TrueForAll(owner.Materials, static material => material.Blend == Blend.Opaque))
        {
            Add(mesh, whole, _solid, instance, distance);
            return;
        }

        // Large things come late: floors and walls lie behind what stands on and before them.
        var depth = distance + owner.LastBounds.Size.Length() / 2;
        // Counts the parts already given a material. Coats and outlines use up none, and a
        // material left over when the parts run out covers the whole mesh: with two parts and
        // three plain materials, the third lies over both.
        var part = 0;
        foreach (var each in owner.Materials)
        {
            var material = tint.A < 1 && !IsForShadows ? each.SeeThrough : each;
            if (material.Shading == Shading.Outline)
            {
                AddOutline(mesh, whole, material, matrix, distance);
                continue;
            }
            var coversAll = material.IsCoat || part == mesh.Parts.Length;
            var covered = coversAll ? whole : mesh.Parts[part++];
            // The part was counted on above, hence the minus one. Null means there is nothing to
            // choose from and the part is drawn; only a plain false leaves it out.
            var inSight = coversAll || IsForShadows ? null : pieces?[part - 1];
            if (inSight?.Choose(owner, view!) != false)
                Add(mesh, covered, material, instance, material.IsTransparent ? distance : depth, inSight);
        }
        for (; part < mesh.Parts.Length; part++)
            Add(mesh, mesh.Parts[part], _missing, instance, depth);
    }

    public void End()
    {
        var items = CollectionsMarshal.AsSpan(_items);
        CollectionsMarshal.AsSpan(_keys).Sort(CollectionsMarshal.AsSpan(_sequence));
        _keys.Clear();
        foreach (var index in _sequence)
        {
            ref var item = ref items[index];
            // Items of one batch must follow each other, as its instances are one unbroken run
            // from FirstInstance.
            if (_batches.Count == 0 || !item.Batch.Joins(Batches[^1]))
            {
                var material = item.Batch.Material;
                // An opaque batch is placed by its first item, which the first sort made its
                // nearest. Transparent batches share one value here, so their number decides and
                // keeps them far to near.
                _keys.Add(Key(material, material.IsTransparent ? uint.MaxValue : Bits(item.Distance), _batches.Count));
                _batches.Add(item.Batch with { FirstInstance = _instances.Count });
            }
            CollectionsMarshal.AsSpan(_batches)[^1].Instances++;
            _instances.Add(item.Instance);
        }
        CollectionsMarshal.AsSpan(_keys).Sort(CollectionsMarshal.AsSpan(_batches));
    }

    private void Add(Mesh mesh, MeshPart part, Material material, in Instance instance, float distance, MeshPieces? pieces = null)
    {
        if (part.IndexCount == 0 || (IsForShadows && (material.IsTransparent || material.IsCoat)))
            return;
        // One shared material lets casters that differ only in their opaque materials fall into
        // the same batch.
        if (IsForShadows && material.Blend == Blend.Opaque)
            material = _solid;
        var batch = new Batch(mesh, part, material, !IsForShadows && instance.IsMirrored, pieces);
        var kind = (uint)HashCode.Combine(mesh, material, part, batch.IsMirrored);
        // Transparent items sort by inverted distance, the furthest first, and at equal distance
        // in the order of adding. Opaque ones sort by kind, then by sixteenths of a metre: 2.5 m
        // gives 40. From 8192 m on the value stays at 1 << 17, which still fits the 18 bits of the
        // key.
        _keys.Add(material.IsTransparent
            ? Key(material, ~Bits(distance), _items.Count)
            : Key(material, kind, (int)MathF.Min(distance * 16, 1 << 17)));
        _sequence.Add(_items.Count);
        _items.Add((batch, instance, distance));
    }

    // Copies shifted to all sides and set back behind the thing itself. Unlike a swollen hull, this leaves no gaps at hard edges.
    private void AddOutline(Mesh mesh, MeshPart whole, Material material, in Matrix4x4 matrix, float distance)
    {
        // Grows with the distance, to make up for perspective, which would thin the outline of far
        // things.
        var width = material.GetFloat("_OutlineWidth", 5) / 540 * Viewpoint.Spread * distance;
        // Scaling about the eye moves a copy back without shifting it in the picture. At 10 m with
        // a width of 0.05 the factor is 1.018, so it lies 0.18 m further away. The lower limit
        // keeps a distance of zero from dividing.
        var setBack = Matrix4x4.CreateScale(1 + (OutlineSetback + 3 * width) / MathF.Max(distance, 0.1f), Viewpoint.Eye);
        for (var copy = 0; copy < OutlineCopies; copy++)
        {
            var (sin, cos) = MathF.SinCos(copy * MathF.Tau / OutlineCopies);
            var shift = Matrix4x4.CreateTranslation((Viewpoint.Right * cos + Viewpoint.Up * sin) * width);
            Add(mesh, whole, material, Instance.At(matrix * shift * setBack, Color.White), distance);
        }
    }

    /// <summary>13 bits of order, one for transparency, then 32 and 18 bits to tell equals apart.</summary>
    private static ulong Key(Material material, uint first, int second) =>
        (ulong)Math.Clamp(material.Order, 0, 8191) << 51 | (material.IsTransparent ? 1ul << 50 : 0)
        | (ulong)first << 18 | (uint)second & 0x3FFFF;

    // The bits of positive floats sort as their values do.
    private static uint Bits(float distance) => BitConverter.SingleToUInt32Bits(distance);
}
