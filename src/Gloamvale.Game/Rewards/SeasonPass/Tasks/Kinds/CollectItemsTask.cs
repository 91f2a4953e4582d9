/*
 * Counts the collected items whose names the task's config lists, and lays them out itself if it
 * has a spawner. Initialize starts Spawn, which fills _items; each item's Pushed event takes it
 * out again through Forget. GetHint points at the first item left, and Forget ends that hint when
 * its item goes.
 */
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Rewards.SeasonPass.Collectables;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Rewards.SeasonPass.Tasks.Kinds;

/// <summary>
/// Lays as many of the things that the task's data names into the level as are still missing. Without names any thing counts.
/// </summary>
public sealed class CollectItemsTask(EventAggregator events, Scene scene, CollectableItemsSpawner? spawner = null)
    : EventTask<ICollectItemEvent>(events), ICollectItemEvent
{
    private readonly List<View> _items = [];
    private string[] _names = [];
    private (TaskHint Hint, View Item)? _hint;

    public override bool IsHintAwailable => _items.Count > 0;

    public override void Initialize(TaskData taskData, Action<ITask> progressUpdated)
    {
        base.Initialize(taskData, progressUpdated);
        _names = string.IsNullOrEmpty(Config.data) ? [] : Config.data.Split(',', StringSplitOptions.TrimEntries);
        if (spawner is not null && _names.Length > 0)
            Spawn(spawner).Forget(scene.Runtime.Log);
    }

    /// <summary>Null when nothing of it is left in the level.</summary>
    public override TaskHint? GetHint()
    {
        // The same hint is handed out until its item is pushed, so that Forget can end the one in
        // use.
        if (_hint is null && _items is [var first, ..])
            _hint = (new TaskHint(first.Object), first);
        return _hint?.Hint;
    }

    public bool Counts(VexelPassCollectableItem item) => _names.Length == 0 || _names.Contains(item.Name);

    public void OnEvent(VexelPassCollectableItem item)
    {
        if (Counts(item))
            UpdateProgress();
    }

    private async Task Spawn(CollectableItemsSpawner spawner)
    {
        await scene.Runtime.Scheduler.NextFrame(Token);
        // With a count of 5 and a progress of 2, three are laid out.
        for (var missing = Config.count - TaskData.Progress; missing > 0; missing--)
        {
            // Null means that no place is left, so further tries would be in vain.
            if (await spawner.Spawn(scene.Runtime.Random.Pick(_names)) is not { } item || IsDisposed)
                return;

            _items.Add(item);
            item.Pushed += Forget;
        }
    }

    private void Forget(View item)
    {
        _items.Remove(item);
        // Without a hint this compares null with the item and returns too.
        if (_hint?.Item != item)
            return;

        _hint?.Hint.Invalidate();
        _hint = null;
    }
}
