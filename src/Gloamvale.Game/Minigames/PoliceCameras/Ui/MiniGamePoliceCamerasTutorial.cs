/*
 * Shows one page of the camera minigame's rules as a modal dialog. A single view class serves five
 * window types, and ShowPage picks the words, picture and key hint by the Type it was opened as.
 * The controller keeps the open data as its Answer and fills the page before the base class opens
 * the window. The Ok button and the close button both raise ICloseClick, which comes back to the
 * controller and closes the page.
 */
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Results;
using Gloamvale.Game.Ui.Skin;
using static Gloamvale.Game.Minigames.PoliceCameras.Ui.HudMiniGamePoliceCamerasView;

namespace Gloamvale.Game.Minigames.PoliceCameras.Ui;

/// <summary>
/// The reward popup of this minigame listens to it too, so a change here reaches both windows.
/// </summary>
public interface ICloseClick : IEvent<ICloseClick>;

/// <summary>One page of the rules. Its open data is what to call when it has been read.</summary>
public sealed class MiniGamePoliceCamerasTutorialController(MiniGamePoliceCamerasTutorialView view, IWindowHandler windows)
    : ResultPopup<MiniGamePoliceCamerasTutorialView>(view, windows), ICloseClick
{
    public override void Open(object? openData)
    {
        // Open data that is null or not an Action leaves Answer null.
        Answer = openData as Action;
        ConcreteView.ShowPage();
        base.Open(openData);
    }

    public void OnEvent() => Close();
}

[WindowTemplate(WindowType.TutorialPolicemanMiniGame1, WindowAttribute.Modal, WindowAttribute.AsTransient)]
[WindowTemplate(WindowType.TutorialPolicemanMiniGame2, WindowAttribute.Modal, WindowAttribute.AsTransient)]
[WindowTemplate(WindowType.TutorialPolicemanMiniGame3, WindowAttribute.Modal, WindowAttribute.AsTransient)]
[WindowTemplate(WindowType.TutorialPolicemanMiniGame4, WindowAttribute.Modal, WindowAttribute.AsTransient)]
[WindowTemplate(WindowType.TutorialPolicemanMiniGame5, WindowAttribute.Modal, WindowAttribute.AsTransient)]
public sealed class MiniGamePoliceCamerasTutorialView : ViewUi<MiniGamePoliceCamerasTutorialController, ICloseClick>
{
    private static readonly Key[] NoKeys = [];

    private Label _title = null!;
    private Label _text = null!;
    private Image _icon = null!;
    private KeyCap _key = null!;

    /// <summary>
    /// The key cap is shown only for a page with keys: the first gets NoKeys and hides it, the
    /// second shows NextKeys. The fifth page is the default arm, so a window type added above
    /// without an arm of its own would show the fifth page's words.
    /// </summary>
    public void ShowPage()
    {
        (_title.Term, _text.Term, _icon.Artwork, var keys) = Type switch
        {
            WindowType.TutorialPolicemanMiniGame1 => ("CAMERAS_TUTORIAL_1", "CAMERAS_TUTORIAL_1_TEXT", HudIcons.Binocular, NoKeys),
            WindowType.TutorialPolicemanMiniGame2 => ("CAMERAS_TUTORIAL_2", "CAMERAS_TUTORIAL_2_TEXT", Icons.Photo, NextKeys),
            WindowType.TutorialPolicemanMiniGame3 => ("CAMERAS_TUTORIAL_3", "CAMERAS_TUTORIAL_3_TEXT", Glyph, ModeKeys),
            WindowType.TutorialPolicemanMiniGame4 => ("CAMERAS_TUTORIAL_4", "CAMERAS_TUTORIAL_4_TEXT", Icons.Warning, NoKeys),
            _ => ("CAMERAS_TUTORIAL_5", "CAMERAS_TUTORIAL_5_TEXT", Bolt, ShockKeys),
        };
        (_key.Shown, _key.Keys) = (keys.Length > 0, () => keys);
    }

    /// <summary>
    /// The title and icon set here only hold the place until ShowPage overwrites them.
    /// </summary>
    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("CAMERAS_TUTORIAL_1");
        var sign = dialog.Body.AddRow(24);
        _title = dialog.Title;
        _icon = sign.AddIcon(Glyph, 140, SkinColors.Amber);
        _key = sign.AddKeyCap();
        _text = dialog.AddMessage();
        OnClick(dialog.Buttons.AddButton("Ok", "CAMERAS_TUTORIAL_OK"), () => this.Event1());
        OnClick(dialog.CloseButton, () => this.Event1());
    }
}
