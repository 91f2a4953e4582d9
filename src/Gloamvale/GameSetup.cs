using System.Reflection;
using Gloamvale.Engine.Drawing.Tools;
using Gloamvale.Engine.Graphs.Tools;
using Gloamvale.Game.Boot;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Data.Files;

namespace Gloamvale;

/// <summary>Puts the game and the gallery on a runtime, the same way for the program, the tests and the benchmarks.</summary>
public static class GameSetup
{
    /// <param name="firstScene">Its files are read meanwhile.</param>
    public static void Start(Runtime runtime, string firstScene = "")
    {
        runtime.Scenes.AddAll(Assembly.Load("Gloamvale.Game"));
        runtime.Scenes.ReadAhead(firstScene);
        runtime.Scenes.AddAll(Assembly.Load("Gloamvale.Gallery"));
        foreach (var (layer, name) in Layers.Names.Index())
            runtime.Layers[name] = layer;
        LayerRules.Apply(runtime.Physics.Layers);
        if (runtime.IsDeveloper || firstScene != Scenes.StartScene)
            runtime.Survivors.Add<GraphOverlay>();
        if (runtime.IsDeveloper)
            runtime.Survivors.Add<DeveloperOverlay>();

        StartupLanguage.Apply(runtime.Texts, runtime.Settings);
        runtime.Project.Install(new GloamvaleProjectInstaller(runtime));

        // Other services that fail are passed by, but there is no game without the key of the saves.
        runtime.Project.Resolve<DeviceId>();
        runtime.Project.Start();
    }
}
