using Gloamvale.Game.Core.Assets;

namespace Gloamvale.Game.Cinematics;

/// <summary>A cinematic, written as shots. It brings itself in as a template, and a quest plays it by its class.</summary>
public abstract class CinematicScript : ITemplateSet
{
    public const string KeyPrefix = "Cinematics/";

    public static string KeyOf<T>()
        where T : CinematicScript => KeyPrefix + typeof(T).Name;

    public void AddTo(ContentCatalog content) => content.AddTemplate(KeyPrefix + GetType().Name, root => Film.Build(root, Write));

    /// <summary>A name in the level, to go on from with <see cref="Spot.Up"/> and its kin.</summary>
    protected static Spot Place(string name) => name;

    /// <summary>Runs for every play, and only describes.</summary>
    protected abstract void Write(Film film);
}
