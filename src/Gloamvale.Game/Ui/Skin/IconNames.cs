/*
 * Shows a name for icon buttons by asking them anew at each late update: the term of the one
 * pointed at goes onto the plate built in OnAttach, and without one the plate is hidden.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;

namespace Gloamvale.Game.Ui.Skin;

/// <summary>Says what the one of some icon buttons does that the pointer or the focus is on.</summary>
public sealed class IconNames : Element, ILateUpdate
{
    private Image _plate = null!;
    private Label _name = null!;

    public IReadOnlyList<(Button Button, string Term)> Buttons { get; set; } = [];

    public void LateUpdate()
    {
        string? term = null;
        for (var i = 0; i < Buttons.Count; i++)
        {
            // The search goes on after a match, so the last one in the list wins.
            if (Buttons[i].Button.IsPointedAt)
                term = Buttons[i].Term;
        }

        _plate.Shown = term is not null;
        if (term is not null)
            _name.Term = term;
    }

    protected override void OnAttach()
    {
        _plate = this.LaidOut(new Row()).AddHudPlate().Padded(new Insets(18, 6)).Hidden();
        _name = _plate.AddHudText().With(name => (name.FontSize, name.Wraps) = (30, false));
    }
}
