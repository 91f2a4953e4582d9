using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Boot.Loading;

/// <summary>Holds the game while an ad, or the progress in the cloud, is being fetched. The code that opens it also closes it.</summary>
public sealed class LoadingAds(LoadingAdsView view, IWindowHandler windows, IAudioSystem audio, TimeManager time)
    : Controller<LoadingAdsView>(view, windows)
{
    public override void Open(object? openData) => time.PauseGame(this);

    public override void OnClose()
    {
        audio.PlaySound(UiSounds.Button);
        time.ResumeGame(this);
    }
}

/// <summary>Not modal: held back until the HUD is open, it could open after its opener has closed it, and stay for ever.</summary>
[WindowTemplate(WindowType.LoadingAds)]
public sealed class LoadingAdsView : ViewUi<LoadingAds>
{
    protected override void Build(Element root) => root.AddTint().AddHudPlate().Padded(new Insets(64, 28)).AddTitle("LOADING_WAIT");
}
