using Gloamvale.Game.Core;
using Gloamvale.Game.Player;

namespace Gloamvale.Game.Ui.Level.Hud.Minimap;

/// <summary>Looks down on the plate of the player's floor, and turns with him.</summary>
/// <param name="houseFloors">First, second and third floor, then roof and ground. Zones tell which of them the player is on.</param>
/// <param name="cellars">
/// From the highest to the deepest. The player's height tells which of them he is in. Their plates cover those of the house.
/// </param>
public sealed class MinimapCameraController(
    IReadOnlyList<SceneObject> houseFloors, IReadOnlyList<(SceneObject Plate, float Height)> cellars) : Component, ILateUpdate, IFloorPlan
{
    public const float MetresAcross = 44;

    private const float YPosition = 60;
    private const float JumpHeight = 1.4f;

    [Inject]
    private readonly PlayerControllerNew _player = null!;

    private Camera _camera = null!;
    private (Vector3 Position, float Yaw)? _drawn;
    private int _outdated = -1;

    public Picture Picture { get; } = Picture.ForCamera(256, 256);

    public void ActivateMini(int floor, bool shown)
    {
        for (var i = 0; i < houseFloors.Count; i++)
            houseFloors[i].IsActive = i == floor == shown;
        Redraw();
    }

    public void Redraw() => _drawn = null;

    // The picture keeps, so the camera works only until it has drawn what has changed. On a slow machine that may take some frames.
    public void LateUpdate()
    {
        var (position, yaw) = (_player.Object.Position, _player.Object.Angles.Y);
        var hasMoved = _drawn is not { } drawn || Vector3.Distance(drawn.Position, position) > 0.05f || MathF.Abs(drawn.Yaw - yaw) > 0.2f;
        if (hasMoved && _player.MainCamera.IsLive)
        {
            ShowCellar(position.Y);
            (_drawn, _outdated) = ((position, yaw), Picture.Version);
            (Object.Position, Object.Angles) = (position + Vector3.UnitY * YPosition, new Vector3(90, yaw, 0));
        }

        _camera.Enabled = _outdated == Picture.Version;
    }

    protected override void OnAttach() => _camera = Object.Add(new Camera
    {
        Enabled = false,
        Target = Picture,
        FlatHeight = MetresAcross,
        Layers = LayerMask.Of(Layers.MiniMapRender),
        Background = Background.Color,
        BackgroundColor = MinimapPlates.Nothing,
        Atmosphere = new Atmosphere { FogDistance = float.MaxValue },
    });

    protected override void OnStart() => ActivateMini(houseFloors.Count - 1, true);

    private void ShowCellar(float height)
    {
        for (var i = 0; i < cellars.Count; i++)
            cellars[i].Plate.IsActive = IsBelow(i) && !IsBelow(i + 1);

        bool IsBelow(int floor) => floor < cellars.Count && height < cellars[floor].Height + JumpHeight;
    }
}
