using Gloamvale.Game.Core.Input;

namespace Gloamvale.Game.Player.Look;

/// <summary>The player's look and the two objects that it turns. The arms hang on the camera and follow by themselves.</summary>
public sealed class PlayerView(SceneObject character, SceneObject cameraContainer)
{
    private bool _canRotate;

    public MouseLook MouseLook { get; } = new();

    /// <summary>The camera's container.</summary>
    public SceneObject MainCamera => cameraContainer;

    public void Start() => MouseLook.Init(character, cameraContainer);

    public void RotateView()
    {
        var actions = character.Runtime.Input.Actions;
        MouseLook.LookRotation(character, cameraContainer, new Vector2(actions.Axis(Axes.HorizontalLook), actions.Axis(Axes.VerticalLook)));
    }

    public void RestoreLocalRotation() => MouseLook.RestoreLocalRotation(character, cameraContainer);

    public void SetRotation(Quaternion rotation) => MouseLook.SetRotation(rotation);

    public void SetDefaultLook() => MouseLook.SetDefaultLook();

    /// <summary>Only kept for others to read: the look doesn't ask it.</summary>
    public void SetCanRotate(bool canRotate) => _canRotate = canRotate;

    public bool GetCanRotate() => _canRotate;
}
