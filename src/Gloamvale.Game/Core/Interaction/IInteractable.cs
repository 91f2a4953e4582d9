namespace Gloamvale.Game.Core.Interaction;

/// <summary>What the player can use with the special button. It sits on the object of the collider under the crosshair.</summary>
public interface IInteractable
{
    event Action? OnInteracted;

    // These two come with every component.
    SceneObject Object { get; }

    bool Enabled { get; }

    void Interact();

    /// <summary>Sets the input hub's special button to what this offers now.</summary>
    void UpdateHud();
}

/// <summary>What glows while the player looks at it.</summary>
public interface IHighlightableObject
{
    bool IsHighlightEnabled { get; }

    void HighLightObject(Color color);

    void DisableHighLightObject();
}

/// <summary>On an object tagged "Door": becomes the player's target without a highlight, even while his hands can't use it.</summary>
public interface ISilentTarget;
