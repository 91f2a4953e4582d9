/*
 * Builds the privacy dialog and turns its buttons into IPolicyBtnClick events for the controller.
 * Build makes all three buttons once; Show then decides which of the link buttons can be seen and
 * plays the opening animation.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Boot.Start.Privacy;

[WindowTemplate(WindowType.PrivacyPolicy, WindowAttribute.Modal)]
public sealed class PrivacyPolicyView : ViewUi<PrivacyPolicy, IPolicyBtnClick>
{
    private Dialog _dialog = null!;
    private Button _termsOfUse = null!;
    private Button _privacyPolicy = null!;

    /// <summary>
    /// The controller passes whether a link exists for each page, so no button is shown that leads
    /// nowhere.
    /// </summary>
    public void Show(bool hasTermsPage, bool hasPolicyPage)
    {
        (_termsOfUse.Shown, _privacyPolicy.Shown) = (hasTermsPage, hasPolicyPage);
        this.ScaleFadeIn(_dialog.Tint, _dialog.Panel);
    }

    protected override void Build(Element root)
    {
        _dialog = root.AddDialog("PRIVACY_TITLE", width: 1240);
        // Without the corner button, Accept is the only button here that closes the window.
        _dialog.CloseButton.Hidden();
        _dialog.Body.AddHeading("PRIVACY_TEXT");
        _dialog.Body.AddCaptionedRow("PRIVACY_SAVES", Icons.Home);
        _dialog.Body.AddCaptionedRow("PRIVACY_CLOUD", Icons.Cloud);
        _dialog.Body.AddCaptionedRow("PRIVACY_ONLINE", Icons.Globe);
        _termsOfUse = AddButton(PolicyBtnType.TermsOfUse, "PRIVACY_TERMS", ButtonKind.Secondary);
        _privacyPolicy = AddButton(PolicyBtnType.PrivacyPolicy, "PRIVACY_POLICY", ButtonKind.Secondary);
        AddButton(PolicyBtnType.Accept, "PRIVACY_ACCEPT", ButtonKind.Primary);
    }

    /// <summary>
    /// The type serves twice: its name becomes the element's name, such as "TermsOfUse", and its
    /// value travels with the click.
    /// </summary>
    private Button AddButton(PolicyBtnType type, string term, ButtonKind kind)
    {
        var button = _dialog.Buttons.AddButton($"{type}", term, kind);
        OnClick(button, () => this.Event1(type));
        return button;
    }
}
