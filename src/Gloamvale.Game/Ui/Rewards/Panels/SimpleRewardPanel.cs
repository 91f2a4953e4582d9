using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.Panels;

public interface IPanelClick : IEvent<IPanelClick>;

/// <param name="Skin">Shown in person instead of the picture.</param>
public readonly record struct SimpleRewardItem(Artwork? Sprite, int Amount, Skins.Skin? Skin = null);

/// <param name="OnClose">Called once the panel has gone, whichever way.</param>
public readonly record struct SimpleRewardPanelData(SimpleRewardItem[] Rewards, Action? OnClose, int AutoCloseMilliseconds);

/// <summary>Shows all that the player has just received, in one row or two. It goes by itself after a while.</summary>
public sealed class SimpleRewardPanel(SimpleRewardPanelView view, IWindowHandler windows, ViewPool pool)
    : Controller<SimpleRewardPanelView>(view, windows), IPanelClick
{
    private Action? _onClose;

    public override void Open(object? openData)
    {
        (var rewards, _onClose, var milliseconds) = (SimpleRewardPanelData)openData!;
        ConcreteView.Begin();
        Show(rewards ?? [], milliseconds / 1000f, Token).Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        (var callback, _onClose) = (_onClose, null);
        Runtime.Log.Raise(callback);
    }

    public void OnEvent() => Leave(Token).Forget(Runtime.Log);

    private async Task Show(SimpleRewardItem[] rewards, float secondsOpen, CancellationToken token)
    {
        // A reward that can't be shown must not keep the panel open for good.
        await Runtime.Log.GuardAsync(() => ConcreteView.LayOut(rewards, pool, token));
        token.ThrowIfCancellationRequested();
        await ConcreteView.FadeIn();
        await Runtime.Scheduler.Delay(secondsOpen, TimeKind.Unscaled, token);
        await Leave(token);
    }

    private async Task Leave(CancellationToken token)
    {
        if (ConcreteView.IsLeaving)
            return;

        await ConcreteView.FadeOut();
        token.ThrowIfCancellationRequested();
        Close();
    }
}

[WindowTemplate(WindowType.SimpleRewardPanel, WindowAttribute.Modal, WindowAttribute.AsTransient)]
public sealed class SimpleRewardPanelView : ViewUi<SimpleRewardPanel, IPanelClick>
{
    private const int MaxColumns = 5;
    private const float ShowHideDuration = 0.25f;
    private const float ShowAnimationItemDelay = 0.15f;
    private const float ShowAnimationItemDuration = 0.5f;

    private readonly List<SimpleRewardItemView> _shown = [];
    private Element _firstRow = null!;
    private Element _secondRow = null!;
    private Button _take = null!;

    public bool IsLeaving { get; private set; }

    public void Begin() => (Transform.Opacity, _take.Interactable, IsLeaving) = (0, false, false);

    public async Task LayOut(SimpleRewardItem[] rewards, ViewPool pool, CancellationToken token)
    {
        foreach (var (index, reward) in rewards.Index())
        {
            var item = await pool.Place<SimpleRewardItemView>(
                nameof(SimpleRewardItemView), index < MaxColumns ? _firstRow : _secondRow, token);
            _shown.Add(item);
            item.UpdateRewardInfo(reward.Sprite, reward.Amount);
            await item.SetSkin(reward.Skin, index);
            token.ThrowIfCancellationRequested();
            item.ShowIntroAnimation(ShowHideDuration + ShowAnimationItemDelay * index, ShowAnimationItemDuration);
        }

        // The rewards can be taken only once all of them are shown.
        var intro = ShowAnimationItemDuration + ShowHideDuration + ShowAnimationItemDelay * rewards.Length;
        _ = Runtime.Tweens.After(intro, () => _take.Interactable = !IsLeaving).For(this).Unscaled();
    }

    public Tween FadeIn() => Transform.FadeTo(1, ShowHideDuration).Unscaled();

    public Tween FadeOut()
    {
        (IsLeaving, _take.Interactable) = (true, false);
        return Transform.FadeTo(0, ShowHideDuration).Unscaled();
    }

    public override void OnPush()
    {
        Runtime.Tweens.StopFor(this);
        Runtime.Tweens.StopFor(Transform);
        _shown.ForEach(item => item.OrNull()?.Push());
        _shown.Clear();
    }

    protected override void Build(Element root)
    {
        root.AddTint();
        var column = root.AddColumn(44).At(Anchor.Center);
        (_firstRow, _secondRow) = (column.AddRow(26), column.AddRow(26));
        _take = column.AddRow().AddButton("Take", "REWARD_TAKE");
        OnClick(_take, this.Event1);
    }
}
