using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.FinishGame;

public enum BtnType
{
    ToMenu = 0,
    YouTube = 1,
    Insta = 2,
    Facebook = 3,
    RateUs = 4,
}

public interface IBtnClick : IEvent<IBtnClick, BtnType>;

/// <summary>The end of the story, which is left only for the menu. A button whose link is not set is hidden.</summary>
public sealed class PopupFinishGame(
    PopupFinishGameView view, IWindowHandler windows, SceneController scenes, AnalyticProvider analytics, UrlHelper links)
    : Controller<PopupFinishGameView>(view, windows), IBtnClick
{
    private const int Children = 2;

    public override void Open(object? openData)
    {
        ConcreteView.Banner.SetTerm("FINAL_BANNER_TEXT", Children);
        foreach (var (kind, button) in ConcreteView.LinkButtons)
            button.Shown = links.Has(PageOf(kind));
    }

    public override void Back()
    {
    }

    public void OnEvent(BtnType button)
    {
        if (button == BtnType.ToMenu)
        {
            scenes.LoadMainMenu();
            return;
        }

        analytics.GetEvent<IWindowButtonWithValuesDesignAe>().Publish(WindowType.FinishGame, ButtonId.Sosial, [$"{PageOf(button)}"]);
        links.Open(PageOf(button));
    }

    private static SocialNetworks PageOf(BtnType button) => button switch
    {
        BtnType.YouTube => SocialNetworks.YouTube,
        BtnType.Insta => SocialNetworks.Instagram,
        BtnType.Facebook => SocialNetworks.FaceBook,
        _ => SocialNetworks.Store,
    };
}

[WindowTemplate(WindowType.PopupFinishGame, WindowAttribute.Modal)]
public sealed class PopupFinishGameView : ViewUi<PopupFinishGame, IBtnClick>
{
    public const string PhotoKey = "Pictures/Finish";

    public Dictionary<BtnType, Button> LinkButtons { get; } = [];

    public Label Banner { get; private set; } = null!;

    /// <summary>The photograph covers a screen of any shape.</summary>
    public override WindowCanvasConfig CanvasConfig => WindowCanvasConfig.Unasked with { ScreenMatchMode = CanvasFit.Shrink };

    protected override void Build(Element root)
    {
        // Larger than the screen, so that it can make room for the dialog beside the people.
        var photo = root.AddImage("Photo", new PictureArtwork(Runtime.Content.Require<Picture>(PhotoKey)));
        photo.At(Anchor.Center, -120, 0).Sized(2160, 1215);
        var dialog = root.AddDialog("FINISH_TITLE", width: 700);
        dialog.Panel.At(Anchor.Right, -70, 16);
        dialog.Tint.Color = Color.Clear;
        dialog.CloseButton.Hidden();
        Banner = dialog.AddMessage();
        var links = dialog.Body.Add("Links").LaidOut(new Grid(new Vector2(430, 72), 12));
        AddLink(BtnType.YouTube, "FINISH_VIDEOS", Icons.Video);
        AddLink(BtnType.Insta, "FINISH_PHOTOS", Icons.Photo);
        AddLink(BtnType.Facebook, "FINISH_NEWS", Icons.Globe);
        AddLink(BtnType.RateUs, "FINISH_RATE", Icons.Star);
        OnClick(dialog.Buttons.AddButton("Menu", "FINISH_MENU", icon: Icons.Home), () => this.Event1(BtnType.ToMenu));

        void AddLink(BtnType kind, string term, Artwork icon) =>
            OnClick(LinkButtons[kind] = links.AddButton($"{kind}", term, ButtonKind.Secondary, icon), () => this.Event1(kind));
    }
}
