/*
 * Rebuilds its lines in each late update while it is on and there is a screen camera. Colliders
 * near that camera go into a set of lines that walls hide; paths and the drawers' additions go
 * into one that shows through walls. Both sets are made when first needed and kept from then on.
 */
using Gloamvale.Engine.Navigation;

namespace Gloamvale.Engine.Drawing.Tools;

/// <summary>
/// Lays colliders, zones, agents' paths and what each <see cref="IOverlayDrawer"/> adds over the picture. Its key switches it on and off.
/// </summary>
public sealed class DeveloperOverlay : Component, ILateUpdate
{
    public const Key Switch = Key.F7;

    private const float Reach = 14;

    private static readonly Color Fixed = Color.Hex(0x5CF08A, 0.7f);
    private static readonly Color Moving = Color.Hex(0xFF8A3C);
    private static readonly Color Zone = Color.Hex(0x46C8FF, 0.6f);
    private static readonly Color Path = Color.Hex(0xFFE14D);

    private readonly List<Collider> _near = [];
    private OverlayLines? _solids;
    private OverlayLines? _throughWalls;

    public bool IsShown { get; set; }

    public void LateUpdate()
    {
        IsShown ^= Runtime.Input.WasPressed(Switch);
        // Emptied before the early return, or the last lines would stay in view after switching
        // off.
        _solids?.Clear();
        _throughWalls?.Clear();
        if (!IsShown || Runtime.Drawing.ScreenCamera is not { } camera)
            return;

        _solids ??= Object.AddChild("Colliders").Add(new OverlayLines(showThroughWalls: false));
        _throughWalls ??= Object.AddChild("Paths").Add(new OverlayLines(showThroughWalls: true));
        Runtime.Physics.Overlap(Volume.Sphere(camera.Object.Position, Reach), LayerMask.All, _near, triggers: true);
        // Being a trigger is asked first, so one with a body still shows as a zone. Of the rest,
        // those without a body count as fixed.
        foreach (var collider in _near.Where(collider => !camera.Object.IsWithin(collider.Object)))
            _solids.Shape(collider.Volume, collider.IsTrigger ? Zone : collider.Body is null ? Fixed : Moving);
        foreach (var agent in Runtime.Navigation.Agents)
            DrawPath(agent.Path, _throughWalls);
        foreach (var drawer in Runtime.Scenes.Active.GetAll<IOverlayDrawer>())
            drawer.DrawOverlay(_throughWalls);
    }

    private static void DrawPath(NavPath path, OverlayLines lines)
    {
        for (var i = 1; i < path.Corners.Count; i++)
            lines.Line(path.Corners[i - 1].Position, path.Corners[i].Position, Path);
        // A path with a single corner has no line and shows by this circle alone.
        if (path.Corners.Count > 0)
            lines.Circle(path.Corners[^1].Position, 0.3f, Path);
    }
}
