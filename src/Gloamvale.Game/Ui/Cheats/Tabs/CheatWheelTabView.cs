using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Rewards.Wheel;

namespace Gloamvale.Game.Ui.Cheats.Tabs;

/// <summary>Chooses at which sector the wheel of fortune stops next.</summary>
[Template]
public sealed class CheatWheelTabView : TabView
{
    [Inject]
    private readonly WheelOfFortuneModel _wheel = null!;

    private DropDown _sectors = null!;
    private Button _apply = null!;

    protected override void Build(Element root)
    {
        var row = root.AddRow(24);
        _sectors = row.AddChoice("Sector", [], width: 500);
        _apply = row.AddCheat("Apply", () =>
        {
            _wheel.CheatWinIndex = _sectors.Value;
            DisableButton(_apply, 2);
        });
    }

    protected override void OnEnable()
    {
        _sectors.Options = [.. _wheel.FortuneSectors.Select(sector => new DropDownOption(NameOf(sector.BundleData)))];
        _sectors.SetSilently(0);
    }

    private static string NameOf(BundleData bundle) =>
        $"x{bundle.Count} {(bundle.IsApples ? "golden apples" : bundle.IsSpins ? "spins" : bundle.Reward)}";
}
