using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Hud.Bars;

/// <summary>Where on the screen each kind of hint stands.</summary>
public static class ScreenHintSlots
{
    /// <param name="byTheButtons">A stack that stands where the action buttons are.</param>
    /// <param name="belowMiddle">Another, above the belt.</param>
    public static Dictionary<ScreenHintType, ScreenHint> AddScreenHints(this Element root, Element byTheButtons, Element belowMiddle)
    {
        // Hints that share a corner stand above each other.
        var aboveMiddle = root.Add("Hints").StackAt(Anchor.Top, 0, 150);
        ScreenHint[] slots =
        [
            AddSlot(belowMiddle, ScreenHintType.Joystick, 34, SkinColors.Amber, 1000),
            AddSlot(belowMiddle, ScreenHintType.Main, 38, SkinColors.Cream, 1100),
            AddSlot(aboveMiddle, ScreenHintType.MissionMain, 36, SkinColors.Cream, 800),
            AddSlot(aboveMiddle, ScreenHintType.QuestMain, 36, SkinColors.Amber, 800),
            AddSlot(aboveMiddle, ScreenHintType.CenterBig, 48, SkinColors.Amber, 900),
            AddSlot(byTheButtons, ScreenHintType.Interact, 30, SkinColors.Amber, 440),
            AddSlot(byTheButtons, ScreenHintType.Throw, 30, SkinColors.Amber, 440),
            AddSlot(byTheButtons, ScreenHintType.SitJump, 30, SkinColors.Amber, 440),
        ];
        return slots.ToDictionary(slot => slot.HintType);
    }

    public static Element StackAt(this Element stack, Vector2 anchor, float x, float y) =>
        stack.At(anchor, x, y).LaidOut(new Column(14, Stretches: false) { Alignment = anchor });

    private static ScreenHint AddSlot(Element stack, ScreenHintType type, float fontSize, Color color, float width)
    {
        var plate = stack.AddHudPlate($"Hint{type}").Hidden();
        var text = plate.AddText().With(label => (label.FontSize, label.Color, label.MaxSize) = (fontSize, color, new Vector2(width, 400)));
        return new ScreenHint(type, plate, text);
    }
}
