using Gloamvale.Engine.Interface.Controls;

namespace Gloamvale.Game.Ui.Skin;

public static class SkinTabs
{
    private static readonly Key[] ToTheOneBefore = [Key.PadLeftShoulder];
    private static readonly Key[] ToTheNext = [Key.PadRightShoulder];

    /// <summary>
    /// LB and RB press the tabs beside the one in front, to which the focus comes from elsewhere, and say so to a pad. Arrows turn the
    /// pages too. With none in front RB presses the first.
    /// </summary>
    public static void BringToFront(this IEnumerable<Button> tabs, Button? front)
    {
        var shown = tabs.Where(tab => tab.Shown).ToList();
        var place = front is null ? -1 : shown.IndexOf(front);
        foreach (var (index, tab) in shown.Index())
        {
            (tab.IsChosen, tab.IsOption, tab.Keys) =
                (index == place, front is not null, index == place - 1 ? ToTheOneBefore : index == place + 1 ? ToTheNext : []);
            if (tab.Object.GetInChildren<KeyCap>() is null)
                tab.AddCornerKeyCap().Keys = () => tab.Keys;
        }
    }
}
