/*
 * Shows the count of golden apples on a plate at the top right, and listens to the holder only
 * while it is enabled.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Town;

/// <summary>The player's apples, in the corner where the game always shows them.</summary>
public sealed class Purse : Image
{
    [Inject] private readonly IApplesHolder _apples = null!;

    private Label _balance = null!;

    protected override void OnAttach()
    {
        Artwork = SkinArt.HudPlate;
        _balance = this.At(Anchor.TopRight, -44, 48).LaidOut(new Row(14)).Padded(new Insets(26, 14)).AddAppleCount().Count;
    }

    protected override void OnEnable()
    {
        _apples.OnApplesChange += ShowBalance;
        // Changes while it was disabled went unheard, so the label is filled once from the current
        // count.
        ShowBalance();
    }

    protected override void OnDisable() => _apples.OnApplesChange -= ShowBalance;

    private void ShowBalance() => _balance.Text = $"{_apples.GetGoldenApplesCount()}";
}
