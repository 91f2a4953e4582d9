/*
 * Builds a cupboard from blocks and drives its two doors with a flow graph. A press reaches the
 * graph through Pressable, and the State variable picks the branch to run. Each branch marks the
 * doors as moving, waits for the swing and then stores the new resting state.
 */
using Gloamvale.Engine.Graphs;

namespace Gloamvale.Gallery.Graphs;

/// <summary>Opens and shuts with a press, and ignores presses while its doors move.</summary>
public static class Cupboard
{
    private const string Creak = "event:/Things/CupboardCreak";
    private const uint Wood = 0x8A5A3A;

    private enum State
    {
        Closed,
        Moving,
        Opened,
    }

    public static Pressable AddTo(Scene scene, Vector3 position)
    {
        var cupboard = scene.Add("Cupboard", position);
        AddCase(cupboard);
        var (left, right) = (AddDoor(cupboard, -1), AddDoor(cupboard, 1));
        return Pressable.AddTo(cupboard, graph =>
        {
            var state = graph.Variable("State", State.Closed);
            // Moving has no case, so a press during a swing leads nowhere. That is why each branch
            // sets Moving before its swing and the resting state only after it.
            var press = graph.On(Pressable.Pressed).Switch(state);
            press.Case(State.Closed)
                .Set(state, State.Moving)
                .Then(new SoundNode(Creak))
                .Then(new SwingDoorsNode(left, right) { Angle = 115 })
                .Set(state, State.Opened);
            press.Case(State.Opened)
                .Set(state, State.Moving)
                .Then(new SwingDoorsNode(left, right) { Angle = 0 })
                .Set(state, State.Closed);
        });
    }

    private static void AddCase(SceneObject cupboard)
    {
        cupboard.AddBlock(new Vector3(0, 1, 0.3f), new Vector3(1.4f, 2, 0.05f), Wood);
        foreach (var x in (float[])[-0.7f, 0.7f])
            cupboard.AddBlock(new Vector3(x, 1, 0), new Vector3(0.06f, 2, 0.65f), Wood);
        foreach (var y in (float[])[0.05f, 0.7f, 1.35f, 2])
            cupboard.AddBlock(new Vector3(0, y, 0), new Vector3(1.48f, 0.07f, 0.6f), Wood);
        // Spaces four jars from x = -0.42 to 0.42. Those with an odd index stand 0.65 higher,
        // which is the distance between shelves.
        foreach (var (index, jam) in ((uint[])[0xD04040, 0xF0B030, 0x8050C0, 0x60B060]).Index())
            cupboard.AddBlock(new Vector3(index * 0.28f - 0.42f, 0.87f + index % 2 * 0.65f, -0.1f), new Vector3(0.2f, 0.28f, 0.2f), jam);
    }

    private static SceneObject AddDoor(SceneObject cupboard, int side)
    {
        // The hinge sits at the outer edge and is the object that turns. Panel and handle are
        // offset from it towards the middle by -side, so one method makes both doors and they
        // swing about their edges.
        var hinge = cupboard.AddChild(side < 0 ? "LeftDoor" : "RightDoor", new Vector3(0.7f * side, 1, -0.35f));
        hinge.AddBlock(new Vector3(-0.345f * side, 0, 0), new Vector3(0.68f, 1.9f, 0.05f), 0xC08850);
        hinge.AddBlock(new Vector3(-0.6f * side, 0, -0.05f), new Vector3(0.06f, 0.18f, 0.06f), 0xF0D070);
        return hinge;
    }
}
