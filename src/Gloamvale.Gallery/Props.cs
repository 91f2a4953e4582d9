using Gloamvale.Game.Levels;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Gallery;

/// <summary>What the gallery's corners are furnished with.</summary>
public static class Props
{
    /// <summary>A solid box of one colour.</summary>
    public static SceneObject AddBlock(this SceneObject parent, Vector3 center, Vector3 size, uint color)
    {
        var block = parent.AddChild("Block", center);
        block.Add(new MeshRenderer(Shapes.Box(size), new Material(Color.Hex(color))));
        block.Add(new BoxCollider { Size = size });
        return block;
    }

    /// <summary>Grass at height 0 under the evening sky.</summary>
    public static SceneObject AddLawn(this Scene scene, float size = 200)
    {
        scene.Runtime.Drawing.Atmosphere = Dusk.Atmosphere;
        var lawn = scene.Root.AddBlock(new Vector3(0, -0.5f, 0), new Vector3(size, 1, size), 0x6F8F52);
        lawn.Require<MeshRenderer>().CastsShadow = false;
        return lawn;
    }

    /// <summary>A line at the foot of the screen that says what one can do here.</summary>
    public static Label AddHint(this Scene scene, string text) =>
        scene.Add("Hint").Add<Canvas>().AddHudPlate().At(Anchor.Bottom, 0, -20).AddHudText().With(label => label.Text = text);

    public static void OnKey(this Scene scene, Key key, Action action) => scene.Root.Add(new KeyAction(key, action));
}
