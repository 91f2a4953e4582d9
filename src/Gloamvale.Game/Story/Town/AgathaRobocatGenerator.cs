/*
 * Runs a generator that the player fuels once, along with its sparks and the voice of the roof
 * cat. The quest status and a saved lock together decide between the states Inactive, NoFuel and
 * HasFuel, and Become applies the state to the switch and the effects. Interaction counts only in
 * NoFuel: it saves the lock, uses up the can and starts the idle sound after a delay. The computer
 * listens to the same switch and reads HasFuel from it.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Locks;

namespace Gloamvale.Game.Story.Town;

/// <summary>Takes the fuel while Agatha's second quest runs, and then works for good.</summary>
public sealed class AgathaRobocatGenerator(InteractableFlow interactable, IReadOnlyList<SceneObject> workingEffects)
    : Component, IQuestDataObserver<QuestStatus>
{
    public const int QuestId = 12;
    public const string HasFuel = "HasFuel";
    public const string NoFuel = "NoFuel";
    public const string Inactive = "Inactive";
    private const string LockUid = "level1-agatha-generator";
    private const float RefuellingSeconds = 2.5f;

    [Inject] private readonly QuestStatusHolder _quests = null!;
    [Inject] private readonly IWindowHandler _windows = null!;
    [Inject] private readonly ItemsHolder _items = null!;
    [Inject] private readonly ItemsReferencesMediator _references = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly LockDataHolder _locks = null!;
    private IClipHolder? _generatorSound;

    public void Update(int questId, QuestStatus data)
    {
        // The saved lock counts as much as a completed quest, so a generator fuelled earlier stays
        // fuelled when the quest is still at Accepted. Without either, Accepted gives NoFuel, and
        // every other status below Completed gives Inactive.
        var isFuelled = data >= QuestStatus.Completed || _locks.IsUnlocked(LockUid);
        Become(isFuelled ? HasFuel : data == QuestStatus.Accepted ? NoFuel : Inactive);
        if (isFuelled)
            StartIdling();
    }

    protected override void OnStart()
    {
        interactable.OnInteracted += OnInteracted;
        // Sets the state from the present quest status before listening for changes, so the start
        // does not depend on an update arriving.
        Update(QuestId, _quests.GetOrDefault(QuestId));
        _quests.Attach(QuestId, this);
    }

    protected override void OnDestroy()
    {
        _generatorSound?.Stop();
        _quests?.Detach(QuestId, this);
    }

    private void OnInteracted()
    {
        if (interactable.State != NoFuel)
            return;

        if (!_items.CanTakeFromInventory(ItemType.AgathaFuelCan, out var fuel))
        {
            _windows.OpenWindow(WindowType.PopupText, Runtime.Texts.Get("USE_NEED_FUEL"));
            return;
        }

        // The state comes first, or the quest would ask for the can again as it leaves the pocket.
        _locks.SaveLock(LockUid, isUnlocked: true);
        // The lock is already saved here, so a quest update set off by the new state finds it and
        // settles on HasFuel too.
        Become(HasFuel);
        _references.RemoveFromInventoryAndDestroy(fuel).Forget(Log);
        _audio.PlaySound3DAtPosition(AgathaSounds.GeneratorFuel, Object.Position);
        // Leaves time for the refuelling sound before the idle sound begins. A quest update in the
        // meantime may start the idle sound earlier.
        Runtime.Tweens.After(RefuellingSeconds, StartIdling).For(this);
    }

    private void Become(string state)
    {
        // The switch can be used only while fuel is wanted. The state is assigned last, so that
        // whoever reacts to its change finds the switch and the effects already set.
        interactable.Enabled = state == NoFuel;
        foreach (var effect in workingEffects)
            effect.IsActive = state == HasFuel;
        interactable.State = state;
    }

    /// <summary>
    /// Called from both Update and the delayed tween, so the clip is kept and a second call does
    /// not start another on top.
    /// </summary>
    private void StartIdling() => _generatorSound ??= _audio.PlaySound3DAtTransform(AgathaSounds.GeneratorIdle, Object);
}

/// <summary>The generator spits now and then.</summary>
public sealed class AgathaRobocatSparkEffect(ParticleEmitter sparks) : Component
{
    [Inject] private readonly IAudioSystem _audio = null!;

    public void SoundEvent() => _audio.PlaySound3DAtPosition(AgathaSounds.GeneratorSpark, Object.Position);

    protected override void OnEnable() => Routines.Start(Spit());

    private IEnumerator<Wait> Spit()
    {
        while (true)
        {
            // The wait comes first, so the first spit follows 4.3 seconds after the component is
            // enabled, not at once.
            yield return Wait.Seconds(4.3f);
            sparks.Play();
            SoundEvent();
        }
    }
}

/// <summary>The voice of the giant cat on the roof.</summary>
public sealed class AgathaRobocatRoofView : Component
{
    [Inject] private readonly IAudioSystem _audio = null!;

    public void Sound() => _audio.PlaySound3DAtTransform(AgathaSounds.RobocatIdle, Object);
}
