/*
 * Gives the walking tests inherited from LevelWalkTests the bounds, goals and short ways of the
 * first level, and adds a test for jumps through broken windows. That test pairs links with panes
 * by name, puts the walker in front of a pane, plays a short key script and measures how far he
 * got. Open makes a new level for a test, which disposes of it at its end.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Player.Movement;
using Gloamvale.Game.World.Glass;

namespace Gloamvale.Tests.Game.Levels;

public sealed class Level1WalkTests : LevelWalkTests
{
    /// <summary>The hills around the map begin a little beyond this.</summary>
    protected override Bounds World { get; } = new(new Vector3(-58, -12, -56), new Vector3(58, 30, 66));

    protected override string[] Goals => ["Pt_BasementDoor", "Pt_MarySecretBasement", "Pt_SpaceArcade"];

    protected override string[] Aloft => ["Pt_View_Menu"];

    /// <summary>
    /// The names serve only the fault messages. The points needn't be exact: the inherited test
    /// takes the nearest surveyed place to each, and the end must lie within 1.5 m of its place.
    /// </summary>
    protected override (string Name, Vector3 From, Vector3 To)[] ShortWays =>
    [
        ("through the gate to the hall", new(-6, 0, -20), new(0, 0, 3)),
        ("over cart and crates onto the west bank", new(-23, 0, 18), new(-18.75f, 2, 15)),
        ("out of the pool", new(-14, -1, 9), new(-14, 0, 15.5f)),
        ("up the props to the balcony", new(-12, 0, -1), new(-11.5f, 3.5f, 8)),
        ("down the street shaft", new(-12, 0, -23), new(-15, -7, -18)),
        ("from the ducks through the drain", new(-13, -7, -13), new(-7, -3.5f, 2)),
        ("down the drive into the garage", new(15.5f, 0, -18), new(11.5f, -3.5f, 4)),
        ("from the pit gallery up into the garage", new(15, -7, -8), new(11.5f, -3.5f, 4)),
        ("over Agatha's bridge to the gallery", new(0, 3.5f, 32), new(0, 3.5f, 12)),
        ("up the scaffold to the roof walk", new(12, 0, -1), new(8, 7, 1)),
        ("through the living room's window", new(-11, 0, 7.5f), new(-9, 0, 7.5f)),
        ("from the sluice hall through the culvert", new(-24, -7, 36), new(-9, 0, 28)),
        ("from Mary's basement into her garden", new(-40, -4, 37), new(-45, 0, 31)),
    ];

    [Fact]
    public void WhoPressesRandomKeysForThreeMinutesStaysInTheWorldAndGetsBackToTheStreet() =>
        AssertThatStrayersStayInTheWorldAndGetHome(walkers: 20);

    [Fact]
    public void OneJumpAtABrokenWindowLeadsThroughItAlsoALittleAskewOrFromBesideIt()
    {
        using var level = Open();
        var scene = level.Game.Runtime.Scenes.Active;
        // A link called Link_Window2, say, becomes Zone_Pane2, so only panes with a link of the
        // same ending are tried.
        var waysIn = scene.GetAll<OffMeshController>()
            .Select(static link => link.Object.Name.Replace("Link_Window", "Zone_Pane", StringComparison.Ordinal));
        foreach (var pane in scene.GetAll<BrokenGlass>().FindAll(pane => waysIn.Contains(pane.Object.Name)))
        {
            // Two tries go along the pane's Forward and two against it. The shift is measured
            // along the pane's own Right in both directions, and the last try turns him by 15
            // degrees instead.
            foreach (var (way, aside, turn) in (ReadOnlySpan<(Vector3, float, float)>)[
                (pane.Object.Forward, 0, 0), (pane.Object.Forward, -0.3f, 0),
                (-pane.Object.Forward, 0.3f, 0), (-pane.Object.Forward, 0, 15)])
            {
                // With a Scale.Y of 1 this point lies 1.5 m below the pane's centre. The start is
                // 0.9 m before it.
                var sill = pane.Object.Position - Vector3.UnitY * (pane.Object.Scale.Y + 0.5f);
                var start = sill - way * 0.9f + pane.Object.Right * aside;
                // The ray begins 1 m above the start and is 1.5 m long, so ground up to 0.5 m
                // below the start still counts.
                if (!level.Game.Runtime.Physics.Raycast(new Ray(start + Vector3.UnitY, -Vector3.UnitY),
                    1.5f, PlayerMovementSettings.Ground, out _))
                    continue; // There is no floor to jump from.

                // Atan2 with X first gives 0 degrees along +Z and 90 along +X.
                level.Walker.Place(start, MathF.Atan2(way.X, way.Z) * 180 / MathF.PI + turn);
                level.Game.Play("wait 1.2\npress Space 0.1\nhold W\nwait 1\nrelease W");
                var end = level.Walker.Position;
                // Measured along the way from the sill, he starts at -0.9 m, so he must gain more
                // than 1.4 m to pass.
                Assert.True(Vector3.Dot(end - sill, way) > 0.5f,
                    $"{pane.Object.Name}, {aside} aside and turned by {turn}: he got from {start} to {end}.");
            }
        }
    }

    private protected override WalkedLevel Open() => new();
}
