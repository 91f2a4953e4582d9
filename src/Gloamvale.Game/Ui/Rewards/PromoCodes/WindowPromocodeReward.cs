using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Rewards.PromoCodes;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.PromoCodes;

public enum BtnType
{
    Ok = 0,
    Close = 1,
}

public interface IBtnClick : IEvent<IBtnClick, BtnType>;

/// <summary>Lists what a code is worth. Both of its buttons take it; left in any other way, the code can be typed again.</summary>
public sealed class WindowPromocodeReward(
    WindowPromocodeRewardView view, IWindowHandler windows, PromocodeController promocodes, StoreSpriteHolder sprites, ViewPool pool,
    AnalyticProvider analytics)
    : Controller<WindowPromocodeRewardView>(view, windows), IBtnClick
{
    private readonly List<PromocodeRewardItemView> _rows = [];
    private bool _isReceived;

    public override void Open(object? openData)
    {
        _isReceived = false;
        Fill(Token).Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        _rows.ForEach(row => row.OrNull()?.Push());
        _rows.Clear();
        analytics.GetEvent<IPromoCodeRewardDesignAe>().Publish(Type, _isReceived);
    }

    public override void Back() => OnEvent(BtnType.Close);

    public void OnEvent(BtnType button)
    {
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, button == BtnType.Ok ? ButtonId.Ok : ButtonId.Close);
        _isReceived = promocodes.ApplyPromocode();
        Close();
    }

    private async Task Fill(CancellationToken token)
    {
        foreach (var reward in promocodes.PromocodesRewards)
        {
            var sprite = reward.sprite is [_, ..] name ? await sprites.GetSprite(name) : Icons.Apple;
            var row = await pool.Place<PromocodeRewardItemView>(nameof(PromocodeRewardItemView), ConcreteView.Rows, token);
            row.Setup(Runtime.Texts.Get(reward.titleKey ?? ""), reward.count, sprite);
            _rows.Add(row);
        }
    }
}

[WindowTemplate(WindowType.PromocodeReward, WindowAttribute.Modal)]
public sealed class WindowPromocodeRewardView : ViewUi<WindowPromocodeReward, IBtnClick>
{
    public Element Rows { get; private set; } = null!;

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("PROMOCODE_TITLE", width: 1040);
        dialog.Body.AddText("PROMOCODE_TEXT");
        Rows = dialog.Body.AddColumn(18);
        OnClick(dialog.Buttons.AddButton("Ok", "REWARD_TAKE"), () => this.Event1(BtnType.Ok));
        OnClick(dialog.CloseButton, () => this.Event1(BtnType.Close));
    }
}
