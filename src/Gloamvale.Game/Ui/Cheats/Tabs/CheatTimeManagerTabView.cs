using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Cheats.Tabs;

[Template]
public sealed class CheatTimeManagerTabView : TabView
{
    [Inject]
    private readonly CheatsSaveDataHolder _cheats = null!;

    private TextField _offset = null!;
    private Toggle _localTime = null!;
    private Button _apply = null!;

    protected override void Build(Element root)
    {
        _localTime = root.AddRow(24).AddSwitch("Local time", isOn => _offset.Interactable = !isOn);
        var row = root.AddRow(24).With(line => line.AddCaption("Offset, ms"));
        _offset = row.AddTextField("Offset");
        _apply = row.AddCheat("Apply", Apply);
    }

    private void Apply()
    {
        DisableButton(_apply, 2);
        _cheats.Data.useLocalTime = _localTime.Value;
        _cheats.Data.offset = int.TryParse(_offset.Value, out var offset) ? offset : 0;
        _offset.Value = $"{_cheats.Data.offset}";
        _cheats.Save();
    }
}
