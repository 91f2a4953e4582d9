using Gloamvale.Game.Battle.Rules;
using static Gloamvale.Game.Battle.Rules.CatapultRules;

namespace Gloamvale.Tests.Game.Battle;

public sealed class CatapultRulesTests
{
    [Fact]
    public void ARiderIsRefusedForTheFirstReasonThatApplies()
    {
        Assert.Equal(MountReject.AlreadyRiding, CanMount(PlayerNetState.Frozen, 9, false, alreadyRides: true, isOwnTeams: false));
        Assert.Equal(MountReject.WrongTeam, CanMount(PlayerNetState.Frozen, 9, false, false, isOwnTeams: false));
        Assert.Equal(MountReject.NotNormal, CanMount(PlayerNetState.Frozen, 9, false, false, true));
        Assert.Equal(MountReject.TooFar, CanMount(PlayerNetState.Normal, 4.01f, false, false, true));
        Assert.Equal(MountReject.Taken, CanMount(PlayerNetState.Normal, 4, isSeatFree: false, false, true));
        Assert.Equal(MountReject.None, CanMount(PlayerNetState.Normal, 4, isSeatFree: true, false, true));

        Assert.Equal(CatapultFireReject.NotNormal, CanFire(true, PlayerNetState.Frozen, false, 0, 9, isShieldActive: true));
        Assert.Equal(CatapultFireReject.Match, CanFire(true, PlayerNetState.Normal, matchAllows: false, 0, 9, true));
        Assert.Equal(CatapultFireReject.Shield, CanFire(true, PlayerNetState.Normal, true, 0, 9, true));
        Assert.Equal(CatapultFireReject.Reloading, CanFire(true, PlayerNetState.Normal, true, 0, 9, false));
        Assert.Equal(CatapultFireReject.None, CanFire(true, PlayerNetState.Normal, true, 9, 9, false));
    }

    [Theory]
    [InlineData(350, 10, 370)]
    [InlineData(0, 200, -75)]
    [InlineData(0, 180, 75)]
    [InlineData(90, -300, 60)]
    public void ACatapultTurnsTheShortWayAndOnlySoFar(float facing, float wanted, float expected) =>
        Assert.Equal(expected, ClampYaw(facing, wanted, 75), 0.001f);

    [Fact]
    public void LooksTiltTheSlingWithinItsLimits()
    {
        Assert.Equal([-13, 10, -5], new[] { 20f, -30, 5 }.Select(pitch => TiltForPitch(pitch, up: 10, down: 13)));
        Assert.Equal([13, -10, 5], new[] { 20f, -30, 5 }.Select(pitch => ClampRiderPitch(pitch, up: 10, down: 13)));
    }

    [Fact]
    public void TheRiderLooksBackwardsAndALittleDownFromAboveTheSling()
    {
        RiderCamera(new Vector3(5, 0, 0), Rotations.FromAngles(0, 90), tilt: 0, out var position, out var rotation);

        AssertNear(new Vector3(6.2f, 3.5f, -0.1f), position);
        AssertNear(new Vector3(10, 270, 0), Rotations.ToAngles(rotation));
    }

    [Fact]
    public void AShieldRisesInHalfASecondAndProtectsUntilItIsDown()
    {
        Assert.Equal(1, ShieldLift(0.9f, up: true, 0.1f));
        Assert.Equal(0.3f, ShieldLift(0.5f, up: false, 0.1f), 0.0001f);
        Assert.Equal((45, 90), (ShieldAngle(0.5f), ShieldAngle(2)));
        Assert.True(ShieldActive(false, 0.1f) && !ShieldActive(false, 0));
    }

    [Fact]
    public void AShotFliesInAnArcToAPointWithinReach()
    {
        var (from, far) = (new Vector3(0, 1, 0), new Vector3(10, 3, 0));
        AssertNear(new Vector3(5, 6, 0), ShotPositionAt(from, far, 0.5f));
        AssertNear(far, ShotPositionAt(from, far, 3));

        AssertNear(new Vector3(6, 3, 0), BallisticRules.ClampRange(from, new Vector3(2, 3, 0), MinRange, 35));
        AssertNear(new Vector3(0, 3, -35), BallisticRules.ClampRange(from, new Vector3(0, 3, -80), MinRange, 35));
        Assert.Equal(far, BallisticRules.ClampRange(from, far, MinRange, 35));
        Assert.Equal(Vector3.UnitY * 9, BallisticRules.ClampRange(from, Vector3.UnitY * 9, MinRange, 35));
    }

    private static void AssertNear(Vector3 expected, Vector3 actual) => Assert.InRange(Vector3.Distance(expected, actual), 0, 0.001f);
}
