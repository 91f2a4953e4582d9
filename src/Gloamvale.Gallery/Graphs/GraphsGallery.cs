/*
 * Sets up three graph-driven things to press, a lawn and a flying camera. A click and a key both
 * end in the same Press, so the graphs cannot tell them apart.
 */
using Gloamvale.Engine.Graphs.Tools;
using Gloamvale.Engine.Navigation;

namespace Gloamvale.Gallery.Graphs;

/// <summary>A cupboard and a lamp on flow graphs, a guard on a behaviour tree, and the overlay that shows them at work.</summary>
public sealed class GraphsGallery : SceneDefinition
{
    public override string Name => "Gallery/Graphs";

    public override void Build(Scene scene)
    {
        FreeCamera.AddTo(scene, new Vector3(0, 3.6f, -7.5f), new Vector3(0, 1.9f, 1));
        scene.AddLawn();
        scene.AddHint("Click the cupboard (C), the switch (L) or the bell (B). F8 shows the graphs");
        scene.Runtime.Interface.World.Reach = 20;

        var cupboard = Cupboard.AddTo(scene, new Vector3(-4, 0, -0.5f));
        var lamp = TimedLamp.AddTo(scene, new Vector3(-1.6f, 0, -1));
        var bell = Guard.AddWithBell(scene, new Vector3(1, 0, -1.5f), [new(2.5f, 0, 3), new(6, 0, 3), new(4.8f, 0, -0.5f)]);
        scene.OnKey(Key.C, cupboard.Press);
        scene.OnKey(Key.L, lamp.Press);
        scene.OnKey(Key.B, bell.Press);

        NavBox floor = new(new OrientedBox(new Vector3(0, -0.5f, 0), new Vector3(20, 1, 20), Quaternion.Identity));
        // Only this box goes into the navigation mesh, so cupboard, lamp and bell leave no gaps in
        // it.
        scene.Runtime.Navigation.Mesh = NavMesh.Bake([floor]);
        // The overlay outlives the scene and may be absent. It is hidden again when the scene's
        // token is cancelled, or it would stay on screen in the next one.
        if (scene.Runtime.Survivors.Get<GraphOverlay>() is { } overlay)
        {
            overlay.IsShown = true;
            scene.Token.Register(() => overlay.IsShown = false);
        }
    }
}
