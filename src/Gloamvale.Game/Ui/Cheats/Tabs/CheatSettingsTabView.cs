using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Cheats.Tabs;

/// <summary>Moves the panel out of the way of what is being looked at.</summary>
[Template]
public sealed class CheatSettingsTabView : TabView
{
    private static readonly (string Name, Vector2 Anchor)[] Corners =
    [
        ("Upper left", Anchor.TopLeft), ("Upper right", Anchor.TopRight),
        ("Lower right", Anchor.BottomRight), ("Lower left", Anchor.BottomLeft),
    ];

    private CheatPanelView? Panel => Object.GetInParents<CheatPanelView>();

    protected override void Build(Element root)
    {
        var row = root.AddRow(24);
        var alpha = row.AddSlider("Alpha").With(slider => slider.Min = 0.2f);
        var label = row.AddCaption("");
        alpha.Changed += value =>
        {
            Panel?.CanvasGroup.Opacity = value;
            label.Text = $"Alpha - {MathF.Round(value * 100)}%";
        };
        alpha.Value = 1;

        var corner = root.AddRow(24).With(line => line.AddCaption("Button")).AddChoice("Corner", Corners.Select(corner => corner.Name));
        corner.SetSilently(Corners.Length - 1);
        corner.Changed += index => Panel?.OpenButtonRect.At(Corners[index].Anchor);
    }
}
