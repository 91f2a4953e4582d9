using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Scripting.Solving;

/// <summary>
/// What the test player does when he is caught. After a second chance the enemy is dazed for a moment, and the player runs on.
/// </summary>
internal static class SecondChances
{
    private const float LongestCatch = 60;

    extension(Runtime runtime)
    {
        public bool IsPlayerCaught => runtime.Find<IPlayerStateReader>()?.HasState(PlayerState.IsCaught) == true;

        /// <summary>Watches an ad for a second chance, where one is offered. Ends when the player is free, or the level is over.</summary>
        public IEnumerable GetFree(bool givesUp)
        {
            var (ads, end) = (runtime.Need<IAdvertisementHandler>(), runtime.Clock.RealTime + LongestCatch);
            while (runtime.IsPlayerCaught)
            {
                if (runtime.Clock.RealTime > end)
                    throw new ScriptException("the player stays caught");

                var isOffered = !ads.IsShowRewarded && runtime.Need<IWindowHandler>().IsOpen(WindowType.PopupReborn);
                if (isOffered && runtime.Interface.ClickPoint(givesUp ? "GiveUp" : "RebornForAds") is { } button)
                {
                    runtime.Input.FeedPointer(button);
                    foreach (var frame in runtime.FramesOfPress(Key.MouseLeft))
                        yield return frame;
                }

                // The shop or the settings may hold the catch up.
                var windows = runtime.Need<IWindowHandler>();
                var isHeldUp = runtime.Clock.TimeScale == 0 && windows.HasModalWindows() && !ads.IsShowRewarded
                    && windows.GetTopWindow()?.Type is not (WindowType.PopupReborn or WindowType.PopupRebornV2);
                foreach (var frame in isHeldUp ? new Solver(runtime).Dismiss() : runtime.FramesFor(0.2f))
                    yield return frame;
            }
        }
    }
}
