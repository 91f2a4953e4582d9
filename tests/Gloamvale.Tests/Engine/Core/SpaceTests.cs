/*
 * Checks the engine's angles, rotations and parented poses against vectors worked out by hand. +Z
 * is forward, angles are in degrees, and an angle vector holds pitch, yaw and roll in that order.
 * AssertNear does the comparing for nearly all of it, because rotations leave small rounding
 * errors.
 */
namespace Gloamvale.Tests.Engine.Core;

public sealed class SpaceTests
{
    [Theory]
    [InlineData(0, 90, 1, 0, 0)]
    [InlineData(90, 0, 0, -1, 0)]
    [InlineData(45, 90, 0.7071f, -0.7071f, 0)]
    public void YawTurnsRightAndPitchLooksDown(float pitch, float yaw, float x, float y, float z)
    {
        var forward = new Vector3(x, y, z);
        // The roll of 30 must not move the result, since it only spins the object about its own
        // forward axis.
        AssertNear(forward, Vector3.Transform(Vector3.UnitZ, Rotations.FromAngles(pitch, yaw, 30)));
        AssertNear(new Vector3(pitch, yaw, 0), Rotations.ToAngles(Rotations.Looking(forward)));
    }

    [Theory]
    [InlineData(-10, -90, 20, 350, 270, 20)]
    [InlineData(0, 360, 0, 0, 0, 0)]
    [InlineData(90, 40, 0, 90, 40, 0)]
    public void AnglesAreReadBackWithinOneTurn(float pitch, float yaw, float roll, float readPitch, float readYaw, float readRoll) =>
        AssertNear(new Vector3(readPitch, readYaw, readRoll), Rotations.ToAngles(Rotations.FromAngles(pitch, yaw, roll)));

    [Fact]
    public void AChildOfAParentWithoutSizeKeepsItsOwnSizeWhenTheParentGrows()
    {
        using var test = new TestRuntime();
        var (tray, apple) = (test.Runtime.CreateObject("Tray"), test.Runtime.CreateObject("Apple"));
        (tray.LocalScale, apple.LocalScale) = (new Vector3(0, 0, 2), new Vector3(3));

        // The new parent is 0 wide, so the child's scale can't be divided by it. X and Y keep 3,
        // while Z becomes 3 / 2 = 1.5 and gives 3 again under the parent's 2.
        apple.SetParent(tray);
        tray.LocalScale = new Vector3(1, 1, 2);

        Assert.Equal(new Vector3(3), apple.Scale);
    }

    [Fact]
    public void AChildFollowsItsParentAndCanKeepItsWorldPoseUnderAnother()
    {
        using var test = new TestRuntime();
        var parent = test.Runtime.CreateObject("Parent", new Vector3(10, 0, 0));
        var child = parent.AddChild("Between").AddChild("Child", Vector3.UnitZ);
        var version = child.PoseVersion;

        parent.LocalAngles = new Vector3(0, 90, 0);
        parent.LocalScale = new Vector3(2);
        Assert.NotEqual(version, child.PoseVersion);
        // The child's (0, 0, 1) doubles to (0, 0, 2), the yaw of 90 turns it to (2, 0, 0), and the
        // parent adds 10. The change has to pass through "Between", which was not touched itself.
        AssertNear(new Vector3(12, 0, 0), child.Position);

        child.SetParent(null);
        AssertNear(new Vector3(12, 0, 0), child.LocalPosition);
        AssertNear(Vector3.UnitX, child.Forward);
        AssertNear(new Vector3(2), child.LocalScale);
    }

    internal static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"Expected {expected}, but it is {actual}.");
}
