using Gloamvale.Game.Battle.ConnectionTest;

namespace Gloamvale.Game.Levels;

/// <summary>Two games meet here over a relay, to try the line without a match. It is played from the developer's panel.</summary>
public sealed class ConnectionTestScene : SceneDefinition
{
    private const float Size = 40;

    public override string Name => "ConnectionTest";

    public override void Build(Scene scene)
    {
        scene.Runtime.Drawing.Atmosphere = Dusk.Atmosphere;
        scene.Container.Bind<MarkerControls>().AndInterfaces();
        scene.Container.Bind<PvPLogShare>();
        scene.Container.Bind<PvPSpikeSession>().AndInterfaces();

        var camera = scene.Add("Camera", new Vector3(0, 26, -24));
        camera.Add(new Camera { IsMain = true });
        camera.LookAt(Vector3.Zero);
        scene.Add("Floor").Add(new MeshRenderer(Shapes.Plane(Size, Size), new Material(Color.Hex(0x5E8A52))));

        if (scene.Runtime.IsDeveloper)
            scene.Add("Panel").Add<PvPSpikePanel>();
    }
}
