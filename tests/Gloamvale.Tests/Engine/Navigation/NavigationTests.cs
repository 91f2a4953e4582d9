using Gloamvale.Engine.Navigation;

namespace Gloamvale.Tests.Engine.Navigation;

public sealed class NavigationTests
{
    private static readonly NavBox Ground = Block(new(-10, -1, -10), new(10, 0, 10));

    // A wall along z = 0 with a door at x = 5.
    private static readonly NavBox[] Wall =
        [Block(new(-10, 0, -0.1f), new(4.375f, 3, 0.1f)), Block(new(5.625f, 0, -0.1f), new(10, 3, 0.1f))];

    [Fact]
    public void AnAgentWalksThroughTheDoorWithoutTouchingTheWallAndAllocatesNothing()
    {
        using var test = new TestRuntime();
        var agent = AgentOn(test, new Vector3(-5, 0, -5), [Ground, .. Wall]);
        Assert.True(agent.GoTo(new Vector3(-5, 0, 5)));
        Assert.InRange(agent.RemainingDistance, 22, 23.5f);
        test.Step(5);

        var before = GC.GetAllocatedBytesForCurrentThread();
        var nearest = float.MaxValue;
        for (var frame = 0; frame < 500 && !agent.HasArrived; frame++)
        {
            test.Step();
            agent.GoTo(new Vector3(-5, 0, 5));
            foreach (var wall in Wall)
                nearest = Math.Min(nearest, Vector3.Distance(wall.Box.Bounds.ClosestPoint(agent.Object.Position), agent.Object.Position));
        }

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.True(Vector3.Distance(agent.Object.Position, new Vector3(-5, 0, 5)) < 0.05f);
        Assert.True(nearest > 0.2f);
    }

    [Fact]
    public void AClosedDoorMakesThePathPartialAndOpeningItLetsTheAgentGoOn()
    {
        using var test = new TestRuntime();
        var agent = AgentOn(test, new Vector3(0, 0, -5), [Ground, .. Wall]);
        var door = test.Runtime.CreateObject("Door", new Vector3(5, 1, 0)).Add(new NavObstacle { Size = new Vector3(1.25f, 2, 0.1f) });

        agent.GoTo(new Vector3(0, 0, 5));
        test.Run(5);
        Assert.Equal((PathStatus.Partial, true), (agent.Path.Status, agent.HasArrived));
        Assert.InRange(agent.Object.Position.Z, -0.7f, -0.4f);

        door.Enabled = false;
        test.Run(6);

        Assert.Equal(5, agent.Object.Position.Z, 0.05);
    }

    [Fact]
    public void ADoorThatWasClosedBeforeTheMeshCameBlocksItAndALinkCanBeAvoidedByAnAreaOfItsOwn()
    {
        using var test = new TestRuntime();
        test.Runtime.CreateObject("Door", new Vector3(5, 1, 0)).Add(new NavObstacle { Size = new Vector3(1.25f, 2, 0.1f) });
        var end = test.Runtime.CreateObject("End", Vector3.UnitZ);
        test.Runtime.CreateObject("Window", -Vector3.UnitZ).Add(new NavLink(end) { Area = "Jump" });
        var agent = AgentOn(test, new Vector3(0, 0, -5), [Ground, .. Wall]);

        agent.Areas = ~test.Runtime.Navigation.Mesh!.MaskOf("Jump");
        agent.GoTo(new Vector3(0, 0, 5));

        Assert.Equal(PathStatus.Partial, agent.Path.Status);
    }

    [Theory]
    [InlineData(26.6f, PathStatus.Complete)]
    [InlineData(40, PathStatus.Partial)]
    public void ARampLeadsToTheFloorAboveUnlessItIsTooSteep(float degrees, PathStatus status)
    {
        using var test = new TestRuntime();
        var tilt = Rotations.FromAngles(-degrees, 0);
        var length = 3 / MathF.Sin(float.DegreesToRadians(degrees));
        var center = new Vector3(0, 3, 2) + Vector3.Transform(new Vector3(0, -0.1f, -length / 2), tilt);
        var ramp = new OrientedBox(center, new Vector3(1.5f, 0.2f, length), tilt);
        var agent = AgentOn(test, new Vector3(3, 0, 5), Ground, new(ramp), Block(new(-5, 2.7f, 2), new(5, 3, 8)));

        agent.GoTo(new Vector3(3, 3, 5));
        Assert.Equal(status, agent.Path.Status);
        test.Run(10);

        Assert.Equal(status == PathStatus.Complete ? 3 : 0, agent.Object.Position.Y, 0.01);
    }

    [Fact]
    public void AnAgentWaitsAtALinkUntilCodeHasCrossedItAndALinkCanBeSwitchedOff()
    {
        using var test = new TestRuntime();
        var agent = AgentOn(test, new Vector3(-5, 0, -5), [Ground, .. Wall]);
        var end = test.Runtime.CreateObject("End", new Vector3(-5, 0, 1));
        var link = test.Runtime.CreateObject("Window", new Vector3(-5, 0, -1)).Add(new NavLink(end));

        agent.GoTo(new Vector3(-5, 0, 5));
        test.Run(5);
        Assert.Equal((link, false), (agent.Crossing?.Link, agent.HasArrived));
        Assert.Equal(-1, agent.Object.Position.Z, 0.05);
        agent.CompleteLink();
        test.Run(2);
        Assert.Equal(5, agent.Object.Position.Z, 0.05);

        var path = new NavPath();
        test.Runtime.Navigation.FindPath(agent.Object.Position, new Vector3(-5, 0, -5), path);
        Assert.True(path.Length > 20, "The link has one way only.");
        link.Enabled = false;
        test.Runtime.Navigation.FindPath(new Vector3(-5, 0, -5), agent.Object.Position, path);
        Assert.True(path.Length > 20);
    }

    [Fact]
    public void AreasAreNamedAndCanBeAvoidedAndTheNearestPointKeepsToItsDistance()
    {
        using var test = new TestRuntime();
        var agent = AgentOn(test, new Vector3(0, 0, -5), Ground, Block(new(-4, -1, -2), new(4, 0, 2)) with { Area = "Swim" });
        var navigation = test.Runtime.Navigation;
        Assert.Equal("Swim", navigation.Nearest(new Vector3(0, 1, 0), 1.5f)?.Area);
        Assert.Null(navigation.Nearest(new Vector3(0, 2, 0), 1.5f));
        Assert.False(agent.GoTo(new Vector3(50, 0, 0)));

        agent.Areas = ~navigation.Mesh!.MaskOf("Swim");
        agent.GoTo(new Vector3(0, 0, 5));

        Assert.InRange(agent.RemainingDistance, 13.5f, 15);
    }

    [Fact]
    public void OfTwoAgentsThatMeetTheLessImportantOneGivesWay()
    {
        using var test = new TestRuntime();
        var king = AgentOn(test, new Vector3(0, 0, -5), Ground);
        var page = test.Runtime.CreateObject("Page", new Vector3(0, 0, 5)).Add(new NavAgent { Priority = 90 });
        king.GoTo(page.Object.Position);
        page.GoTo(king.Object.Position);

        for (var frame = 0; frame < 250; frame++)
        {
            test.Step();
            Assert.Equal(0, king.Object.Position.X, 0.01);
            Assert.True(Vector3.Distance(king.Object.Position, page.Object.Position) > 0.7f);
        }

        Assert.True(king.HasArrived && page.HasArrived);
    }

    [Fact]
    public void AfterManyDoorsHaveMovedEveryPathEndsWhereAFloodOverTheCellsComesNearestAndCanBeWalked()
    {
        using var test = new TestRuntime();
        var (navigation, random, path) = (test.Runtime.Navigation, new Random(1), new NavPath());
        var mesh = navigation.Mesh = NavMesh.Bake([Ground, Block(new(-4, -1, -10), new(-2, 0, 6)) with { Area = "Swim" }]);
        var doors = Enumerable.Range(0, 24).Select(i => test.Runtime.CreateObject("Door", Anywhere())
            .Add(new NavObstacle { Size = i % 2 == 0 ? new Vector3(9, 2, 0.1f) : new Vector3(0.1f, 2, 9) })).ToList();
        HashSet<PathStatus> seen = [];
        for (var round = 0; round < 200; round++)
        {
            doors[random.Next(doors.Count)].Enabled ^= true;
            var areas = round % 2 == 0 ? AreaMask.All : ~mesh.MaskOf("Swim");
            var (start, goal) = (mesh.Nearest(Anywhere(), 5, areas)!.Value, mesh.Nearest(Anywhere(), 5, areas)!.Value);
            var reached = Flood(start.Cell, areas);

            seen.Add(navigation.FindPath(start.Position, goal.Position, path, areas));

            Assert.Equal(reached.Contains(goal.Cell) ? PathStatus.Complete : PathStatus.Partial, path.Status);
            var least = reached.Min(cell => Vector3.Distance(mesh.Cells[cell].Center, goal.Position));
            Assert.Equal(least, Vector3.Distance(path.Corners[^1].Position, goal.Position), 0.2);
            foreach (var (from, to) in path.Corners.Zip(path.Corners.Skip(1)))
                Assert.Equal(to.Point.Cell, mesh.Walk(from.Point, to.Position, areas, slides: false));
        }

        Assert.Equal(2, seen.Count);

        Vector3 Anywhere() => new(random.Between(-9, 9), 0, random.Between(-9, 9));

        HashSet<int> Flood(int start, AreaMask areas)
        {
            var (reached, open) = (new HashSet<int> { start }, new Stack<int>([start]));
            while (open.TryPop(out var cell))
            {
                foreach (var next in mesh.Cells[cell].Next)
                {
                    if (mesh.IsOpen(next, areas) && reached.Add(next))
                        open.Push(next);
                }
            }

            return reached;
        }
    }

    [Fact]
    public void WhenADoorClosesTheAgentsLookAgainOneInEachFrameAndNoneSlipsThroughMeanwhile()
    {
        using var test = new TestRuntime();
        test.Runtime.Navigation.Mesh = NavMesh.Bake([Ground, .. Wall]);
        var agents = Enumerable.Range(0, 4).Select(_ => test.Runtime.CreateObject("Agent", new Vector3(5, 0, -1))
            .Add(new NavAgent { Speed = 10, Acceleration = 1000, Radius = 0 })).ToList();
        agents.ForEach(agent => agent.GoTo(new Vector3(5, 0, 1)));

        test.Runtime.CreateObject("Door", new Vector3(5, 1, 0)).Add(new NavObstacle { Size = new Vector3(1.25f, 2, 0.1f) });

        for (var frame = 1; frame <= agents.Count; frame++)
        {
            test.Runtime.Step(0.3f);
            Assert.Equal(frame, agents.Count(agent => agent.Path.Status == PathStatus.Partial));
            Assert.All(agents, agent => Assert.True(agent.Object.Position.Z < 0));
        }
    }

    [Fact]
    public void ASolidBlocksTheFloorWhereItComesToRestAndWhileItIsSolid()
    {
        using var test = new TestRuntime();
        var agent = AgentOn(test, new Vector3(5, 0, -3), [Ground, .. Wall]);
        var shelf = test.Runtime.CreateObject("Shelf", new Vector3(5, 1, -0.4f)).Add(new BoxCollider { Size = new Vector3(2, 2, 0.4f) });
        shelf.Object.Add(new SolidObstacle(shelf));
        agent.Speed = 0;

        Assert.False(IsDoorFreeAfter(() => { }));
        Assert.True(IsDoorFreeAfter(() => shelf.Object.Position -= Vector3.UnitX * 3));
        Assert.False(IsDoorFreeAfter(() => shelf.Object.Position += Vector3.UnitX * 3));
        Assert.True(IsDoorFreeAfter(() => shelf.Enabled = false));
        Assert.False(IsDoorFreeAfter(() => shelf.Enabled = true));
        Assert.True(IsDoorFreeAfter(shelf.Object.Destroy));

        bool IsDoorFreeAfter(Action change)
        {
            change();
            test.Run(1);
            return agent.GoTo(new Vector3(5, 0, 3)) && agent.Path.Status == PathStatus.Complete;
        }
    }

    [Fact]
    public void AnAgentOnWhomAnObstacleComesDownStaysOnHisSideOfTheWall()
    {
        using var test = new TestRuntime();
        var agent = AgentOn(test, new Vector3(0, 0, -0.55f), [Ground, .. Wall]);

        test.Runtime.CreateObject("Crate", new Vector3(0, 1, -1)).Add(new NavObstacle { Size = new Vector3(2, 2, 1.8f) });
        test.Step(2);

        Assert.InRange(agent.Object.Position.Z, -2.6f, -0.4f);
        Assert.NotNull(test.Runtime.Navigation.Nearest(agent.Object.Position, 0.01f));
    }

    [Theory]
    [InlineData(60, 1, 5)]
    [InlineData(5, 1, 5)]
    [InlineData(10, 2, 10)]
    [InlineData(1, 1, 5f / 3)]
    public void AnAgentAndABodyGoEquallyFarAtEveryFrameRate(int framesASecond, float timeScale, float metres)
    {
        using var test = new TestRuntime();
        var agent = AgentOn(test, new Vector3(0, 0, -8), Ground);
        (agent.Speed, agent.Acceleration, test.Runtime.Clock.TimeScale) = (1, 1000, timeScale);
        agent.GoTo(new Vector3(0, 0, 8));
        var ball = test.Runtime.CreateObject("Ball", new Vector3(3, 0, -8));
        ball.Add(new SphereCollider());
        ball.Add(new Body()).Velocity = Vector3.UnitZ;

        for (var frame = 0; frame < 5 * framesASecond; frame++)
            test.Runtime.Step(1f / framesASecond);

        Assert.Equal(metres - 8, agent.Object.Position.Z, 0.05);
        Assert.Equal(metres - 8, ball.Position.Z, 0.05);
    }

    private static NavBox Block(Vector3 min, Vector3 max) => new(new OrientedBox((min + max) / 2, max - min));

    private static NavAgent AgentOn(TestRuntime test, Vector3 position, params NavBox[] boxes)
    {
        test.Runtime.Navigation.Mesh = NavMesh.Bake(boxes);
        return test.Runtime.CreateObject("Agent", position).Add<NavAgent>();
    }
}
