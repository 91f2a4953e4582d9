/*
 * Explains the season pass in a window with three drawings: a finished job, points on a bar and a
 * prize on a rope. AddDrawing makes a slip with an empty scene and words below, and the extension
 * methods of SeasonDrawings fill that scene. The controller pauses the game while the window is
 * open, and the view's button reaches it through OnEvent, which closes the window.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.SeasonPass;

public sealed class VexelPassInfoPopupController(VexelPassInfoPopupView view, IWindowHandler windows, TimeManager time)
    : Controller<VexelPassInfoPopupView>(view, windows), VexelPassInfoPopupView.IBtnClick
{
    /// <summary>
    /// The controller hands itself over as the one who pauses, and OnClose must resume with the
    /// same object.
    /// </summary>
    public override void Open(object? openData) => time.PauseGame(this);

    public override void OnClose() => time.ResumeGame(this);

    public void OnEvent() => Close();
}

/// <summary>The season in three drawings.</summary>
[WindowTemplate(WindowType.VexelPassInfoPopup, WindowAttribute.Modal)]
public sealed class VexelPassInfoPopupView : ViewUi<VexelPassInfoPopupController, VexelPassInfoPopupView.IBtnClick>
{
    private Image _tint = null!;
    private Image _sheet = null!;

    public interface IBtnClick : IEvent<IBtnClick>;

    public override Task OnPop()
    {
        this.ScaleFadeIn(_tint, _sheet, 0.2f);
        return base.OnPop();
    }

    protected override void Build(Element root)
    {
        _tint = root.AddTint();
        _sheet = root.AddSheet(1380).Padded(new Insets(120, 56, 60, 50));
        _sheet.AddInkHeading("PASS_INFO_TITLE", 58);
        var row = _sheet.Add("Drawings").LaidOut(new Row(24));
        AddDrawing(row, "PASS_INFO_1", -2).AddJob();
        row.AddIcon(Icons.Right, 60, Paper.Pencil);
        AddDrawing(row, "PASS_INFO_2", 1).AddPoints();
        row.AddIcon(Icons.Right, 60, Paper.Pencil);
        AddDrawing(row, "PASS_INFO_3", -1).AddPrize();
        OnClick(_sheet.Add("Buttons").LaidOut(new Row()).AddButton("Close", "POP_BUT_OK"), this.Event1);
    }

    /// <summary>
    /// Returns the empty scene and not the slip around it, so that what the caller draws stays
    /// within the 270 units above the words.
    /// </summary>
    private static Element AddDrawing(Element row, string term, float turn)
    {
        var slip = row.AddSlip("Drawing", Color.White).Growing().Padded(new Insets(18, 18, 18, 14)).Turned(turn);
        var drawing = slip.Add("Scene").Sized(null, 270);
        slip.AddStyled("Words", term, SkinText.Handwritten, 34, Paper.Ink).Sized(null, 96);
        return drawing;
    }
}

internal static class SeasonDrawings
{
    public static void AddJob(this Element scene)
    {
        var note = scene.AddSlip("Note", Color.Hex(0xFFF3B8)).At(Anchor.Center).Sized(250, 210).Turned(4);
        note.AddIcon(Picture(scene, "Pictures/Portraits/Mary"), 120);
        // The full bar belongs with the stamp below: the job is shown as done.
        note.AddProgressBar(22).Value = 1;
        scene.AddStamp().At(Anchor.BottomRight, -6, -14);
    }

    public static void AddPoints(this Element scene)
    {
        // The tilt follows from the place: the stars at -88 and 88 turn by about -9.8 and 9.8
        // degrees, the middle one not at all.
        foreach (var (x, y, size) in ((float, float, float)[])[(-88, 24, 84), (0, -30, 116), (88, 20, 92)])
            scene.AddIcon(Icons.GoldStar, size).At(Anchor.Center, x, y).Turned(x / 9);
        scene.AddProgressBar(34).Spanning(Anchor.BottomLeft, Anchor.BottomRight, new Insets(20, 0))
            .With(bar => (bar.Value, bar.Position) = (0.7f, new Vector2(0, -16)));
    }

    public static void AddPrize(this Element scene)
    {
        scene.AddImage("Rope", SeasonArt.Rope(160, 320)).Spanning(Anchor.TopLeft, Anchor.TopRight).Sized(null, 30);
        var prize = scene.AddSlip("Prize", SkinColors.Amber.Lighter(0.35f)).At(Anchor.Top, 0, 34).Sized(190, 200).Turned(3);
        prize.AddIcon(Picture(scene, "Pictures/Items/Gift"), 140);
        scene.AddImage("Peg", SeasonArt.Peg).At(Anchor.Top, 0, 10).Sized(18, SeasonArt.PegHeight);
    }

    /// <summary>
    /// The keys are written out in the methods above, so these pictures have to stay in the content
    /// under the same names.
    /// </summary>
    private static PictureArtwork Picture(Element scene, string key) => new(scene.Runtime.Content.Require<Picture>(key));
}
