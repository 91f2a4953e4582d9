using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Hands;

namespace Gloamvale.Scripting;

/// <summary>What the game adds to scripts. A class of this project brings itself in by its interface, and is listed nowhere.</summary>
public static class GameScripts
{
    public static ScriptVocabulary Vocabulary() => new(All<IScriptCommand>(), All<IScriptCondition>());

    /// <summary>A new instance of each class with this interface, in the order of their names.</summary>
    public static List<T> All<T>() =>
    [
        .. DerivedTypes.Of<T>(typeof(GameScripts).Assembly)
            .OrderBy(type => type.Name, StringComparer.Ordinal)
            .Select(type => (T)Activator.CreateInstance(type)!),
    ];

    extension(Runtime runtime)
    {
        /// <summary>A service of the active scene or of the project; null where there is none.</summary>
        public T? Find<T>()
            where T : class => runtime.Scenes.Active.Container.TryResolve<T>();

        /// <summary>The same for a command that fails without it.</summary>
        public T Need<T>()
            where T : class => runtime.Find<T>() ?? throw new ScriptException($"\"{runtime.Scenes.Active.Name}\" has no {typeof(T).Name}");

        /// <summary>Its loading window has gone, and its story goes on.</summary>
        public bool HasLevelBegun => runtime.Scenes.Active.FindActive("Story") is not null;

        /// <summary>Null in a scene without a player.</summary>
        public SceneObject? ItemInHands =>
            runtime.Find<PlayerControllerNew>() is null ? null : runtime.Need<PlayerInteractSystem>().ItemInHands;

        /// <summary>An anchor without its "Pt_", a zone without its "Zone_", or an object. Of namesakes, an active one.</summary>
        public SceneObject ObjectNamed(string name)
        {
            var scene = runtime.Scenes.Active;
            return scene.FindActive(name) ?? scene.FindActive("Pt_" + name) ?? scene.FindActive("Zone_" + name)
                ?? throw new ScriptException(scene.Find(name) is null ? $"nothing is named \"{name}\"" : $"\"{name}\" is not active");
        }
    }
}
