using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Popups.RateUs;

public enum BtnType
{
    Later = 0,
    Rate = 1,
    Close = 2,
}

public interface IBtnClick : IEvent<IBtnClick, BtnType>;

public sealed class RateUs(RateUsView view, IWindowHandler windows, AnalyticProvider analytics, IInternetStatus internet, UrlHelper links)
    : Controller<RateUsView>(view, windows), IBtnClick
{
    public override void Open(object? openData)
    {
        analytics.GetEvent<IOpenWindowDesignAe>().Publish(Type);
        internet.OnInternetStatusChange += OnInternetStatusChange;
    }

    public override void OnClose() => internet.OnInternetStatusChange -= OnInternetStatusChange;

    public void OnEvent(BtnType button)
    {
        Close();
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, button switch
        {
            BtnType.Rate => ButtonId.Rate,
            BtnType.Later => ButtonId.Later,
            _ => ButtonId.Close,
        });
        if (button != BtnType.Rate)
            return;

        Runtime.Settings.SetInt("Rated", 1);
        links.Open(SocialNetworks.Store);
    }

    private void OnInternetStatusChange(bool isOnline)
    {
        if (!isOnline)
            Close();
    }
}

[WindowTemplate(WindowType.RateUs, WindowAttribute.Modal)]
public sealed class RateUsView : ViewUi<RateUs, IBtnClick>
{
    private Image[] _stars = [];

    public override Task OnPop()
    {
        foreach (var (index, star) in _stars.Index())
        {
            var delay = UiScenarioHelper.EntranceTime + 0.5f + 0.3f * index;
            (star.Opacity, star.Object.LocalScale) = (0, new Vector3(2));
            star.FadeTo(1, 0.05f).Delayed(delay).Unscaled();
            star.Object.ScaleTo(1, 0.7f).Eased(Ease.OutExpo).Delayed(delay).Unscaled();
        }

        return base.OnPop();
    }

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("RATE_TITLE");
        var row = dialog.Body.AddRow(16);
        _stars = [.. Enumerable.Range(0, 5).Select(_ => row.AddIcon(Icons.Star, 110, SkinColors.Night).AddIcon(Icons.GoldStar, 110))];
        dialog.AddMessage("RATE_TEXT");
        OnClick(dialog.Buttons.AddButton("Later", "RATE_LATER", ButtonKind.Secondary), () => this.Event1(BtnType.Later));
        OnClick(dialog.Buttons.AddButton("Rate", "RATE_NOW", icon: Icons.Star), () => this.Event1(BtnType.Rate));
        OnClick(dialog.CloseButton, () => this.Event1(BtnType.Close));
    }
}
