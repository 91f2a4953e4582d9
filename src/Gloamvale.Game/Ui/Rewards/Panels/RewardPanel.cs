/*
 * Shows a single won reward on a card that drops in, and reports back when the player takes it.
 * Open unpacks its data, fills the view and starts the drop with a sound for the landing. The
 * button and Back both end in OnEvent, which closes the panel and then raises the caller's
 * callback. RewardTexts supplies the wording of counts.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.Panels;

public interface ITakeRewardBtnClick : IEvent<ITakeRewardBtnClick>;

/// <param name="Item">Names the reward. Apples go without.</param>
/// <param name="Term">Names what is no item.</param>
/// <param name="CloseCallback">Called once, when the player closes the panel. The reward was saved before it opened.</param>
public sealed record RewardPanelOpenData(Artwork? Sprite, int Count,
    Action? CloseCallback = null, ItemType Item = ItemType.None, string? Term = null);

/// <summary>Shows one reward that the player has just won.</summary>
public sealed class RewardPanel(
    RewardPanelView view, IWindowHandler windows, AnalyticProvider analytics, IAudioSystem audio, IConfigHolder configs)
    : Controller<RewardPanelView>(view, windows), ITakeRewardBtnClick
{
    /// <summary>
    /// Set by Open and emptied by the first OnEvent, so a second click or Back finds nothing left
    /// to raise.
    /// </summary>
    private Action? _closeCallback;

    public override void Open(object? openData)
    {
        analytics.GetEvent<IOpenWindowDesignAe>().Publish(Type);
        (var sprite, var count, _closeCallback, var item, var term) = (RewardPanelOpenData)openData!;
        SetInfoAboutReward(sprite, count);
        // A given term wins, and the item's config is looked up only without one. A null name
        // hides the label.
        ConcreteView.SetName(term ?? configs.ItemsConfig.GetConfByItemType(item).name);
        ConcreteView.DropIn(() => audio.PlaySound("event:/Rewards/Thud"));
    }

    public void SetInfoAboutReward(Artwork? sprite, int count) => ConcreteView.Show(sprite, count);

    /// <summary>
    /// Takes the callback out of the field before closing, and raises it after Close, so that the
    /// callback runs when this panel has already been told to go.
    /// </summary>
    public void OnEvent()
    {
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(WindowType.WheelOfFortune, ButtonId.Claim);
        (var callback, _closeCallback) = (_closeCallback, null);
        Close();
        Runtime.Log.Raise(callback);
    }

    /// <summary>
    /// Leaving by Back counts as taking the reward; otherwise the caller would never hear of it.
    /// </summary>
    public override void Back() => OnEvent();
}

[WindowTemplate(WindowType.RewardPanel, WindowAttribute.Modal)]
public sealed class RewardPanelView : ViewUi<RewardPanel, ITakeRewardBtnClick>
{
    private const float DropSeconds = 0.55f;
    /// <summary>
    /// An OutBounce ease first touches its goal at 1 / 2.75 of its time. With 0.55 seconds that is
    /// 0.2 s, when the sound plays and the rays begin to fade in, while the card goes on bouncing.
    /// </summary>
    private const float FirstLanding = 1 / 2.75f; // Of the bounce.

    private Image _rays = null!;
    private Image _card = null!;
    private Image _reward = null!;
    private Label _name = null!;
    private Label _amount = null!;

    public void SetName(string? term) => (_name.Term, _name.Shown) = (term, term is not null);

    /// <summary>
    /// Hides the amount below 2, the same limit at which RewardTexts.Amount returns an empty text;
    /// keep the two in step.
    /// </summary>
    public void Show(Artwork? sprite, int count) =>
        (_reward.Artwork, _amount.Text, _amount.Shown) = (sprite, RewardTexts.Amount(count), count > 1);

    /// <summary>The card falls into place, and the rays come out behind it.</summary>
    public void DropIn(Action onLanding)
    {
        // Ends a drop that is still running, which would otherwise pull the card away from its new
        // starting point and could sound its landing.
        Runtime.Tweens.StopFor(_card);
        (_card.Position, _rays.Opacity) = (new Vector2(0, -1080), 0);
        Runtime.Tweens.Sequence(_card)
            .Then(_card.Object.MoveLocalTo(Vector3.Zero, DropSeconds).Eased(Ease.OutBounce))
            .At(DropSeconds * FirstLanding, Runtime.Tweens.After(0, onLanding))
            .At(DropSeconds * FirstLanding, _rays.FadeTo(1, 0.3f))
            .Unscaled();
    }

    protected override void Build(Element root)
    {
        root.AddTint();
        _rays = root.AddImage("Rays", SkinArt.Rays, SkinColors.Amber with { A = 0.45f }).At(Anchor.Center).Sized(1300, 1300);
        _rays.Object.Add(new RotationImageUI(14));

        _card = root.AddCard().At(Anchor.Center).Sized(520).LaidOut(new Column(26, Stretches: false)).Padded(new Insets(50, 54, 50, 46));
        _reward = _card.AddIcon(Icons.Gift, 300);
        _name = _card.AddHudText().With(label => label.FontSize = 42);
        _amount = _card.AddHudText().With(label => (label.FontSize, label.MinSize) = (64, new Vector2(300, 76)));
        OnClick(_card.AddButton("Take", "REWARD_TAKE"), this.Event1);
    }
}

/// <summary>
/// Zero and negative counts give an empty text as well; 5 gives "X5".
/// </summary>
public static class RewardTexts
{
    /// <summary>One thing needs no number.</summary>
    public static string Amount(int count) => count < 2 ? "" : $"X{count}";
}
