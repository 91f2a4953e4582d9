/*
 * Builds one canvas with three panels side by side and a status line at the bottom, so that each
 * sort of control can be tried by hand. Build hands the controls and the list a callback that
 * writes to the status line, and their click handlers report through it, while the text panel is
 * for looking at. The gem in the last panel shows dragging between parents: Slot and Piece never
 * refer to each other's state, but meet through the dragged object of the pointer event and the
 * gem's place in the object tree.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Engine.Interface.Pointing;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Gallery.Interface;

/// <summary>Every control, kind of text and fill, in the game's skin.</summary>
public sealed class InterfaceGallery : SceneDefinition
{
    public override string Name => "Gallery/Interface";

    public override void Build(Scene scene)
    {
        var canvas = scene.Add("Interface").Add<Canvas>();
        canvas.AddImage("Sky", SkinArt.Dusk).Filling();
        canvas.AddTitle().At(Anchor.Top, 0, 24).Text = "Odds and ends";
        var status = canvas.AddHudPlate().At(Anchor.Bottom, 0, -20).AddHudText().With(label => label.Text = "Mouse, arrow keys or pad");

        var panels = canvas.Add("Panels").LaidOut(new Row(28, Stretches: true)).Sized(1860, 830);
        // The weight of 1.15 gives the controls a little more of the row than the two panels after
        // it, which grow by the default.
        AddControls(panels.AddPanel().Growing(1.15f), text => status.Text = text);
        AddTexts(panels.AddPanel().Growing());
        AddLists(panels.AddPanel().Growing(), text => status.Text = text);
    }

    private static void AddControls(Element panel, Action<string> report)
    {
        var buttons = panel.Add("Buttons").LaidOut(new Grid(new Vector2(260, 90), 24));
        // The buttons come from the enum's values, so a new ButtonKind appears here by itself.
        // Each pass has its own kind, so each handler reports the right name.
        foreach (var kind in Enum.GetValues<ButtonKind>())
            buttons.AddButton($"{kind}", $"{kind}", kind).Clicked += () => report($"{kind} clicked");

        var icons = panel.AddRow(24);
        icons.AddIconButton("Key", Icons.Gift).With(button => button.Keys = [Key.G]).Clicked += () => report("G is this button's key");
        icons.AddIconButton("Locked", Icons.Lock).Interactable = false;
        var clock = icons.AddImage("Radial", SkinArt.Dot, SkinColors.Amber).Sized(88, 88);
        clock.FillDirection = FillDirection.Clockwise;
        var apple = icons.AddIcon(Icons.Apple, 88);

        panel.AddCaptionedRow("Grey apple", Icons.Star).AddToggle("Toggle").Changed += isOn => apple.Grey = isOn ? 1 : 0;
        var slider = panel.AddCaptionedRow("Fill", Icons.Clock).AddSlider("Slider", 340);
        slider.Changed += value => clock.Fill = value;
        // Assigned after the handler is attached, so that a change raised by this assignment
        // reaches the clock as well and the two start out alike.
        slider.Value = 0.7f;

        var choice = panel.AddCaptionedRow("Hour", Icons.Globe).AddDropDown("Hour", 340);
        choice.Options = [.. Enumerable.Range(1, 12).Select(hour => new DropDownOption($"{hour} o'clock"))];
        // The handler ignores its argument and asks the control for the chosen option, which may
        // be null; the text then ends after "is".
        choice.Changed += _ => report($"It is {choice.Chosen?.Text}");
        panel.AddCaptionedRow("Name", Icons.Chat).AddTextField("Name", "Who is there?", 340).Submitted += name =>
            report($"Good evening, {name}");
    }

    private static void AddTexts(Element panel)
    {
        panel.AddHeading("Text");
        panel.AddText().Text = "It <b>wraps</b>, takes <color=#FFB53F>colours</color>, and costs 30<sprite=0> or 2<sprite=1>.";
        panel.AddNote().Text = "Добрый вечер · Καλησπέρα · Chào buổi tối\nمساء الخير 2 · ערב טוב\n晚上好 · こんばんは · สวัสดีตอนเย็น";
        panel.AddWell().AddText().Sized(null, 80).Text = "The largest size at which all of this still fits its box";

        var signs = panel.Add("Icons").LaidOut(new Grid(new Vector2(46), 11));
        // Reflection finds the public fields of Icons, so a new icon shows up without a change
        // here. GetValue(null) works for static fields only and the cast expects an Artwork, so a
        // public field of another sort in Icons would throw while the scene is built.
        foreach (var field in typeof(Icons).GetFields())
            signs.AddIcon((Artwork)field.GetValue(null)!);
    }

    private static void AddLists(Element panel, Action<string> report)
    {
        var list = panel.AddScrollArea("List").Growing();
        foreach (var number in Enumerable.Range(1, 20))
        {
            var row = list.Content!.AddCardButton($"Door {number}");
            row.AddText().Text = $"Door {number}";
            row.Clicked += () => report($"Door {number} is locked");
        }

        panel.AddNote("Drag the gem to another slot");
        var slots = panel.AddRow(20);
        for (var i = 0; i < 3; i++)
            slots.AddWell($"Slot {i}").Sized(120, 120).With(slot => slot.CatchesPointer = true).Object.Add<Slot>();
        // The first child of the row is Slot 0, so the loop above must have run before this. The
        // gem becomes a child of the slot's element, and that parent is what a drop changes.
        slots.Object.Children[0].Require<Element>().AddIcon(Icons.Gem, 76).Named("Gem").With(gem => gem.CatchesPointer = true)
            .Object.Add<Piece>();
    }

    private sealed class Slot : Component, IDropTarget
    {
        /// <summary>
        /// Something dragged that has no Piece is ignored, as is a drop with nothing dragged.
        /// Without its world pose the gem takes its place from the new slot instead of staying
        /// where the pointer left it.
        /// </summary>
        public void OnDrop(in PointerEvent pointer) => pointer.Dragged?.Get<Piece>()?.Object.SetParent(Object, keepWorldPose: false);
    }

    private sealed class Piece : Component, IDragTarget
    {
        private Element Element => Object.Require<Element>();

        /// <summary>
        /// The dragged gem stops catching the pointer, since it would otherwise cover the slot
        /// beneath and keep the drop from it. The order override lifts it above its neighbours
        /// meanwhile.
        /// </summary>
        public void OnDragStart(in PointerEvent pointer) => (Element.IgnoresPointer, Element.OrderOverride) = (true, 1);

        /// <summary>
        /// The pointer is brought into the parent's space first, because Position counts from
        /// there. Taking off the centre of the frame keeps the middle of the gem under the pointer,
        /// and not its corner.
        /// </summary>
        public void OnDrag(in PointerEvent pointer) =>
            Element.Position = Element.Parent!.FromScreen(pointer.Position) - Element.Frame.Center;

        /// <summary>
        /// Undoes what OnDragStart and OnDrag set. With the offset back at its default the gem
        /// rests in whichever slot is its parent by then, so a drag that ends outside the slots
        /// sends it back to the old one.
        /// </summary>
        public void OnDragEnd(in PointerEvent pointer) =>
            (Element.IgnoresPointer, Element.OrderOverride, Element.Position) = (false, null, default);
    }
}
