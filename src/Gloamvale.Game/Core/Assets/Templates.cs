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
    /// <summary>Files every template that the assembly declares in the content catalogue.</summary>
    public static void AddTemplates(this ContentCatalog content, Assembly assembly)
    {
        foreach (var set in DerivedTypes.Of<ITemplateSet>(assembly))
            ((ITemplateSet)Activator.CreateInstance(set)!).AddTo(content);
        foreach (var member in AttributedMembers.With<TemplateAttribute>(assembly))
        {
            var (owner, build) = member is MethodInfo method
                ? (method.DeclaringType!, method.CreateDelegate<Action<SceneObject>>())
                : ((Type)member, (Action<SceneObject>)(root => root.Add((Component)Activator.CreateInstance((Type)member)!)));
            foreach (var template in member.GetCustomAttributes<TemplateAttribute>())
                content.Add(template, owner, build);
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
