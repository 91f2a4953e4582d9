using Gloamvale.Engine.Interface.Layouts;

namespace Gloamvale.Engine.Interface;

/// <summary>Writes a layout as a few chained calls. "Add" makes a child and returns it; the others return their own element.</summary>
public static class ElementBuilding
{
    public static T Add<T>(this Element parent, string name) where T : Element, new() => parent.Object.AddChild(name).Add<T>();

    public static Element Add(this Element parent, string name) => parent.Add<Element>(name);

    public static Image AddImage(this Element parent, string name, Artwork? artwork = null, Color? color = null)
    {
        var image = parent.Add<Image>(name);
        (image.Artwork, image.Color) = (artwork, color ?? Color.White);
        return image;
    }

    public static Label AddLabel(this Element parent, string name, string text = "", float fontSize = 36)
    {
        var label = parent.Add<Label>(name);
        (label.Text, label.FontSize) = (text, fontSize);
        return label;
    }

    public static Element AddRow(this Element parent, float spacing = 0) => parent.Add("Row").LaidOut(new Row(spacing));

    public static Element AddColumn(this Element parent, float spacing = 0) => parent.Add("Column").LaidOut(new Column(spacing));

    /// <summary>Pins its own side or corner to the same one of its parent, and takes it out of the parent's layout.</summary>
    public static T At<T>(this T element, Vector2 anchor, float x = 0, float y = 0) where T : Element
    {
        element.AnchorMin = element.AnchorMax = element.Pivot = anchor;
        (element.Position, element.IgnoresLayout) = (new Vector2(x, y), true);
        return element;
    }

    /// <summary>Stretches it between two places of its parent, and takes it out of the parent's layout.</summary>
    public static T Spanning<T>(this T element, Vector2 from, Vector2 to, Insets margin = default) where T : Element
    {
        (element.AnchorMin, element.AnchorMax, element.Pivot) = (from, to, (from + to) / 2);
        (element.Margin, element.IgnoresLayout) = (margin, true);
        return element;
    }

    public static T Filling<T>(this T element, Insets margin = default) where T : Element =>
        element.Spanning(Anchor.TopLeft, Anchor.BottomRight, margin);

    /// <summary>Null leaves a side to the content or to the parent's layout.</summary>
    public static T Sized<T>(this T element, float? width, float? height = null) where T : Element
    {
        (element.Width, element.Height) = (width, height);
        return element;
    }

    public static T Padded<T>(this T element, Insets padding) where T : Element
    {
        element.Padding = padding;
        return element;
    }

    public static T Growing<T>(this T element, float share = 1) where T : Element
    {
        element.Grow = share;
        return element;
    }

    public static T LaidOut<T>(this T element, Layout layout) where T : Element
    {
        element.Layout = layout;
        return element;
    }

    /// <summary>Turns it clockwise about its pivot.</summary>
    public static T Turned<T>(this T element, float degrees) where T : Element
    {
        element.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(degrees));
        return element;
    }

    /// <summary>Names its object, for play scripts to find.</summary>
    public static T Named<T>(this T element, string name) where T : Element
    {
        element.Object.Name = name;
        return element;
    }

    public static T Hidden<T>(this T element) where T : Element
    {
        element.Shown = false;
        return element;
    }

    /// <summary>For whatever has no call of its own.</summary>
    public static T With<T>(this T element, Action<T> change) where T : Element
    {
        change(element);
        return element;
    }

    public static Label Aligned(this Label label, Vector2 alignment)
    {
        label.Alignment = alignment;
        return label;
    }

    public static Label Colored(this Label label, Color color)
    {
        label.Color = color;
        return label;
    }
}
