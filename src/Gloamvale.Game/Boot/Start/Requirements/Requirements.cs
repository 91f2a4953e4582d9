/*
 * Shows the memory the game asks for beside what the device has, and reports how the player
 * dismissed the message. Both buttons close the window and differ only in the ButtonId that is
 * published.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Boot.Start.Requirements;

public interface ICloseBtnClick : IEvent<ICloseBtnClick>;

public interface IGotItBtnClick : IEvent<IGotItBtnClick>;

/// <summary>Tells the player that the computer has too little memory. The game starts all the same.</summary>
public sealed class Requirements(
    RequirementsView view, IWindowHandler windows, AnalyticProvider analytics, IConfigHolder configs, IDeviceInfo device)
    : Controller<RequirementsView>(view, windows), ICloseBtnClick, IGotItBtnClick
{
    public override void Open(object? openData) => ConcreteView.Show(
        $"{Runtime.Texts.Get("POP_TEXT_OOPS")}\n"
        + Runtime.Texts.Format("REQUIREMENTS_MEMORY", configs.DeviceRequirementsConfig.RequiredRam, device.HasRAM));

    public void Close(ButtonId button)
    {
        Close();
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, button);
    }

    /// <summary>
    /// Both events declare an OnEvent without parameters, so only explicit implementations can tell
    /// the two buttons apart.
    /// </summary>
    void IEvent<ICloseBtnClick>.OnEvent() => Close(ButtonId.Close);

    void IEvent<IGotItBtnClick>.OnEvent() => Close(ButtonId.GotIt);
}
