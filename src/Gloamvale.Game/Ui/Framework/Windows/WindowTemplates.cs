using System.Reflection;

namespace Gloamvale.Game.Ui.Framework.Windows;

/// <summary>Makes a view class the template of a window.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public sealed class WindowTemplateAttribute(WindowType type, params WindowAttribute[] attributes) : Attribute
{
    public WindowType Type => type;

    public WindowAttribute[] Attributes => attributes;
}

/// <summary>Files the templates of windows in the content catalogue.</summary>
public static class WindowTemplates
{
    public static string KeyOf(WindowType type) => $"Windows/{type}";

    public static void AddWindows(this ContentCatalog content, Assembly assembly)
    {
        foreach (var viewType in AttributedMembers.With<WindowTemplateAttribute>(assembly).Cast<Type>())
        {
            foreach (var template in viewType.GetCustomAttributes<WindowTemplateAttribute>())
                content.AddWindow(template.Type, () => (ScenarioView)Activator.CreateInstance(viewType)!, template.Attributes);
        }
    }

    public static void AddWindow(
        this ContentCatalog content, WindowType type, Func<ScenarioView> newView, params WindowAttribute[] attributes) =>
        content.AddTemplate(KeyOf(type), root =>
        {
            var view = newView();
            (view.Type, view.Attributes) = (type, attributes);
            root.Add(view);
        });
}
