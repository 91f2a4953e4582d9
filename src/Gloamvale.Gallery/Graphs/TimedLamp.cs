/*
 * Builds a lamp whose flow graph switches on the Lit variable: a press lights it and starts a
 * wait, and both the end of the wait and a second press lead to the same steps that put it out.
 */
using Gloamvale.Engine.Graphs;

namespace Gloamvale.Gallery.Graphs;

/// <summary>Burns for four seconds after its switch is pressed, unless another press puts it out.</summary>
public static class TimedLamp
{
    private const uint Iron = 0x40384E;

    public static Pressable AddTo(Scene scene, Vector3 position)
    {
        var lamp = scene.Add("Lamp", position);
        lamp.AddBlock(new Vector3(0, 0.95f, 0), new Vector3(0.12f, 1.9f, 0.12f), Iron);
        lamp.AddBlock(new Vector3(0, 2.05f, 0), new Vector3(0.3f), 0x8088A0);
        lamp.AddBlock(new Vector3(0, 2.25f, 0), new Vector3(0.5f, 0.08f, 0.5f), Iron);
        lamp.AddBlock(new Vector3(0, 1, -0.1f), new Vector3(0.24f, 0.3f, 0.12f), 0xD04040);
        var light = lamp.AddChild("Light", new Vector3(0, 2.05f, 0));
        light.Add(new MeshRenderer(Shapes.Box(new Vector3(0.34f)), new Material(Color.Hex(0xFFE0A0), Shading.Unlit)));
        light.Add(new Lamp { Power = 2.5f, Reach = 6 });
        light.IsActive = false;

        return Pressable.AddTo(lamp, graph =>
        {
            var isLit = graph.Variable("Lit", false);
            var press = graph.On(Pressable.Pressed).Then(new SoundNode("event:/Things/Switch")).If(!isLit);
            var timer = press.True.Set(isLit, true).Activate(light).Wait(4);
            var putOut = timer.Set(isLit, false);
            putOut.Deactivate(light);

            // Cancelling must come first. Lit at 0, put out at 1 and lit again at 2, the lamp
            // would otherwise go dark at 4, when the first wait ends, instead of at 6.
            var early = press.False.InTurn();
            early.Next().Then(timer.Cancel);
            early.Next().Then(putOut);
        });
    }
}
