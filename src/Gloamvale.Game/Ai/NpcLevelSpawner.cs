/*
 * Spawns a level's characters as one step of the process chain, and hands them out by name
 * afterwards. The constructor enters the step in the chain; PreProcess waits for the configs, and
 * Process then spawns the tutorial's or the normal list, sets IsInit and publishes the event. As
 * IWatchman it also passes noises and calls on to the neighbour, and drops them while there is
 * none.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Ai;

/// <summary>All characters of the level stand at their spawn points.</summary>
public interface INpcLevelSpawnEvent : IEvent<INpcLevelSpawnEvent>;

/// <summary>The step of a level's start that spawns its characters. It keeps them by name.</summary>
public sealed class NpcLevelSpawner : IProcess, IPublisher<INpcLevelSpawnEvent>, IWatchman
{
    private readonly Dictionary<string, BaseAI> _characters = [];
    private readonly NpcLevelSpawnData _data;
    private readonly ViewPool _viewPool;
    private readonly GlobalDataHolder _global;
    private readonly Scene _scene;
    [Inject] private readonly IConfigHolder _configs = null!;

    public NpcLevelSpawner(NpcLevelSpawnData data, ViewPool viewPool, GlobalDataHolder global, ProcessController chain, Scene scene)
    {
        _data = data;
        _viewPool = viewPool;
        _global = global;
        _scene = scene;
        chain.AddProcess(this);
    }

    public EventAggregator? EventAggregator { get; set; }

    public bool IsInit { get; private set; }

    /// <summary>
    /// Found by template name, which therefore has to equal the class name. It is null before the
    /// spawn, and also if the entry is of another type.
    /// </summary>
    public Neighbor? Neighbor => _characters.GetValueOrDefault(nameof(Neighbor)).OrNull() as Neighbor;

    public Policeman? Policeman => _characters.GetValueOrDefault(nameof(Policeman)).OrNull() as Policeman;

    public int ProcessPriority => 0;

    /// <summary>Enemies read their tuning once, and a level that is opened directly may be ahead of the records.</summary>
    public async Task PreProcess() => await _scene.Runtime.Scheduler.Until(() => _configs.IsInit, _scene.Token);

    public async Task Process()
    {
        foreach (var entry in _global.Data.isTutorialActive ? _data.TutorialNpcData : _data.NormalNpcData)
        {
            // One after another, so the characters appear in the order of the list.
            await Spawn(entry);
            // Once the frame has used up its time, the next character waits for another frame,
            // which spreads the load.
            if (_scene.Runtime.Clock.SpentInFrame >= GlobalConst.MaxDeltaTime)
                await _scene.Runtime.Scheduler.NextFrame(_scene.Token);
        }

        // Set before the event, so that listeners who ask already find it true.
        IsInit = true;
        this.Event1();
    }

    void IWatchman.StartWalkToNoise(Vector3 place, int level, SceneObject? struck)
    {
        // A thing that strikes the neighbour himself isn't passed on to him as a noise.
        if (Neighbor is { } neighbor && struck != neighbor.Object)
            neighbor.StartWalkToNoise(place, level);
    }

    void IWatchman.Summon(Vector3 place) => Neighbor?.WalkToDestination(place);

    public async Task Spawn(NpcSpawnData entry)
    {
        var character = await _viewPool.PopAsync<BaseAI>(entry.TemplateName, entry.SpawnPoint.Position, entry.SpawnPoint.Rotation)
            ?? throw new InvalidOperationException($"\"{entry.TemplateName}\" is no character.");

        // Switched on last, as that sets the character down on the navigation mesh.
        character.NavAgent.Enabled = false;
        // Only the first set is used, and an empty list of sets would fail here.
        character.SetPatrolPoints(entry.PatrolPointSets[0].PatrolPoints);
        character.SetActiveAi(!entry.DeactivateOnSpawn);
        character.NavAgent.Enabled = false;
        // A second entry with the same template name replaces the first in the lookup, though both
        // stand in the level.
        _characters[entry.TemplateName] = character;
        character.NavAgent.Enabled = true;
    }
}
