using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Popups.Payouts;

/// <summary>Has the label beside it say how many apples the player owns.</summary>
/// <param name="apple">Where new ones fly to.</param>
public sealed class Purse(Element apple) : Component
{
    [Inject] private readonly IApplesHolder _apples = null!;

    private Label _count = null!;
    private int _shown;

    /// <summary>
    /// New apples are then counted only by <see cref="FlyIn"/>, and the window has to call <see cref="Count"/> as it opens.
    /// </summary>
    public bool AwaitsGains { get; init; }

    public Element Apple => apple;

    public void Count() => Show(_apples.GetGoldenApplesCount());

    public void Show(int apples) => _count.Text = $"{_shown = apples}";

    /// <param name="from">A pixel of the screen; none means its middle.</param>
    /// <param name="gained">Without it, what has come since the last count.</param>
    public void FlyIn(UiCoinsUpdater coins, Element root, Vector2 from = default, int? gained = null)
    {
        var balance = _apples.GetGoldenApplesCount();
        var before = gained is { } apples ? Math.Max(0, balance - apples) : _shown;
        if (balance > before)
            coins.Start(before, balance, Show, Apple, from, root);
        else
            Show(balance);
    }

    protected override void OnAttach() => _count = Object.Require<Label>();

    protected override void OnEnable()
    {
        _apples.OnApplesChange += Follow;
        if (!AwaitsGains)
            Count();
    }

    protected override void OnDisable() => _apples.OnApplesChange -= Follow;

    private void Follow()
    {
        if (!AwaitsGains || _apples.GetGoldenApplesCount() < _shown)
            Count();
    }
}

public static class PurseExtensions
{
    /// <summary>What a plate with the player's apples has on it.</summary>
    public static Purse AddPurse(this Element plate, bool awaitsGains = false)
    {
        var apple = plate.AddIcon(Icons.Apple, 60);
        var count = plate.AddHudText().With(label => (label.FontSize, label.Wraps, label.MinSize) = (46, false, new(80, 0)));
        return count.Object.Add(new Purse(apple) { AwaitsGains = awaitsGains });
    }
}
