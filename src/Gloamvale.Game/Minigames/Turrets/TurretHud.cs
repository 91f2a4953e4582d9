/*
 * Adds the player's health to the HUD that turret games share with other shooters. Build puts the
 * shooter panel and the health plate under the view's root, and the controller's Paint then copies
 * the facade's PlayerHealth into the plate. Build has to run before Paint, because Health is null
 * until then.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Minigames.Turrets;

public sealed class HealthPlate : Image
{
    private static readonly Artwork Heart =
        Icons.Sign("", "M12 20.5Q2.5 14 3 8.3A4.6 4.6 0 0 1 12 7.4A4.6 4.6 0 0 1 21 8.3Q21.5 14 12 20.5Z");

    private Label _label = null!;
    /// <summary>
    /// Null until the first SetHealth, so even a first health of 0 counts as a change and gets
    /// written.
    /// </summary>
    private int? _shown;

    public static HealthPlate AddTo(Element root) => root.Add<HealthPlate>("Health").At(Anchor.Top, 0, HudLayout.Margin);

    public void SetHealth(int health)
    {
        // Builds the text only on a change: 3, 3, 2 writes "3" once and then "2".
        if (_shown != health)
            (_shown, _label.Text) = (health, $"{health}");
    }

    protected override void OnAttach()
    {
        (Artwork, MinSize) = (SkinArt.HudPlate, new Vector2(190, 0));
        this.LaidOut(new Row(16)).Padded(new Insets(24, 8));
        this.AddIcon(Heart, 56, SkinColors.Berry);
        _label = this.AddHudText().With(label => (label.Wraps, label.FontSize) = (false, 56));
    }
}

public abstract class TurretHudView<TController>(string goalTerm, string scoreTerm) : ShooterHudView<TController>
    where TController : IWindowController
{
    public HealthPlate Health { get; private set; } = null!;

    protected override void Build(Element root) =>
        (Panel, Health) = (ShooterPanel.AddTo(root, goalTerm, scoreTerm), HealthPlate.AddTo(root));
}

public abstract class TurretHud<TView, TSelf>(TView view, IWindowHandler windows, TurretFacade facade)
    : ShooterHud<TView>(view, view.Panel, windows) where TView : TurretHudView<TSelf> where TSelf : IWindowController
{
    protected override void Paint() => ConcreteView.Health.SetHealth(facade.PlayerHealth);

    /// <summary>
    /// Hands CloseGame over as a callback, so the game isn't closed here but left to the window
    /// handler's question.
    /// </summary>
    protected override void CloseGame() => WindowHandler.AskToLeave(facade.CloseGame);
}
