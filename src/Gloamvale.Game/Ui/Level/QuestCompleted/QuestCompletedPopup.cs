using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Quests.Catalogue;
using Gloamvale.Game.Quests.Rewards;
using Gloamvale.Game.Store;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.QuestCompleted;

public enum BtnType
{
    Ok = 0,
    Share = 1,
}

public interface IBtnClick : IEvent<IBtnClick, BtnType>;

/// <summary>Celebrates a milestone. Sharing puts its text, with the store's link, on the clipboard.</summary>
public sealed class QuestCompletedPopup(
    QuestCompletedPopupView view,
    IWindowHandler windows,
    AnalyticProvider analytics,
    TimeManager time,
    ReviewPopupController review,
    UrlHelper links,
    IDesktop desktop) : Controller<QuestCompletedPopupView>(view, windows), IBtnClick
{
    private QuestShareInfo _share;

    public override void Open(object? openData)
    {
        analytics.GetEvent<IOpenWindowDesignAe>().Publish(Type);
        _share = ((QuestCompletedPopupData)openData!).shareInfo;
        time.PauseGame(this);
        var hasPicture = Runtime.Content.Has<Picture>(_share.shareImagePath);
        ConcreteView.Show(_share.popupTextKey, hasPicture ? Runtime.Content.Get<Picture>(_share.shareImagePath) : null);
    }

    public override void OnClose() => time.ResumeGame(this);

    public void OnEvent(BtnType button)
    {
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, button == BtnType.Ok ? ButtonId.Ok : ButtonId.Share);
        if (button == BtnType.Share)
        {
            desktop.Clipboard = $"{Runtime.Texts.Get(_share.shareTextKey)} {links.Get(SocialNetworks.Store)}".TrimEnd();
            ConcreteView.ShowCopied();
            return;
        }

        Close();
        if (_share.showReviewPopup)
            review.RequestReview();
    }
}

[WindowTemplate(WindowType.QuestCompletedPopup, WindowAttribute.Modal, WindowAttribute.PromptMessage)]
public sealed class QuestCompletedPopupView : ViewUi<QuestCompletedPopup, IBtnClick>
{
    private Image _picture = null!;
    private Label _text = null!;
    private Label _share = null!;

    public override WindowCanvasConfig CanvasConfig => WindowCanvasConfig.Unasked;

    public void Show(string term, Picture? picture)
    {
        (_text.Term, _share.Term) = (term, "QUEST_SHARE");
        (_picture.Artwork, _picture.Size) =
            picture is null ? (Icons.GoldStar, new Vector2(150)) : (new PictureArtwork(picture), new Vector2(600, 320));
    }

    public void ShowCopied() => _share.Term = "QUEST_SHARE_COPIED";

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("QUEST_COMPLETED_TITLE");
        dialog.CloseButton.Hidden();
        _picture = dialog.Body.AddRow().AddIcon(Icons.GoldStar, 150);
        _text = dialog.AddMessage();
        var share = dialog.Buttons.AddButton("Share", "QUEST_SHARE", ButtonKind.Secondary, Icons.Copy);
        _share = share.Caption!;
        OnClick(share, () => this.Event1(BtnType.Share));
        OnClick(dialog.Buttons.AddButton("Ok", "POP_BUT_OK"), () => this.Event1(BtnType.Ok));
    }
}
