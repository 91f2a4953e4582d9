using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Pointing;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Tests.Game.Ui;

/// <summary>Names what is wrong with the interface as it stands: texts that can't be read whole, controls that can't be reached.</summary>
internal sealed class ScreenAudit(TestRuntime test)
{
    /// <summary>In units. A line's box is a little higher than its letters, and the box of a turned one a little wider.</summary>
    private const float Slack = 6;

    /// <summary>After a list was scrolled, labels that hang in it sway for so long.</summary>
    private const float SwaySeconds = 2;

    private static readonly Key[] Cross = [Key.PadUp, Key.PadDown, Key.PadLeft, Key.PadRight];
    private static readonly Key[] Arrows = [Key.Up, Key.Down, Key.Left, Key.Right];
    private static readonly Vector2[] Ways = [-Vector2.UnitY, Vector2.UnitY, -Vector2.UnitX, Vector2.UnitX];

    /// <summary>These do what a button beside them does: a click outside closes, and the shoulder buttons go along the belt.</summary>
    private static readonly string[] SecondWays = ["Background", "Outside", "Shield", "Commercial", "Belt1", "Belt2", "Belt3", "Belt4"];

    /// <summary>Left out, as only developers have this button, and they have a keyboard.</summary>
    private const string CheatButton = "Cheats";

    private InterfaceSystem Ui => test.Runtime.Interface;

    public IEnumerable<string> TextFaults()
    {
        var list = Ui.Keyed;
        var labels = list.Items.ToArray()
            .Where(item => item is { Element: Label { IsLive: true, PlainText: not "" } label, Tint.A: > 0.1f } && label.Color.A > 0.1f)
            .Select(item => (Item: item, Label: (Label)item.Element, Lines: ((Label)item.Element).Lines(item.Size).Transform(item.Matrix)))
            .ToList();
        foreach (var (index, (item, label, lines)) in labels.Index())
        {
            var slack = Slack * item.Density;
            var ground = label.Parent?.Object.GetInParents<Image>();
            var fault =
                label.Block.CutsWord ? "breaks a word"
                : !Holds(new Rect(default, item.Size), label.Lines(item.Size), Slack) ? "overflows its label"
                : !Holds(item.Clip, lines, slack) && !Holds(RoomOf(item), lines, slack) ? "is cut off"
                : ground is not null && IsLaidOutIn(label, ground) && !Holds(ground.ScreenRect, lines, slack) ? "overflows its ground"
                : label.FittedFontSize * ScaleOf(item) < SkinText.SmallestSize * Ui.ScreenSize.Y / 1080 * 0.95f ? "is tiny"
                : labels.Skip(index + 1).Where(other => other.Item.Order == item.Order)
                    .Where(other => !Seen(lines, item).Intersect(Seen(other.Lines, other.Item)).Inset(slack).IsEmpty)
                    .Select(other => $"lies under \"{other.Label.PlainText}\"").FirstOrDefault();
            if (fault is not null)
                yield return $"\"{label.PlainText}\" {fault}";
        }
    }

    /// <summary>Controls whose row is too long for its frame, and so stands out on both sides.</summary>
    public IEnumerable<string> FrameFaults() =>
        Ui.Keyed.Items.ToArray().Select(item => item.Element).OfType<Control>().Where(control => control.IsLive && !FitsInLine(control))
            .Select(control => $"{control.Object.Name} leaves its frame");

    /// <summary>While the game has the pointer, a control needs a key. Otherwise the focus must get there, and the mouse too.</summary>
    public IEnumerable<string> ReachFaults(bool byPad)
    {
        var usable = Usable();
        var lists = Ui.Keyed.Items.ToArray().Select(item => item.Element).OfType<ScrollArea>()
            .ToDictionary(list => list, list => list.Offset);
        List<string> jumps = [];
        var reached = test.Runtime.Input.IsPointerCaught ? [] : Walk(byPad ? Cross : Arrows, jumps);
        foreach (var jump in jumps)
            yield return jump;
        foreach (var control in usable.Where(control => control.Object.Name != CheatButton && !SecondWays.Contains(control.Object.Name)))
        {
            var hasKey = control is Button button && button.Keys.Any(key => key >= Key.PadSouth == byPad);
            var isPressedByItsCard = !control.Focusable && reached.Exists(card => control.Object.IsWithin(card.Object));
            if (!hasKey && !isPressedByItsCard && !reached.Contains(control))
                yield return $"{control.Object.Name} can't be reached by {(byPad ? "pad" : "keys")}";
            if (byPad && control is TextField { AddBoard: null })
                yield return $"{control.Object.Name} can't be written into by pad";
            if (reached.Contains(control) && control.FocusMark is null)
                yield return $"{control.Object.Name} doesn't show its focus";
        }

        foreach (var control in usable.Where(control => !byPad && reached.Contains(control)))
        {
            control.Object.GetInParents<ScrollArea>()?.Reveal(control);
            test.Step();
            if (!IsInView(control))
                test.Run(SwaySeconds);
            if (!IsInView(control))
                yield return $"{control.Object.Name} can't be brought into view";
        }

        foreach (var (list, offset) in lists)
            list.Offset = offset;
    }

    private Control? AfterAnotherWindow()
    {
        var cover = test.AddCanvas(order: short.MaxValue);
        cover.AddImage("Tint").Filling().CatchesPointer = true;
        test.Step(2);
        cover.Object.Destroy();
        test.Step(2);
        return Ui.Focused;
    }

    /// <summary>True as well for a control that is gone by now, like a battle that has left its list.</summary>
    private bool IsInView(Control control)
    {
        if (Ui.Keyed.IndexOf(control) is not (>= 0 and var index))
            return true;

        var item = Ui.Keyed.Items[index];
        return Holds(item.Clip, item.Bounds, Slack * item.Density);
    }

    private static bool Holds(Rect outer, Rect inner, float slack) =>
        outer.Inset(-slack).Contains(inner.Position) && outer.Inset(-slack).Contains(inner.End);

    private static Rect Seen(Rect lines, in Placement item) => lines.Intersect(item.Clip);

    /// <summary>Pixels of the screen to one of the element's units.</summary>
    private static float ScaleOf(in Placement item)
    {
        var (from, to) = (Vector2.Transform(Vector2.Zero, item.Matrix), Vector2.Transform(Vector2.UnitY, item.Matrix));
        return item.Element.Object.GetInParents<WorldCanvas>() is { } world
            ? (world.ToScreen(to) - world.ToScreen(from))?.Length() ?? 0
            : Vector2.Distance(from, to);
    }

    /// <summary>Elements that are anchored instead, like a title on its ribbon, may stick out.</summary>
    private static bool IsLaidOutIn(Element element, Element ground) =>
        element == ground || (element is { IgnoresLayout: false, Parent.Layout: not null } && IsLaidOutIn(element.Parent, ground));

    private static bool FitsInLine(Element element) =>
        element is not { IgnoresLayout: false, Parent: { Layout: not null } parent }
        || (Holds(new Rect(default, parent.Size).Inset(parent.Padding), element.Frame, Slack) && FitsInLine(parent));

    /// <summary>Where the element must lie. In a list that is the whole content, since it can be scrolled.</summary>
    private static Rect RoomOf(in Placement item)
    {
        if (item.Element.Object.GetInParents<ScrollArea>() is not { Content.ScreenRect: var all } list)
            return item.Clip;
        return list.IsHorizontal ? item.Clip with { X = all.X, Width = all.Width } : item.Clip with { Y = all.Y, Height = all.Height };
    }

    private List<Control> Usable() =>
        [.. Ui.Keyed.Items.ToArray().Where((_, index) => Ui.Keyed.CanUse(index)).Select(item => item.Element).OfType<Control>()];

    private static Control? PassedOver(Control from, Control to, Vector2 way, List<(Control Control, Rect Place)> seen)
    {
        var (start, end) = (seen.Find(each => each.Control == from).Place, seen.Find(each => each.Control == to).Place);
        return start.IsEmpty || end.IsEmpty ? null : seen.Find(each =>
            !each.Control.Object.IsWithin(from.Object) && !each.Control.Object.IsWithin(to.Object)
                && !to.Object.IsWithin(each.Control.Object)
            && Gap(start, each.Place, way) > -Slack && Gap(each.Place, end, way) > -Slack
            && Math.Max(Gap(start, each.Place, new(way.Y, way.X)), Gap(start, each.Place, -new Vector2(way.Y, way.X))) < -Slack).Control;
    }

    /// <summary>From the far edge of one to the near edge of the other.</summary>
    private static float Gap(Rect from, Rect to, Vector2 way) =>
        Vector2.Dot(to.Center - from.Center, way) - Vector2.Dot((to.Size + from.Size) / 2, Vector2.Abs(way));

    /// <summary>Presses every direction on every control that the focus comes to.</summary>
    private List<Control> Walk(Key[] directions, List<string> jumps)
    {
        // A key that does nothing, so that the focus shows. In a window that came unasked it shows only after an arrow.
        test.Press(directions == Cross ? Key.PadGuide : Key.F9);
        var first = Ui.Focused;
        var leadsOut = first is { IsDefault: false } && (first.StandsBack || first.Object.Name is "Close" or "Back");
        if (leadsOut && Usable().Exists(control => control is { Focusable: true, StandsBack: false }))
            jumps.Add($"The focus begins on {first!.Object.Name}");
        test.Press(directions[0]);
        List<Control> reached = first is null ? [] : [first];
        // A tab would turn the page during the walk. Each page has a picture of its own in the tour.
        var tabs = Usable().OfType<Button>()
            .Where(tab => tab.IsOption && tab.Object.GetInChildren<KeyCap>(includeInactive: true) is not null).ToList();
        tabs.ForEach(tab => tab.IsOption = false);
        // A step first scrolls a text that lies in its way to its end.
        var texts = Ui.Keyed.Items.ToArray().Select(item => item.Element).OfType<ScrollArea>()
            .Where(area => !FocusNeighbours.HasOthers(area, null)).ToList();
        var picked = Usable().OfType<Button>().Where(option => option is { IsOption: true, IsChosen: true }).ToList();
        for (var i = 0; i < reached.Count; i++)
        {
            Ui.Focused = reached[i];
            test.Step();
            if (directions == Cross && AfterAnotherWindow() != reached[i])
                jumps.Add($"A window that closes leaves the focus on {Ui.Focused?.Object.Name} and not on {reached[i].Object.Name}");
            var seen = Usable().Where(control => control.Focusable && IsInView(control))
                .Select(control => (control, control.ScreenRect)).ToList();
            foreach (var (direction, way) in directions.Zip(Ways))
            {
                Ui.Focused = reached[i];
                texts.ForEach(text => text.Fraction = way.X + way.Y > 0 ? 1 : 0);
                test.Step();
                test.Press(direction);
                if (Ui.Focused is { IsChosen: false } to && PassedOver(reached[i], to, way, seen) is { } passed)
                    jumps.Add($"{direction} from {reached[i].Object.Name} to {to.Object.Name} passes over {passed.Object.Name}");
                if (Ui.Focused is { } next && !reached.Contains(next))
                    reached.Add(next);
                if (Ui.Focused is Button { IsOption: true, IsChosen: false } option && option != reached[i])
                    jumps.Add($"{direction} from {reached[i].Object.Name} comes to {option.Object.Name}, and leaves another one picked");

                // Left and right move a slider itself.
                if (Ui.Focused is { } there && there != reached[i] && (way.X == 0 || there is not (Slider or Toggle)))
                {
                    test.Press(directions[Array.IndexOf(Ways, -way)]);
                    if (Ui.Focused != reached[i])
                        jumps.Add($"A step back from {there.Object.Name} leads to {Ui.Focused?.Object.Name} and not "
                            + $"to {reached[i].Object.Name}");
                }

                foreach (var before in picked.Where(option => !option.IsChosen))
                    before.Click();
            }
        }

        tabs.ForEach(tab => tab.IsOption = true);
        Ui.Focused = first;
        test.Step();
        return reached;
    }
}
