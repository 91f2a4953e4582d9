using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Minigames.Shooting;

/// <summary>One enemy: the seconds after the one before it, its template, and the group of points at which it may appear.</summary>
public readonly record struct WaveEntry(float Interval, string Template, SpawnType Points);

/// <summary>Brings the enemies of a round one after another, each to a free point. One that finds none waits its interval again.</summary>
public sealed class WaveLoop(Scene scene, SceneController scenes, SpawnProvider spawns, ViewPool viewPool, Random random)
{
    private readonly List<View> _alive = [];
    private readonly HashSet<(SpawnType Group, int Index)> _taken = [];
    private CancellationTokenSource? _spawning;
    private Action? _cleared;

    public IReadOnlyList<View> Alive => _alive;

    public int Count { get; private set; }

    /// <summary>How many have come and gone.</summary>
    public int Beaten { get; private set; }

    /// <param name="spawned">Gets each enemy and the index of its wave.</param>
    /// <param name="cleared">The last of them has gone back to the pool.</param>
    public void Start<T>(IReadOnlyList<WaveEntry> waves, Action<T, int> spawned, Action cleared) where T : View
    {
        Clear();
        (Count, Beaten, _cleared) = (waves.Count, 0, cleared);
        _spawning = CancellationTokenSource.CreateLinkedTokenSource(scene.Token);
        Run(waves, spawned, _spawning.Token).Forget(scene.Runtime.Log);
    }

    /// <summary>Those that are out stay, and can still be beaten.</summary>
    public void StopSpawning()
    {
        (var spawning, _spawning) = (_spawning, null);
        spawning?.Cancel();
        spawning?.Dispose();
    }

    public void Clear()
    {
        StopSpawning();
        _cleared = null;
        foreach (var enemy in _alive.ToArray())
            enemy.Push();
    }

    private async Task Run<T>(IReadOnlyList<WaveEntry> waves, Action<T, int> spawned, CancellationToken token) where T : View
    {
        for (var next = 0; next < waves.Count;)
        {
            var (interval, template, group) = waves[next];
            await scene.Runtime.Scheduler.Delay(MathF.Max(interval, Clock.FixedStep), token);
            var points = spawns.GetSpawnData(group);
            int[] free = [.. Enumerable.Range(0, points.Count).Where(index => !_taken.Contains((group, index)))];
            if (free.Length == 0)
                continue;

            var point = random.Pick(free);
            var enemy = await viewPool.PopFor<T>(template, points[point].position, Rotations.FromAngles(points[point].rotation), token);
            _taken.Add((group, point));
            _alive.Add(enemy);
            enemy.Pushed += gone => Release(gone, (group, point));
            spawned(enemy, next++);
        }
    }

    private void Release(View enemy, (SpawnType, int) point)
    {
        _alive.Remove(enemy);
        _taken.Remove(point);

        // Leaving the level takes all views back, and that is no victory.
        if (_cleared is not null && !scenes.IsChangingScene && !scene.Token.IsCancellationRequested && ++Beaten == Count)
            _cleared();
    }
}
