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
    [InlineData(DifficultyMode.Normal, 6, true, true)]
    [InlineData(DifficultyMode.Ghost, 6, true, false)]
    [InlineData(DifficultyMode.Normal, 14, false, false)]
    public void WhoeverIsNearIsOnTheMapThoughHeHasNoticedNothing(DifficultyMode mode, float behindHim, bool isMarked, bool isDanger)
    {
        using var arena = new Arena(mode);
        arena.Place(0, -behindHim);
        var marks = new EnemyMarks(arena.Walker.Player, arena.Game.Get<NpcLevelSpawner>(), scorpions: null);

        marks.Update();

        Assert.Equal((isMarked ? 1 : 0, isDanger, false), (marks.All.Length, marks.Nearness.A > 0, marks.IsHunted));
    }

    [Fact]
    public void WhoeverHuntsThePlayerIsOnTheMapFromAnywhere()
    {
        using var arena = new Arena();
        arena.Place(-20, -20);
        arena.Neighbor.Chase();
        var marks = new EnemyMarks(arena.Walker.Player, arena.Game.Get<NpcLevelSpawner>(), scorpions: null);

        marks.Update();

        Assert.Equal((TellTale.Hunts, true), (marks.All[0].Color, marks.IsHunted));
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
