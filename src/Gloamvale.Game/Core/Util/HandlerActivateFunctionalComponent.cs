namespace Gloamvale.Game.Core.Util;

/// <summary>Says when its object is switched off, and when its body is about to change between kinematic and dynamic.</summary>
public sealed class HandlerActivateFunctionalComponent : Component
{
    public event Action<SceneObject>? DisableObjectEvent;

    public event Action<SceneObject>? ToggleKinematicEvent;

    public void OnToggleKinematic() => ToggleKinematicEvent?.Invoke(Object);

    protected override void OnDisable() => DisableObjectEvent?.Invoke(Object);
}
