using Gloamvale.Engine.Drawing.Rooms;

namespace Gloamvale.Tests.Engine.Drawing;

public sealed class OccluderTests
{
    [Theory]
    [InlineData(0, 1, 20, -20, true)]
    [InlineData(0, 9, 20, -20, false)] // The camera looks over the roof.
    [InlineData(11, 1, 20, -20, false)] // One edge shows past the corner.
    [InlineData(0, 1, -10, -20, false)]
    [InlineData(0, 1, 0, -20, false)] // The camera stands in the house, whose windows decide what is seen.
    [InlineData(0, 1, 20, -8, false)]
    public void AHouseHidesOnlyWhatStandsWhollyBehindIt(float x, float y, float z, float eyeZ, bool isHidden)
    {
        var house = new Occluder(new Bounds(new Vector3(-4, -1, -4), new Vector3(4, 4, 4)), From: 10);

        var eye = new Vector3(0, 1.5f, eyeZ);

        Assert.Equal(isHidden, house.IsFarFrom(eye) && house.Hides(Bounds.Around(new Vector3(x, y, z), new Vector3(2)), eye));
    }
}
