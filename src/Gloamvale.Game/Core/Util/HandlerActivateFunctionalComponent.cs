namespace Gloamvale.Game.Core.Util;

/// <summary>Tells the zones that count its object of the two cases in which physics sends them no exit.</summary>
public sealed class HandlerActivateFunctionalComponent : Component
{
    public event Action<SceneObject>? DisableObjectEvent;

    public event Action<SceneObject>? ToggleKinematicEvent;

    /// <summary>To be called just before the object's body changes between kinematic and dynamic.</summary>
    public void OnToggleKinematic() => ToggleKinematicEvent?.Invoke(Object);

    /// <summary>Listens to both cases, and only once however often it is called.</summary>
    public void Watch(Action<SceneObject> forget)
    {
        DisableObjectEvent = DisableObjectEvent - forget + forget;
        ToggleKinematicEvent = ToggleKinematicEvent - forget + forget;
    }

    protected override void OnDisable() => DisableObjectEvent?.Invoke(Object);
}
