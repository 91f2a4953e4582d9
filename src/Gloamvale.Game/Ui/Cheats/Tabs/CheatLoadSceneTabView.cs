using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.CrossScene;

namespace Gloamvale.Game.Ui.Cheats.Tabs;

[Template]
public sealed class CheatLoadSceneTabView : TabView
{
    [Inject]
    private readonly SceneController _scenes = null!;

    protected override void Build(Element root)
    {
        var row = root.AddRow(24);
        foreach (var level in Scenes.LevelIndices.Keys)
            row.AddCheat(level, () => _scenes.LoadLoadingScene(level)).Interactable = Runtime.Scenes.Has(level);
    }
}
