using Gloamvale.Engine.Interface.Pointing;

namespace Gloamvale.Game.Ui.Framework.Widgets;

/// <summary>Hears a click on an element or collider that is no button.</summary>
public sealed class OnClickInvoker : Component, IPointerTarget
{
    public Action? OnClick { get; set; }

    void IPointerTarget.OnPointerClick(in PointerEvent pointer) => OnClick?.Invoke();

    protected override void OnAttach() => Object.Get<Element>()?.CatchesPointer = true;
}
