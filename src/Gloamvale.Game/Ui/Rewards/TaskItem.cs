/*
 * Draws one row of a task list in one of two looks, switched by Show: a task with an arrow and a
 * line above it, or an indented hint with a dot. Callers set the text plain or scrambled, and
 * Clear restores the task look so that the row can be used again.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards;

/// <summary>A row of a list of tasks: a task, one that can't be read yet, or a hint below one.</summary>
[Template]
public sealed class TaskItem : ElementView
{
    private const int ShortestCipher = 10;
    private const float HintIndent = 60;

    private Label _description = null!;
    private Image _active = null!;
    private Image _splitter = null!;
    private Image _dot = null!;

    public void SetDescription(string text) => (_description.Text, _description.Style) = (text, SkinText.Body);

    /// <summary>Shows a scrambled piece of the text.</summary>
    public void EncodeTaskDescription(string text)
    {
        var cipher = text.EncodeAsBase32String(addPadding: false);
        // A text of 40 letters shows 10 to 39 characters. The inner Max keeps the upper bound from
        // falling below the lower for short texts, and the outer Min keeps the cut within the
        // cipher; an empty text shows nothing.
        var length = Math.Min(cipher.Length, Runtime.Random.Next(ShortestCipher, Math.Max(ShortestCipher, text.Length)));
        (_description.Text, _description.Style) = (cipher[..length], SkinText.Lettered);
    }

    /// <summary>
    /// Clear and SetAsHint also set the arrow, so call this after them.
    /// </summary>
    public void SetActiveImage(bool isShown) => _active.Shown = isShown;

    public void SetAsHint() => Show(isHint: true);

    public void SetTextVisibility(float alpha) => _description.Opacity = alpha;

    public override void Clear()
    {
        base.Clear();
        Show(isHint: false);
        (_description.Opacity, _description.Style) = (1, SkinText.Body);
    }

    protected override void Build(Element root)
    {
        root.LaidOut(new Row(16));
        _active = root.AddIcon(Icons.Right, 30, SkinColors.Amber);
        _dot = root.AddImage("Dot", SkinArt.Dot, SkinColors.Lilac).Sized(16, 16);
        _description = root.AddText().Aligned(Anchor.Left).Growing();
        _splitter = root.AddImage("Splitter", color: SkinColors.Violet).Spanning(Anchor.TopLeft, Anchor.TopRight).Sized(null, 2);
        Show(isHint: false);
    }

    private void Show(bool isHint)
    {
        (_active.Shown, _splitter.Shown, _dot.Shown) = (!isHint, !isHint, isHint);
        (Root.Padding, _description.FontSize) = (new Insets(isHint ? HintIndent : 0, 10, 0, 10), isHint ? SkinText.SmallestSize : 32);
    }
}
