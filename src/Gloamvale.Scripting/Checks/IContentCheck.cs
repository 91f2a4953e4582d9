namespace Gloamvale.Scripting.Checks;

/// <summary>One concern of <c>--check-content</c>. Each method names the mistakes that it finds; logged errors count too.</summary>
public interface IContentCheck
{
    /// <summary>In each scene, just after it has started.</summary>
    IEnumerable<string> InScene(Scene scene) => [];

    /// <summary>For the objects of each scene, and for the prototype of each template, which is neither injected nor awake.</summary>
    IEnumerable<string> InObjects(SceneObject root) => [];

    /// <summary>Once, after all scenes.</summary>
    IEnumerable<string> InGame(Runtime runtime) => [];

    /// <summary>Once, after all scenes: what is still to be done, and no mistake.</summary>
    IEnumerable<string> Notes(Runtime runtime) => [];
}
