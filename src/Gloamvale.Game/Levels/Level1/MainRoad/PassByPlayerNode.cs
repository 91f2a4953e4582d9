using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Player;

namespace Gloamvale.Game.Levels.Level1.MainRoad;

/// <summary>Whoever waits for the neighbour to pass need not know where: as long as it matters, his way leads through the player's view.</summary>
public sealed class PassByPlayerNode : AwaitedNode
{
    private const int Directions = 16;
    private const float Aside = 1.5f;
    private const float LongestWay = 16;
    private const float SettledWithin = 2;
    private const float SecondsForAPass = 14;

    [Inject] private readonly NpcLevelSpawner _enemies = null!;
    [Inject] private readonly PlayerControllerNew _player = null!;

    private readonly NavPath _path = new();

    public required Value<bool> Matters { get; init; }

    /// <summary>The player is where he can be passed, and stays there.</summary>
    public required Value<bool> IsWaiting { get; init; }

    private Camera Camera => _player.MainCamera;

    protected override async Task RunAsync(Flow flow)
    {
        SceneObject[] way = [Runtime.Scenes.Active.Add("Pt_PassFrom"), Runtime.Scenes.Active.Add("Pt_PassBy")];
        way[1].Add<SuppressIdle>();
        for (var attempt = 0; Matters.Read(); attempt++)
        {
            if (IsWaiting.Read() && _enemies.Neighbor is { State: EnemyState.Patrol or EnemyState.Idle or EnemyState.Interact } him)
                SendPast(him, way, attempt);

            var (place, since) = (_player.Object.Position, Runtime.Clock.Time);
            await Runtime.Scheduler.Until(
                () => !Matters.Read() || Runtime.Clock.Time > since + SecondsForAPass
                    || (Runtime.Clock.Time > since + 1 && Vector3.Distance(place, _player.Object.Position) > SettledWithin),
                Graph.Token);
        }

        Array.ForEach(way, static point => point.Destroy());
    }

    private void SendPast(Neighbor him, SceneObject[] way, int attempt)
    {
        // In the middle of the picture, if the player need not turn round for it. A place that he didn't get to isn't tried again at once.
        var eye = Camera.Object;
        Vector3[] before =
        [
            .. Around(him, 3.5f, 6).Where(spot => Camera.ShowsMan(spot, anywhere: true))
                .OrderBy(spot => Rotations.Between((spot - eye.Position).Flat(), eye.Forward.Flat())),
        ];
        if (before.Length == 0)
            return;

        var near = before[attempt % before.Length];

        var start = Around(him, 8, 12).Where(spot => LeadsPast(spot, near))
            .OrderBy(spot => Camera.ShowsMan(spot)).ThenBy(spot => Camera.ShowsMan(spot, anywhere: true)).Cast<Vector3?>().FirstOrDefault();
        if (start is not { } from)
            return;

        (way[0].Position, way[1].Position) = (from, near);
        him.SetPatrolPoints(way);
        if (!LeadsPast(him.Object.Position, near) && !Camera.ShowsMan(him.Object.Position) && !Camera.ShowsMan(from))
            him.Teleport(from, Rotations.Looking((near - from).Flat()));
        him.Patrol();
    }

    /// <summary>Places that he can walk to, at these distances from the player.</summary>
    private IEnumerable<Vector3> Around(Neighbor him, params float[] distances)
    {
        foreach (var distance in distances)
        {
            for (var turn = 0; turn < Directions; turn++)
            {
                var wish = _player.Object.Position + Vector3.Transform(Vector3.UnitZ * distance, Rotations.FromAngles(0, turn * 360f / Directions));
                if (him.FloorNear(wish) is { } floor && Vector3.Distance(floor.Flat(), wish.Flat()) < 1 && FindsWay(him.Object.Position, floor))
                    yield return floor;
            }
        }
    }

    private bool FindsWay(Vector3 from, Vector3 to) =>
        Runtime.Navigation.FindPath(from, to, _path) == PathStatus.Complete && BaseAI.FirstLinkOf(_path) is null;

    /// <summary>The way is short, and not over the player's feet.</summary>
    private bool LeadsPast(Vector3 from, Vector3 to)
    {
        if (!FindsWay(from, to) || _path.Length > LongestWay)
            return false;

        var feet = _player.Object.Position;
        for (var i = 1; i < _path.Corners.Count; i++)
        {
            var (start, leg) = (_path.Corners[i - 1].Position, _path.Corners[i].Position - _path.Corners[i - 1].Position);
            var along = Math.Clamp(Vector3.Dot(feet - start, leg) / Math.Max(leg.LengthSquared(), 0.01f), 0, 1);
            if (Vector3.Distance(feet, start + leg * along) < Aside)
                return false;
        }

        return true;
    }
}
