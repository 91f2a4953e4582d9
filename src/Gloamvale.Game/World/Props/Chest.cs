/*
 * Opens the chest's window on use, and turns the lid when AnimateOpen or AnimateClose is called,
 * telling subscribers as the movement starts.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;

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
        // Read before IsInteracted is set, so the first use during the tutorial passes false and
        // later ones pass true.
        var skipsTutorial = IsInteracted || !_global.Data.isTutorialActive;
        WindowHandler.OpenWindow(WindowType.ChestView, skipsTutorial);
        IsInteracted = true;
        InvokeInteractEvent();
    }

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

    // In unscaled time, as the chest's window pauses the game.
    private void Turn(float pitch, float seconds)
    {
        // Shutting a lid that is still rising stops that tween and turns back from the angle
        // reached.
        Runtime.Tweens.StopFor(chestTopHolder);
        chestTopHolder.RotateLocalTo(new Vector3(pitch, 0, 0), seconds).Unscaled();
        PlayHere(WorldSounds.Lid);
    }
}
