/*
 * Handles the buttons of the privacy window. The view raises IPolicyBtnClick with the button's
 * type; Accept stores the consent and closes, and the other two open a web page and leave the
 * window up.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Boot.Start.Privacy;

public enum PolicyBtnType
{
    Accept = 0,
    TermsOfUse = 1,
    PrivacyPolicy = 2,
}

public interface IPolicyBtnClick : IEvent<IPolicyBtnClick, PolicyBtnType>;

public sealed class PrivacyPolicy(PrivacyPolicyView view, IWindowHandler windows, GlobalDataHolder global, UrlHelper links)
    : Controller<PrivacyPolicyView>(view, windows), IPolicyBtnClick
{
    public override void Open(object? openData) =>
        ConcreteView.Show(links.Has(SocialNetworks.TermsOfUse), links.Has(SocialNetworks.PrivacyPolicy));

    public void OnEvent(PolicyBtnType button)
    {
        if (button == PolicyBtnType.Accept)
            Accept();
        else
            links.Open(button == PolicyBtnType.TermsOfUse ? SocialNetworks.TermsOfUse : SocialNetworks.PrivacyPolicy);
    }

    public void Accept()
    {
        // The start screen reopens this window until the flag is true, so it is set before
        // closing.
        global.Data.privacyPolicyAccepted = true;
        Close();
    }
}
