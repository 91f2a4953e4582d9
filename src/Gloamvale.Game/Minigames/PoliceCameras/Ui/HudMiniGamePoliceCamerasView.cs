/*
 * Builds the screen of the camera game and shows what its controller sends. Build makes the
 * elements that the setters write to, so none of them may be called before it. Buttons and their
 * keys raise IBtnClick events with a BtnType, and the controller decides what they do. Only the
 * clock is worked out here: Update counts down from the value given to StartTimer until the result
 * banner shows.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Minigames.PoliceCameras.Ui;

[WindowTemplate(WindowType.MinigamePoliceCamerasHud, WindowAttribute.IgnoreSort)]
public sealed class HudMiniGamePoliceCamerasView : ViewUi<HudMiniGamePoliceCameras, IBtnClick>, IUpdate
{
    public static readonly Key[] NextKeys = [Key.E, Key.PadRightShoulder];
    public static readonly Key[] ModeKeys = [Key.MouseRight, Key.Space, Key.PadNorth];
    public static readonly Key[] ShockKeys = [Key.MouseLeft, Key.PadRightTrigger];
    public static readonly Artwork Bolt = Icons.Sign("", "M14 2.5 5.5 13.5H11L9.5 21.5 18.5 10H13Z");
    public static readonly Artwork Glyph = Icons.Sign(GlyphPictures.Eye, width: 2);

    private static readonly Artwork Frame = Icons.Sign("M2 7V2H7M17 2H22V7M22 17V22H17M7 22H2V17", width: 1);

    private Element _controls = null!;
    private Element _recGroup = null!;
    private Element _lookGoal = null!;
    private Element _shockGoal = null!;
    private ClockPlate _timer = null!;
    private ResultBanner _gameOverOverlay = null!;
    private Label _glyphs = null!;
    private Label _cameraNumber = null!;
    private Label _room = null!;
    private Button _shockButton = null!;
    private Image _reticleFrame = null!;
    private Image _reticleIcon = null!;
    private Element _warning = null!;
    private float _timeLeft;

    public override WindowCanvasConfig CanvasConfig => HudLayout.Canvas;

    public void SetWarning(bool isShown) => _warning.Shown = isShown;

    public void SetUiControlAlpha(float opacity) => _controls.Opacity = opacity;

    public void StartTimer(float seconds) => _timeLeft = seconds;

    public void SetGlyphsCollected(int current, int max) => _glyphs.Text = $"{current}/{max}";

    /// <summary>
    /// A room without a case, None included, is named as the hallway. The room is set as a term,
    /// unlike the number, which is plain text.
    /// </summary>
    public void SetCamera(int number, int count, PoliceCamerasRoom room) =>
        (_cameraNumber.Text, _room.Term) = ($"{number}/{count}", room switch
        {
            PoliceCamerasRoom.Kitchen => "CAMERAS_ROOM_KITCHEN",
            PoliceCamerasRoom.Upstairs => "CAMERAS_ROOM_UPSTAIRS",
            PoliceCamerasRoom.Sideroom => "CAMERAS_ROOM_SIDEROOM",
            _ => "CAMERAS_ROOM_HALLWAY",
        });

    public void SetGameOverOverlay(EndGameReason result)
    {
        _gameOverOverlay.Show(result, "CAMERAS_WON", "CAMERAS_LOST", CamerasMinigameTimeHandler.EndingSeconds);
        // Read after Show, so the banner's new state decides: the recording mark and the reticle
        // are visible just while the banner is not. Hiding the frame also hides the icon inside
        // it.
        _recGroup.Shown = _reticleFrame.Shown = !_gameOverOverlay.Shown;
    }

    /// <summary>
    /// Outside shock mode the shock button stays in place but is faded to 0.4 and can't be pressed,
    /// and the goal text changes with it.
    /// </summary>
    public void SetCameraMode(bool isShock)
    {
        (_shockButton.Interactable, _shockButton.Opacity) = (isShock, isShock ? 1 : 0.4f);
        (_shockGoal.Shown, _lookGoal.Shown) = (isShock, !isShock);
    }

    /// <summary>
    /// On target the plus at 22 gives way to the bolt at 64, and frame and icon both turn amber.
    /// The size has to be set each time, since one image serves for both pictures.
    /// </summary>
    public void SetReadyForShock(bool isReady)
    {
        _reticleFrame.Color = _reticleIcon.Color = isReady ? SkinColors.Amber : SkinColors.Cream;
        _reticleIcon.Artwork = isReady ? Bolt : Icons.Plus;
        _reticleIcon.Sized(isReady ? 64 : 22, isReady ? 64 : 22);
    }

    public void Update()
    {
        // The clock freezes once the banner is up, leaving the time at which the game ended on
        // view.
        if (!_gameOverOverlay.Shown)
            _timeLeft = MathF.Max(0, _timeLeft - Clock.Delta);
        // The cast drops the fraction, so 59.9 seconds are shown as 59, and 0 appears during the
        // last second.
        _timer.ShowTime((long)_timeLeft);
    }

    protected override void Build(Element root)
    {
        _reticleFrame = root.AddIcon(Frame, 150).At(Anchor.Center);
        // A child of the frame, so that it stays centred in it and is shown and hidden with it.
        _reticleIcon = _reticleFrame.AddIcon(Icons.Plus, 22).At(Anchor.Center);
        (_lookGoal, _shockGoal) = (root.AddBrief("CAMERAS_GOAL_LOOK"), root.AddBrief("CAMERAS_GOAL_SHOCK"));
        _timer = root.AddClock();
        _timer.HasHours = true;
        // Starts hidden; SetWarning shows it as long as the controller reports the neighbour
        // coming.
        _warning = root.AddHudPlate("Warning").At(Anchor.Top, 0, 130).LaidOut(new Row()).Hidden();
        AddWord(_warning, "CAMERAS_WARNING").With(label => (label.FontSize, label.Color) = (44, SkinColors.Amber));

        var plate = root.AddHudPlate("Status").At(Anchor.TopLeft, HudLayout.Margin, HudLayout.Margin).LaidOut(new Column(6));
        var place = plate.AddRow(16);
        // The dot and its word share a row of their own, so that the banner can hide them while
        // camera number and room remain.
        _recGroup = place.AddRow(8);
        _recGroup.AddIcon(SkinArt.Dot, 24, SkinColors.Berry);
        AddWord(_recGroup, "CAMERAS_REC");
        (_cameraNumber, _room) = (AddWord(place), AddWord(place));
        var count = plate.AddRow(16);
        count.AddIcon(Glyph, 52, SkinColors.Amber);
        AddWord(count, "CAMERAS_GLYPHS");
        _glyphs = AddWord(count).With(label => (label.FontSize, label.Color) = (48, SkinColors.Amber));

        // Has to exist before the AddControl calls, which put their buttons in it.
        // SetUiControlAlpha fades this column as a whole; pause and leave hang on the root and
        // keep their opacity.
        _controls = root.AddColumn(14).At(Anchor.BottomRight, -HudLayout.Margin, -130);
        AddControl(BtnType.PrevCamera, "CAMERAS_PREVIOUS", [Key.Q, Key.PadLeftShoulder]);
        AddControl(BtnType.NextCamera, "CAMERAS_NEXT", NextKeys);
        AddControl(BtnType.SwitchMode, "CAMERAS_MODE", ModeKeys);
        // The only one of these buttons kept in a field, because SetCameraMode has to switch it on
        // and off.
        _shockButton = AddControl(BtnType.Shock, "CAMERAS_SHOCK", ShockKeys);
        OnClick(root.AddPauseButton(), () => this.Event1(BtnType.Pause));
        OnClick(root.AddLeaveButton(), () => this.Event1(BtnType.Close));
        _gameOverOverlay = root.AddResultBanner();
    }

    /// <summary>
    /// Without a term the label starts with no text of its own; camera number, room and glyph count
    /// are filled in by the setters.
    /// </summary>
    private static Label AddWord(Element parent, string? term = null) =>
        parent.AddHudText(term).With(label => (label.Wraps, label.FontSize) = (false, 32));

    /// <summary>
    /// The button takes its element's name from the enum value, and a click raises the event with
    /// that same value, so a new control needs a case in the controller's OnEvent.
    /// </summary>
    private Button AddControl(BtnType type, string term, Key[] keys) =>
        _controls.AddKeyButton($"{type}", term, keys).With(button => OnClick(button, () => this.Event1(type)));
}
