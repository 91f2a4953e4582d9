using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Level.Hud.Minimap;
using Gloamvale.Tests.Game.Ai;

namespace Gloamvale.Tests.Game.Ui;

public sealed class EnemyMarksTests
{
    [Theory]
    [InlineData(6, 1)]
    [InlineData(14, 0)]
    public void WhoeverIsNearIsOnTheMapThoughHeHasNoticedNothing(float behindHim, int marks)
    {
        using var arena = new Arena();
        arena.Place(0, -behindHim);
        var map = new EnemyMarks(arena.Walker.Player, arena.Game.Get<NpcLevelSpawner>(), scorpions: null);

        map.Update();

        Assert.Equal(marks, map.All.Length);
    }

    [Fact]
    public void WhoeverHuntsThePlayerIsOnTheMapFromAnywhere()
    {
        using var arena = new Arena();
        arena.Place(-20, -20);
        arena.Neighbor.Chase();
        var marks = new EnemyMarks(arena.Walker.Player, arena.Game.Get<NpcLevelSpawner>(), scorpions: null);

        marks.Update();

        Assert.Equal(TellTale.Hunts, marks.All[0].Color);
    }

    [Fact]
    public void NobodyLooksCalmWhileHeJumpsThroughAWindowAfterThePlayer()
    {
        using var arena = new Arena();
        arena.Place(0, -6);
        var marks = new EnemyMarks(arena.Walker.Player, arena.Game.Get<NpcLevelSpawner>(), scorpions: null);

        Assert.Equal(TellTale.Wonders, ColorInAJump(him => him.Search(Vector3.Zero)));
        Assert.Equal(TellTale.Hunts, ColorInAJump(him => him.Chase()));

        Color ColorInAJump(Action<Neighbor> before)
        {
            arena.Neighbor.Idle();
            before(arena.Neighbor);
            arena.Neighbor.SetState<NeighborJumpState>(EnemyState.Jumping);
            marks.Update();
            return marks.All[0].Color;
        }
    }
}
