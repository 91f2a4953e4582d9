using Gloamvale.Game.Core;

namespace Gloamvale.Game.Ui.Framework.Widgets;

/// <summary>Writes the game's version into the label on its object.</summary>
public sealed class VersionText : Component
{
    protected override void OnWake()
    {
        var build = BuildInfo.Get();
        Object.Require<Label>().Text = $"Ver {build.version} ({build.number})";
    }
}
