using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Interface.Pointing;

namespace Gloamvale.Gallery.Graphs;

/// <summary>Tells the graph on its object of a press on any of its colliders.</summary>
public sealed class Pressable : Component, IPointerTarget
{
    public const string Pressed = "press";

    public static Pressable AddTo(SceneObject thing, Action<FlowGraph> build)
    {
        thing.Add(new GraphOwner(new FlowGraph(thing.Name, build)));
        return thing.Add<Pressable>();
    }

    public void Press() => Object.Require<GraphOwner>().Send(Pressed);

    public void OnPointerDown(in PointerEvent pointer) => Press();
}
