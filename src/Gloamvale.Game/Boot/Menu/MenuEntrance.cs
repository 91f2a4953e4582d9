using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Audio;

namespace Gloamvale.Game.Boot.Menu;

/// <summary>How often the main menu has been uncovered in this run.</summary>
public sealed class MainMenuEntries
{
    public int Count { get; set; }
}

/// <summary>What meets the player when the menu is uncovered: its music, and whichever ad is due.</summary>
public sealed class MenuEntrance(Scene scene, IAudioSystem audio, IAdvertisementHandler ads, MainMenuEntries entries)
{
    public const string Theme = "event:/Themes/MainMenu/MenuTheme";

    public async Task Greet()
    {
        await scene.Runtime.Scheduler.Until(() => audio.IsInit, scene.Token);
        audio.PlayMusic(Theme);

        var entry = ++entries.Count;
        if (!ads.ShowAppOpenAd || entry > ads.AppOpenShowEntranceNumber)
            await ads.ShowInterstitialAsync(AdPlacement.main_menu, scene.Token);
        else if (entry == ads.AppOpenShowEntranceNumber)
            await ads.TryShowAppOpenAd(instant: false, scene.Token);
    }
}
