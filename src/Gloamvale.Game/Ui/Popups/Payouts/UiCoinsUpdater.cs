/*
 * Runs one coin animation at a time for whichever counter asked last. Start calls off the previous
 * run, then Fly spawns the coins and sends them off one by one. The first landing starts CountUp,
 * so the number climbs while later coins are still in the air. Both tasks share a token that the
 * next Start or the end of the scene cancels. The flight only displays a gain: the balance itself
 * is read from the holder and never changed here.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Ui.Popups.Payouts;

/// <summary>Golden apples spring up, fly to their counter one after another, and the counter counts up.</summary>
public sealed class UiCoinsUpdater(ViewPool pool, IApplesHolder apples, IAudioSystem audio, Scene scene)
{
    private const int AmountCoins = 15;
    private const int RadiusSpawn = 100;
    private const float StartDelay = 0.1f;
    /// <summary>
    /// The last of 15 coins leaves about 0.7 seconds after the first, which is also how long the
    /// counting takes.
    /// </summary>
    private const float DelayBetweenCoins = 0.05f;
    private const float DurationUpdateBalance = 0.7f;

    private readonly Runtime _runtime = scene.Runtime;
    /// <summary>
    /// Coins out of the pool, kept so that the next Start can put back those still in use.
    /// </summary>
    private readonly List<Coin2dProjectile> _coins = [];
    private CancellationTokenSource? _animation;
    /// <summary>
    /// The latest Start, kept after its animation ends; HasFlownElsewhere and the next Start
    /// compare against it.
    /// </summary>
    private (double Time, Element? Target, Action<int>? Show) _last;

    /// <summary>Whether apples have flown to another counter than this one since then.</summary>
    public bool HasFlownElsewhere(double since, Element target) => _last.Time >= since && _last.Target is { } last && last != target;

    /// <param name="startPosition">A pixel of the screen; none means its middle.</param>
    /// <param name="root">Holds the coins; without one, the target's parent does.</param>
    public void Start(
        int startBalance, int finishBalance, Action<int>? updateBalance, Element target,
        Vector2 startPosition = default, Element? root = null)
    {
        // A counter whose apples are called off in the air must not stay behind.
        if (_last.Target != target && _last.Target.OrNull() is not null)
            _last.Show?.Invoke(apples.GetGoldenApplesCount());
        // Replaced only after the check above, which needs the previous counter.
        _last = (_runtime.Clock.RealTime, target, updateBalance);
        // Cancelled before the coins are pushed, so that the old run's delays and counting end
        // with it.
        _animation?.Cancel();
        _animation?.Dispose();
        _animation = CancellationTokenSource.CreateLinkedTokenSource(scene.Token);
        // Goes over a copy, because a pushed coin removes itself from _coins.
        foreach (var coin in _coins.ToList())
            coin.Push();

        var token = _animation.Token;
        // The pixel (0, 0) equals default, so it also means the middle.
        var start = startPosition == default ? _runtime.Interface.ScreenSize / 2 : startPosition;
        Fly(root ?? target.Parent!, start, target, OnFirstLanding, token).Forget(_runtime.Log);

        void OnFirstLanding() => CountUp(startBalance, finishBalance, updateBalance, token).Forget(_runtime.Log);
    }

    private async Task Fly(Element root, Vector2 start, Element target, Action onFirstLanding, CancellationToken token)
    {
        List<Coin2dProjectile> coins = [];
        // Waits for all coins before the sound and the first flight, so the pool can't disturb the
        // rhythm.
        for (var i = 0; i < AmountCoins; i++)
            coins.Add(await Spawn(root, root.FromScreen(start)));

        audio.PlaySound("event:/MainMenu/ShowCoins");
        await _runtime.Scheduler.Delay(StartDelay, TimeKind.Unscaled, token);
        // Only the first coin reports its landing, or the count would start 15 times.
        coins[0].FinishCallback = onFirstLanding;
        foreach (var coin in coins)
        {
            // Looked up anew for each coin, so later ones follow a counter that has moved
            // meanwhile.
            coin.Move(root.FromScreen(target.ScreenRect.Center));
            await _runtime.Scheduler.Delay(DelayBetweenCoins, TimeKind.Unscaled, token);
        }
    }

    private async Task<Coin2dProjectile> Spawn(Element root, Vector2 around)
    {
        var coin = (await pool.PopAsync<Coin2dProjectile>(nameof(Coin2dProjectile), root.Object))!;
        var random = _runtime.Random;
        coin.Position = around + new Vector2(random.Next(-RadiusSpawn, RadiusSpawn), random.Next(-RadiusSpawn, RadiusSpawn));
        coin.ShowWithAnimate();
        coin.Pushed += _ => _coins.Remove(coin);
        _coins.Add(coin);
        return coin;
    }

    private async Task CountUp(int from, int to, Action<int>? show, CancellationToken token)
    {
        audio.PlaySound("event:/UI/AddCoins");
        // Unscaled time lets the count run on while the game is paused.
        for (var elapsed = 0f; elapsed <= DurationUpdateBalance; elapsed += _runtime.Clock.UnscaledDelta)
        {
            // From 100 to 150, at 0.35 of 0.7 seconds, half of 50 is added: 125. The cast drops
            // fractions.
            show?.Invoke(from + (int)((to - from) * (double)elapsed / DurationUpdateBalance));
            await _runtime.Scheduler.NextFrame(token);
        }
        // The loop can stop short of the end value, and the balance may have changed meanwhile, so
        // the last number comes from the holder.
        show?.Invoke(apples.GetGoldenApplesCount());
    }
}
