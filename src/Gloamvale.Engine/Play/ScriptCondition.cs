namespace Gloamvale.Engine.Play;

/// <summary>What a script waits for or expects, and what is there instead when it doesn't hold.</summary>
internal sealed record ScriptCondition(Func<bool> Holds, Func<string> Instead)
{
    public static ScriptCondition Read(ScriptLine line, Runtime runtime)
    {
        if (line.Takes("not"))
        {
            var inner = Read(line, runtime);
            return inner with { Holds = () => !inner.Holds() };
        }

        var (kind, name) = (line.Word(), line.Word());
        return kind switch
        {
            "scene" => new(() => runtime.Scenes.Active.Name == name, () => $"the scene is \"{runtime.Scenes.Active.Name}\""),
            "object" =>
                new(() => HasObject(runtime, name), () => HasObject(runtime, name) ? "it is there" : "no active object has that name"),
            "window" => new(() => Windows(runtime).Contains(name), () => $"the windows are: {Listed(Windows(runtime))}"),
            "text" => new(() => runtime.Interface.Shows(name), () => $"the texts are: {Listed(runtime.Interface.VisibleTexts())}"),
            _ => throw new ScriptException($"there is no condition \"{kind}\""),
        };
    }

    private static IEnumerable<string> Windows(Runtime runtime) => runtime.Interface.Canvases.Select(canvas => canvas.Object.Name);

    private static string Listed(IEnumerable<string> names) =>
        string.Join(", ", names.Select(name => $"\"{name}\"").DefaultIfEmpty("none"));

    private static bool HasObject(Runtime runtime, string name) =>
        HasActive(runtime.Scenes.Active.Root, name) || HasActive(runtime.Scenes.Active.Loose, name) || HasActive(runtime.Survivors, name);

    private static bool HasActive(SceneObject root, string name) =>
        root.IsActive && root.Children.Any(child => (child.IsActive && child.Name == name) || HasActive(child, name));
}
