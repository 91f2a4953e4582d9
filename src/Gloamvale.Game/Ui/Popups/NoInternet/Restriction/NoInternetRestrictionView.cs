/*
 * Builds a dialog with a card for each feature that needs the connection, and plays its entrance
 * with a sound. The cards come from a fixed table, so a further entry there needs no change to
 * Build. The controller calls Enter on opening, which relies on the dialog made by Build.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Popups.NoInternet.Restriction;

[WindowTemplate(WindowType.NoInternetRestriction, WindowAttribute.Modal)]
public sealed class NoInternetRestrictionView : ViewUi<NoInternetRestriction, ICloseBtnClick>
{
    private static readonly NoInternetrestrictionElementData[] Restricted =
    [
        new("NO_INTERNET_SHOP", Icons.Star), new("NO_INTERNET_REWARDS", Icons.Gift),
        new("NO_INTERNET_HINTS", Icons.Question), new("NO_INTERNET_MATCHES", Icons.Globe),
    ];

    private Dialog _dialog = null!;

    public void Enter()
    {
        this.ScaleFadeIn(_dialog.Tint, _dialog.Panel);
        Infrastructure.AudioSystem.PlaySound(UiSounds.Show);
    }

    protected override void Build(Element root)
    {
        _dialog = root.AddDialog("POP_TITLE_NO_INTERNET", width: 1040);
        // Hidden and given no handler, which leaves the button below as this view's way to close.
        _dialog.CloseButton.Hidden();
        _dialog.AddMessage("NO_INTERNET_RESTRICTED");
        var cards = _dialog.Body.Add("Restricted").LaidOut(new Grid(new Vector2(430, 104), 20));
        foreach (var data in Restricted)
            cards.AddCard().Object.Add(new NoInternetRestrictionElement(data));
        OnClick(_dialog.Buttons.AddButton("GotIt", "POP_BUT_GOT_IT"), this.Event1);
    }
}
