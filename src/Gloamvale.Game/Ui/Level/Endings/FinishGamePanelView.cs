using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Endings;

[WindowTemplate(WindowType.FinishGame, WindowAttribute.Modal)]
public sealed class FinishGamePanelView : ViewUi<FinishGamePanel, IBtnClick>
{
    private readonly Dictionary<BtnType, Button> _linkButtons = [];

    public IReadOnlyDictionary<BtnType, Button> LinkButtons => _linkButtons;

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("FINISH_TITLE", width: 1160);
        dialog.CloseButton.Hidden();
        var stars = dialog.Body.AddRow(12);
        foreach (var (size, lean) in new[] { (96, -14), (136, 3), (96, 12) })
            stars.AddIcon(Icons.GoldStar, size).Turned(lean);
        dialog.AddMessage("FINISH_TEXT");

        var links = dialog.Body.Add("Links").LaidOut(new Grid(new Vector2(430, 96), 24));
        AddLink(BtnType.Rate, "FINISH_RATE", Icons.Star);
        AddLink(BtnType.Insta, "FINISH_PHOTOS", Icons.Photo);
        AddLink(BtnType.Discord, "FINISH_CHAT", Icons.Chat);
        AddLink(BtnType.CrossPromo, "FINISH_MORE", Icons.Gift);
        OnClick(dialog.Buttons.AddButton("Menu", "FINISH_MENU", icon: Icons.Home), () => this.Event1(BtnType.Menu));

        void AddLink(BtnType kind, string term, Artwork icon) =>
            OnClick(_linkButtons[kind] = links.AddButton($"{kind}", term, ButtonKind.Secondary, icon), () => this.Event1(kind));
    }
}
