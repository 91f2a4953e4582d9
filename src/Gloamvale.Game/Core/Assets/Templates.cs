using System.Reflection;

namespace Gloamvale.Game.Core.Assets;

/// <summary>
/// Makes a template of a component class, which is then its root's one component, or of a static method that fills a root.
/// Left out, the key is the name of the class that carries the attribute or the method.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method, AllowMultiple = true, Inherited = false)]
public sealed class TemplateAttribute(string? key = null) : Attribute
{
    public string? Key => key;

    public string? Label { get; init; }
}

/// <summary>A family of templates that is made from a table. The class is found by itself, and needs an empty constructor.</summary>
public interface ITemplateSet
{
    void AddTo(ContentCatalog content);
}

public static class Templates
{
    private const BindingFlags OwnStatics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Files every template that the assembly declares in the content catalogue.</summary>
    public static void AddTemplates(this ContentCatalog content, Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
        {
            if (!type.IsAbstract && type.IsAssignableTo(typeof(ITemplateSet)))
                ((ITemplateSet)Activator.CreateInstance(type)!).AddTo(content);
            foreach (var template in type.GetCustomAttributes<TemplateAttribute>())
                content.Add(template, type, root => root.Add((Component)Activator.CreateInstance(type)!));
            foreach (var method in type.GetMethods(OwnStatics))
            {
                foreach (var template in method.GetCustomAttributes<TemplateAttribute>())
                    content.Add(template, type, method.CreateDelegate<Action<SceneObject>>());
            }
        }
    }

    private static void Add(this ContentCatalog content, TemplateAttribute template, Type owner, Action<SceneObject> build)
    {
        var key = template.Key ?? owner.Name;
        if (content.Has<Template>(key))
            throw new InvalidOperationException($"{owner.Name} declares the template \"{key}\", which exists already.");

        content.AddTemplate(key, build);
        if (template.Label is { } label)
            content.Label(label, key);
    }
}
