/*
 * Lets the player shut down a group of cameras through one control box. There are two ways in, a
 * solved wire game and a hit by a bullet with the OpenAlienLock flag, and both end in Deactivate.
 * IsActivated only ever goes from true to false, and it governs the highlight, the offered button
 * and both ways in.
 */
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Quests.Conditions;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Hazards;

namespace Gloamvale.Game.Story.Town;

/// <summary>Switches Agatha's cameras off, for a player who sorts its wires or gives it a shock.</summary>
public sealed class AgathaCamerasControlBox(IReadOnlyList<string> camerasCrossSceneNames, Material lamps)
    : UsableObject, IQuestActivatingObject, IBulletDamageable
{
    private const float DroopDegrees = 40;
    private const float DroopSeconds = 1.2f;

    [Inject] private readonly MinigamesMediator _minigames = null!;
    [Inject] private readonly CrossSceneObjectsHolder _objects = null!;

    public event Action? OnStateChange;

    public bool IsActivated { get; private set; } = true;

    public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    protected override bool EnableHighlight => IsActivated;

    public override void Interact()
    {
        if (IsActivated)
            _minigames.StartMiniGame(WindowType.MiniGameWiresAgatha, new MinigameData { OnComplete = Deactivate });
    }

    public override void UpdateHud() => Offer(IsActivated ? SpecialButtonStates.Interact : SpecialButtonStates.Inactive);

    public void HandleBulletHit(BulletAttribute attributes)
    {
        if (IsActivated && attributes.HasFlag(BulletAttribute.OpenAlienLock))
            Deactivate();
    }

    public void Deactivate()
    {
        // The box may already be off, for example if a shot lands before the wire game reports its
        // completion. Without this check the cameras would droop a second time.
        if (!IsActivated)
            return;

        IsActivated = false;
        lamps.Color = SignalLamp.Off;
        foreach (var name in camerasCrossSceneNames)
        {
            // The cameras are looked up by name only now, so each name has to be registered by the
            // time the box is switched off.
            var camera = _objects.Get<SceneObject>(name)!;
            camera.Require<SecurityCameraController>().DisableCamera();
            camera.RotateBy(new Vector3(DroopDegrees, 0, 0), DroopSeconds).Eased(Ease.OutBounce);
        }

        // Listeners are told after the loop, when every camera has been disabled.
        OnStateChange?.Invoke();
    }
}
