using System.Runtime.InteropServices;
using Gloamvale.Engine.Interface.Controls;

namespace Gloamvale.Engine.Interface;

/// <summary>The elements of one canvas, or of all on the screen, as they stood at the end of a frame, in drawing order.</summary>
internal sealed class PlacementList
{
    private readonly List<long> _turns = [];
    private readonly List<(Picture Picture, int Version)> _pictures = [];
    private List<Placement> _items = [];
    private List<Placement> _spare = [];
    private Rect _whole;

    public ReadOnlySpan<Placement> Items => CollectionsMarshal.AsSpan(_items);

    /// <summary>Whether a picture has been repainted, say by a camera, which doesn't know the elements that show it.</summary>
    public bool HasNewPixels
    {
        get
        {
            foreach (var (picture, version) in _pictures)
            {
                if (picture.Version != version)
                    return true;
            }

            return false;
        }
    }

    private bool IsSorted
    {
        get
        {
            for (var i = 1; i < Items.Length; i++)
            {
                if (Items[i].Order < Items[i - 1].Order)
                    return false;
            }

            return true;
        }
    }

    public void Set(Canvas canvas)
    {
        _items.Clear();
        _pictures.Clear();
        canvas.LayOutNow();
        _whole = new Rect(default, canvas.PixelSize);
        var root = new Placement { Density = canvas.Density, Clip = _whole, Tint = Color.White, Order = canvas.Order };
        Add(canvas, canvas.ToPixels, root, pointable: true);
        Sort();
    }

    /// <summary>Lays those on the screen over each other.</summary>
    public void Join(List<Canvas> canvases)
    {
        _items.Clear();
        foreach (var canvas in canvases)
        {
            if (canvas is WorldCanvas)
                continue;

            _whole = canvas.Placements._whole;
            _items.AddRange(canvas.Placements.Items);
        }

        Sort();
    }

    public int IndexOf(Element element)
    {
        var items = Items;
        for (var i = items.Length - 1; i >= 0; i--)
        {
            if (items[i].Element == element)
                return i;
        }

        return -1;
    }

    /// <summary>The index of the topmost element that stops the pointer at a pixel, or -1.</summary>
    public int Hit(Vector2 pixel)
    {
        var items = Items;
        for (var i = items.Length - 1; i >= 0; i--)
        {
            if (items[i].CatchesPointer && items[i].Contains(pixel) && items[i].Element.Object.IsActiveInHierarchy)
                return i;
        }

        return -1;
    }

    public Element? ElementAt(Vector2 pixel) => Hit(pixel) is >= 0 and var index ? Items[index].Element : null;

    public bool IsMasked(in Placement item) => item.Clip != _whole;

    /// <summary>
    /// Whether an element is there, takes input, and has nothing foreign over it. One scrolled out of view goes by its mask.
    /// </summary>
    public bool CanUse(int index)
    {
        if (index < 0 || Items[index] is not { Element: { IsLive: true, IsInteractable: true }, Tint.A: > 0 } item)
            return false;

        var isScrolledAway = IsMasked(item) && !item.Clip.Contains(item.Bounds.Center);
        var top = Hit(isScrolledAway ? item.Clip.Center : item.Bounds.Center);
        if (top <= index)
            return true;

        ref readonly var above = ref Items[top];
        return above.Order == item.Order
            && (above.Element.Object.IsWithin(item.Element.Object) || (isScrolledAway && above.Clip == item.Clip));
    }

    /// <summary>The control at an index, if the focus can go there.</summary>
    public Control? FocusableAt(int index) => Items[index].Element is Control { Focusable: true } control && CanUse(index) ? control : null;

    private void Sort()
    {
        if (IsSorted)
            return;

        // Placements are large, so only their orders are sorted, each with its index as the lower half.
        _turns.Clear();
        for (var i = 0; i < _items.Count; i++)
            _turns.Add(((long)_items[i].Order << 32) + i);
        _turns.Sort();

        foreach (var turn in _turns)
            _spare.Add(_items[(int)turn]);
        (_items, _spare) = (_spare, _items);

        // Later frames may need no sorting, and it would hold on to a scene that is gone.
        _spare.Clear();
    }

    private void Add(Element element, in Matrix3x2 matrix, in Placement parent, bool pointable)
    {
        var placement = parent;
        if (element.OrderOverride is { } order)
            (placement.Order, placement.Clip) = (order, _whole);

        if (element.StandsApart)
            placement.Tint = Color.White;

        pointable &= !element.IgnoresPointer;
        placement.Tint *= element.Shade with { A = element.Shade.A * element.Opacity };
        (placement.Element, placement.Matrix, placement.Size) = (element, matrix, element.Size);
        placement.CatchesPointer = pointable && element.CatchesPointer && element.Enabled;

        var ink = element.Enabled && placement.Tint.A > 0 ? element.Ink(element.Size) : default;
        placement.Ink = ink.IsEmpty ? default : ink.Transform(matrix).Inset(-2).Intersect(placement.Clip);
        placement.Look = placement.Ink.IsEmpty ? 0 : element.Look;
        _items.Add(placement);
        if (element is Image { Artwork: PictureArtwork { Picture: var picture } })
            _pictures.Add((picture, picture.Version));

        if (element.Masks)
            placement.Clip = placement.Clip.Intersect(placement.Bounds);
        foreach (var child in element.Children)
            Add(child, child.ToParent * matrix, placement, pointable);
    }
}
