using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Tests.Game.Battle;

public sealed class CombatRulesTests
{
    [Fact]
    public void AHitLastsItsTimeAndThenProtectsForAMoment()
    {
        var state = new FreezeStateMachine(invulnerableSeconds: 1);

        Assert.False(state.TryHit(10, 4, HitEffect.Slow));
        Assert.True(state.TryHit(10, 4, HitEffect.Freeze));
        Assert.False(state.TryHit(11, 9, HitEffect.Out) || state.Tick(13.9));

        // A late frame doesn't lengthen the protection.
        Assert.True(state.Tick(14.7));
        Assert.Equal(PlayerNetState.Invulnerable, state.State);
        Assert.False(state.TryHit(14.8, 4, HitEffect.Shock));
        Assert.True(state.Tick(15));
        Assert.Equal(PlayerNetState.Normal, state.State);
    }

    [Fact]
    public void AnAppleIsStolenDroppedAndComesHome()
    {
        var apple = new AppleStateMachine(PvPBase.A, returnSeconds: 15);
        Assert.False(apple.TryPickUp(1, PvPBase.A, PlayerNetState.Normal, alreadyCarries: false));
        Assert.False(apple.TryPickUp(2, PvPBase.B, PlayerNetState.Invulnerable, alreadyCarries: false));
        Assert.False(apple.TryPickUp(2, PvPBase.B, PlayerNetState.Normal, alreadyCarries: true));
        Assert.True(apple.TryPickUp(2, PvPBase.B, PlayerNetState.Normal, alreadyCarries: false));
        Assert.False(apple.TryPickUp(3, PvPBase.B, PlayerNetState.Normal, alreadyCarries: false));

        Assert.True(CanCapture(2, PvPBase.B, AppleState.AtBase));
        Assert.False(CanCapture(3, PvPBase.B, AppleState.AtBase));
        Assert.False(CanCapture(2, PvPBase.A, AppleState.AtBase));
        Assert.False(CanCapture(2, PvPBase.B, AppleState.Dropped));

        Assert.True(apple.Drop(100));
        Assert.False(apple.TryReturnByOwner(PvPBase.A, PlayerNetState.Frozen) || apple.TryReturnByOwner(PvPBase.B, PlayerNetState.Normal));
        Assert.False(apple.Tick(114.9));
        Assert.True(apple.Tick(115));
        Assert.Equal((AppleState.AtBase, AppleStateMachine.NoCarrier), (apple.State, apple.CarrierClientId));

        bool CanCapture(ulong carrier, PvPBase zone, AppleState ownApple) =>
            AppleStateMachine.CanCapture(apple, carrier, zone, PvPBase.B, ownApple, ownAppleMustBeHome: true);
    }

    [Fact]
    public void AShotIsRefusedForTheFirstReasonThatApplies()
    {
        var fire = new FireRateValidator();

        Assert.Equal(FireReject.None, Fire(1));
        Assert.Equal(FireReject.TooSoon, Fire(1.4));
        Assert.Equal(FireReject.None, Fire(1.5));
        Assert.Equal(FireReject.NotNormal, Fire(9, ammunition: 0, state: PlayerNetState.Invulnerable, carries: true));
        Assert.Equal(FireReject.CarryingApple, Fire(9, ammunition: 0, carries: true));
        Assert.Equal(FireReject.Switching, Fire(9, ammunition: 0, readyAt: 10));
        Assert.Equal(FireReject.NoAmmo, Fire(1.6, ammunition: 0));

        FireReject Fire(
            double now, int ammunition = 1, PlayerNetState state = PlayerNetState.Normal, bool carries = false, double readyAt = 0) =>
            fire.TryFire(now, 0.5, ammunition, state, carries, carrierMayShoot: false, readyAt);
    }

    [Fact]
    public void WhoeverRunsTooFastIsSentBackButNotWhomTheHostMoved()
    {
        var check = new PvPSpeedCheck();
        Assert.True(Sample(0, 0));
        Assert.True(Sample(3, 0.25));
        Assert.False(Sample(30, 0.5));
        Assert.Equal(3, check.LastAccepted.X);

        // Standing still earns two seconds of running and no more.
        Assert.True(Sample(3, 60));
        Assert.False(Sample(30, 60));
        Assert.True(Sample(3, 120));
        Assert.True(Sample(24, 120));

        check.Pause(130);
        Assert.True(Sample(500, 130.9) && Sample(-500, 131));
        Assert.False(Sample(0, 131.5));

        bool Sample(float x, double now) => check.Sample(new Vector3(x, 0, 0), now, 7, out _, out _);
    }

    [Theory]
    [InlineData(0, 0, 3, true)]
    [InlineData(0, 0, 4.2, false)]
    [InlineData(2.8, 0, 2.8, true)] // Just inside half of 91 degrees.
    [InlineData(3, 0, 2, false)]
    [InlineData(0, 0, -0.3, true)] // So near that the facing doesn't matter.
    [InlineData(0, 2.5, 1, false)]
    public void ASwingMeetsWhatIsNearAndInFront(float x, float y, float z, bool isMet) =>
        Assert.Equal(isMet, MeleeRules.InReach(Vector3.Zero, new Vector3(0, -5, 1), new Vector3(x, y, z), range: 3.6f, angle: 91));

    [Fact]
    public void BubblesSlowAPlayerUntilTheyBurst()
    {
        var bubbles = new BubbleSet();
        for (var now = 0; now < 3; now++)
            bubbles.Add(now, 4);

        Assert.Equal(0.4f, SlowRules.SpeedMultiplier(bubbles.Count, 0.2f, 0.3f), 0.0001f);
        Assert.False(bubbles.Tick(3.9));
        Assert.True(bubbles.Tick(5));
        Assert.Equal((1, 0.3f, 1f), (bubbles.Count, SlowRules.SpeedMultiplier(9, 0.2f, 0.3f), SlowRules.SpeedMultiplier(3, 0.2f, 2)));
    }

    [Fact]
    public void WhoIsOutWatchesHisMatesInTurn()
    {
        ulong[] mates = [5, 7, 9];

        Assert.Equal<ulong?>([5, 5], [SpectatorRules.Next(mates, 9), SpectatorRules.Next(mates, 4)]);
        Assert.Equal<ulong?>([7, 5], [SpectatorRules.Target(mates, 7), SpectatorRules.Target(mates, null)]);
        Assert.Null(SpectatorRules.Next([], 5));
        Assert.Null(SpectatorRules.Target(null, 5));
    }

    [Fact]
    public void QuickChatReachesThoseItIsMeantForAndNotTooOften()
    {
        (ulong, PvPBase)[] players = [(1, PvPBase.A), (2, PvPBase.B), (3, PvPBase.A)];
        Assert.Equal([1, 3], QuickChatRules.Recipients(PvPBase.A, PvPQuickPhrase.Attack, players));
        Assert.Equal([1, 2, 3], QuickChatRules.Recipients(PvPBase.A, PvPQuickPhrase.Hi, players));
        Assert.Equal((4, 8), (QuickChatRules.PhrasesFor(1).Count, QuickChatRules.PhrasesFor(2).Count));

        var limiter = new QuickChatLimiter();
        Assert.Equal([true, false, true], new[] { 10, 11.5, 12 }.Select(now => limiter.TryAccept(1, now, 2)));
        Assert.True(limiter.TryAccept(2, 12, 2));
    }
}
