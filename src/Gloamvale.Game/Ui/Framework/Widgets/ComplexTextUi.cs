/*
 * Passes one text, size or colour on to all labels at or below its object, and builds the template
 * for such a view.
 */
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Framework.Widgets;

/// <summary>The labels on and below its object, driven as one.</summary>
public sealed class ComplexTextUi : View
{
    public const string Key = nameof(ComplexTextUi);

    /// <summary>
    /// Searched anew on each read, so labels added later are found too, but they don't receive
    /// values that were set before.
    /// </summary>
    public List<Label> TextUis => Object.GetAllInChildren<Label>(includeInactive: true);

    public string Text
    {
        set => TextUis.ForEach(label => label.Text = value);
    }

    public Vector2 SizeDelta
    {
        set => TextUis.ForEach(label => label.Size = value);
    }

    public Color Color
    {
        set => TextUis.ForEach(label => label.Color = value);
    }

    [Template]
    internal static void Build(SceneObject root) => root.Add<ComplexTextUi>().Object.Add<Element>().AddHudText();
}
