using Gloamvale.Engine.Interface.Controls;

namespace Gloamvale.Scripting.State;

/// <summary>What the next press of Enter or the pad's south button works on: its window, its name and what stands on it.</summary>
public sealed class FocusField : IStateField
{
    public string Name => "focus";

    public object? Read(Runtime runtime) =>
        runtime.Interface.Focused is { } control
            ? $"{WindowOf(control)}: {control.Object.Name} {control.Object.GetInChildren<Label>()?.PlainText}".TrimEnd()
            : null;

    private static string? WindowOf(Control control) => control.Object.GetInParents<Canvas>()?.Object.Name;
}
