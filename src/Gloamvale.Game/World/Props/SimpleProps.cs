/*
 * Holds small props that work without one another. Those the player can use start at Interact and
 * open a window, run a timed effect or just pass the press on as an event. The rest answer a zone,
 * a collision or a call from elsewhere. Only the chest, the note and the mind reader keep state of
 * their own between calls.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Controls;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Interaction;
using Gloamvale.Game.World.Spawners;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.World.Props;

/// <summary>The player's chest. Its window opens and shuts the lid.</summary>
public sealed class Chest(SceneObject chestTopHolder) : UsableObject, IChest
{
    [Inject] private readonly GlobalDataHolder _global = null!;

    public event Action? OnChestOpened;
    public event Action? OnChestClosed;

    public bool IsInteracted { get; private set; }

    public override void Interact()
    {
        // Worked out before IsInteracted is set, or the first press would already count as a
        // repeated one. With the tutorial active, the first press passes false and the second
        // true; with it off, both pass true.
        var skipsTutorial = IsInteracted || !_global.Data.isTutorialActive;
        WindowHandler.OpenWindow(WindowType.ChestView, skipsTutorial);
        IsInteracted = true;
        InvokeInteractEvent();
    }

    /// <summary>
    /// OnChestOpened is raised as the lid starts to turn, not when the 1.5 seconds are over.
    /// AnimateClose does likewise.
    /// </summary>
    public void AnimateOpen()
    {
        Turn(90, 1.5f);
        OnChestOpened?.Invoke();
    }

    public void AnimateClose()
    {
        Turn(0, 1);
        OnChestClosed?.Invoke();
    }

    // The window pauses the game.
    private void Turn(float pitch, float seconds)
    {
        // Ends a turn that is still running, so that closing soon after opening doesn't leave two
        // tweens pulling at the lid.
        Runtime.Tweens.StopFor(chestTopHolder);
        chestTopHolder.RotateLocalTo(new Vector3(pitch, 0, 0), seconds).Unscaled();
        PlayHere(WorldSounds.Lid);
    }
}

/// <summary>
/// A note that hands its key, not its text, to the newspaper window.
/// </summary>
public sealed class TheNote(string key) : UsableObject
{
    private const string AnalyticsName = "News";

    [Inject] private readonly PlayerAction _action = null!;

    public Action? OnNoteClosed { get; set; }

    public string Key { get; private set; } = key;

    /// <summary>
    /// Falls back to the key itself when no text goes by that name, so SetDescription can also be
    /// given literal words.
    /// </summary>
    public string NoteText => Runtime.Texts.Has(Key) ? Runtime.Texts.Get(Key) : Key;

    public void SetDescription(string term) => Key = term;

    public override void Interact()
    {
        InvokeInteractEvent();
        ReportUse(false, AnalyticsName);
        // The callback is read at this moment, so one that is set while the window is open counts
        // only from the next press.
        WindowHandler.OpenWindow(WindowType.PopupNewspaper, (Key, OnNoteClosed));
        ReportUse(true, AnalyticsName);
    }

    public override void UpdateHud()
    {
        Offer(SpecialButtonStates.TakeItem);
        _action.PushPullHint?.Invoke();
    }
}

/// <summary>What it shows is the story's business.</summary>
public sealed class Binocular : UsableObject
{
    public override void Interact() => InvokeInteractEvent();
}

/// <summary>At the edge of the map: says why the way ends.</summary>
public sealed class MapLimitsTips : PlayerZone
{
    [Inject] private readonly IWindowHandler _windows = null!;

    protected override void OnEntered()
    {
        // Looks at the window's type alone: a popup that something else has opened also keeps this
        // one back, and the tip isn't shown later.
        if (!_windows.IsOpen(WindowType.PopupText))
            _windows.OpenWindow(WindowType.PopupText, Runtime.Texts.Get("MAP_LIMIT"));
    }
}

/// <summary>
/// Plays its effect for effectDuration seconds. Presses in that time are dropped, and unlike the
/// other usable props here it raises no interact event.
/// </summary>
public sealed class MindReader(ParticleEmitter effectSystem, float effectDuration) : UsableObject
{
    [Inject] private readonly PlayerInteractSystem _hands = null!;
    private bool _isBusy;

    public override void Interact()
    {
        if (!_isBusy)
            Routines.Start(Effect());
    }

    public override void UpdateHud() => Offer(_isBusy ? SpecialButtonStates.Inactive : SpecialButtonStates.Interact);

    private IEnumerator<Wait> Effect()
    {
        _isBusy = true;
        PlayHere("event:/General/MindReaderEffect");
        effectSystem.Play();
        // The flag has to change before this call, here and at the end, because UpdateHud chooses
        // between the active and the inactive button by it.
        _hands.UpdateHud();
        yield return Wait.Seconds(effectDuration);
        effectSystem.Stop();
        _isBusy = false;
        _hands.UpdateHud();
    }
}

/// <summary>A prop that is shown or hidden, and may move, while the neighbour busies himself at a patrol point.</summary>
public sealed class NeighbourInteractableObject(bool enableAtStart, bool disableAtFinish, Clip? animation = null) : Component
{
    public void StartInteract()
    {
        Object.IsActive = enableAtStart;
        // The Animator is added at the first start that needs one; later starts find and reuse it.
        if (animation is not null)
            (Object.Get<Animator>() ?? Object.Add<Animator>()).Play(animation);
    }

    /// <summary>
    /// What is seen afterwards depends on disableAtFinish alone, not on how the prop was before
    /// StartInteract: one that was hidden at first stays visible if the flag is false.
    /// </summary>
    public void StopInteract()
    {
        Object.Get<Animator>()?.Stop();
        Object.IsActive = !disableAtFinish;
    }
}

/// <summary>Tells the neighbour when its body hits something, the louder the faster.</summary>
public sealed class NoiseGenerator : Component, IContactListener
{
    [Inject] private readonly NpcLevelSpawner _npcs = null!;

    /// <summary>0 is silence.</summary>
    public static int LevelOf(float speed) => speed switch
    {
        < 1 => 0,
        < 3.5f => NoiseLevel.Footstep,
        < 7 => NoiseLevel.Landing,
        _ => NoiseLevel.Alarm,
    };

    /// <summary>
    /// Silent without a Body, while there is no neighbour, when he is what was hit, or below speed
    /// 1. The limits in LevelOf are exclusive, so exactly 3.5 is already a Landing and exactly 7 an
    /// Alarm. Only the length of the velocity counts, not its direction.
    /// </summary>
    public void OnContactBegan(Contact contact)
    {
        if (Object.Get<Body>() is { } body && _npcs.Neighbor is { } neighbor && contact.Other.Object != neighbor.Object
            && LevelOf(body.Velocity.Length()) is > 0 and var level)
        {
            neighbor.StartWalkToNoise(Object.Position, level);
        }
    }
}

/// <summary>Reports every collision but those with enemies.</summary>
public sealed class CollisionDetectorHelper : Component, IContactListener
{
    public event Action? OnCollisionTriggered;

    public void OnContactBegan(Contact contact)
    {
        // The tag is compared exactly, case included, so an object tagged "enemy" would be
        // reported.
        if (contact.Other.Object.Tag != "Enemy")
            OnCollisionTriggered?.Invoke();
    }
}
