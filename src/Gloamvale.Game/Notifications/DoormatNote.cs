/*
 * Shows a missed notification as a paper note on a doormat at the bottom of the menu. Open takes
 * the notification as its open data, fills the view and begins to listen for opened windows;
 * OnClose ends that. A click on the note reaches OnEvent, which has the notification's command run
 * through the adapter and the listener.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Menu;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;
using SkiaSharp;

namespace Gloamvale.Game.Notifications;

/// <summary>The newest notification that the player has missed, on the menu's doormat. He may pick it up or leave it.</summary>
public sealed class DoormatNote(
    DoormatNoteView view, IWindowHandler windows, DesktopNotificationAdapter adapter, PushNotificationListener listener)
    : MenuBar<DoormatNoteView>(view, windows), DoormatNoteView.IBtnClick
{
    private ScheduledNotification _missed;

    public override void Open(object? openData)
    {
        // Open data of another type, or none, gives an empty notification: no texts, and no
        // arguments for OnWindowOpened to match.
        _missed = openData as ScheduledNotification? ?? default;
        ConcreteView.Show(_missed);
        WindowHandler.OpenWindowEvent += OnWindowOpened;
    }

    public override void OnClose() => WindowHandler.OpenWindowEvent -= OnWindowOpened;

    public void OnEvent()
    {
        Close();
        // Has to come before the listener's turn, since it moves the missed notification to where
        // the listener looks for a received one.
        adapter.OpenMissed();
        listener.ProcessReceivedNotification();
    }

    /// <summary>The note goes once the window is open to which it would lead.</summary>
    private void OnWindowOpened(WindowType window)
    {
        // Compares the window's enum name with the arguments: "Shop" among them closes the note
        // when WindowType.Shop opens. Null arguments match nothing.
        if (_missed.intent.arguments?.Contains($"{window}") == true)
            Close();
    }
}

[WindowTemplate(WindowType.MainMenuNote, WindowAttribute.IgnoreSort)]
public sealed class DoormatNoteView : ViewUi<DoormatNote, DoormatNoteView.IBtnClick>
{
    private static readonly Artwork Mat = new DrawnArtwork(new Vector2(620, 120), DrawMat) { Bleed = 12 };

    private Button _note = null!;
    private Label _title = null!;
    private Label _text = null!;

    public interface IBtnClick : IEvent<IBtnClick>;

    public override WindowCanvasConfig CanvasConfig => MenuLayout.SideBar;

    public void Show(ScheduledNotification missed)
    {
        (_title.Term, _text.Term) = (missed.title, missed.description);
        // Begins 74 units away from its resting place, from 40 to -34, so each Show plays the
        // slide anew.
        _note.Position = new Vector2(0, 40);
        _note.Object.MoveLocalTo(new Vector3(0, -34, 0), 0.5f).Eased(Ease.OutBack).Unscaled();
    }

    protected override void Build(Element root)
    {
        var mat = root.AddImage("Doormat", Mat).At(Anchor.Bottom, -40, -14).Sized(620, 120);
        // The offset of -34 is also the target of the move in Show; change both together.
        _note = mat.AddControl<Button>("Note", Paper.Slip, growth: 0.03f).At(Anchor.Bottom, 0, -34).Sized(500).Turned(-2);
        _note.Color = Paper.Cream;
        _note.LaidOut(new Column(2)).Padded(new Insets(26, 14, 26, 16));
        _title = _note.AddStyled("Title", null, SkinText.Lettered, 30, Paper.Ink);
        _text = _note.AddStyled("Text", null, SkinText.Handwritten, 27, Paper.Ink);
        OnClick(_note, this.Event1);
    }

    private static void DrawMat(SKCanvas canvas, Vector2 size)
    {
        // The corners follow from the size: at 620 by 120 the upper edge runs from x 49.6 to 570.4
        // and the lower one from 4 to 616, which makes the mat look as if it lay on the floor.
        using var mat = Sketch.Polygon(new(size.X * 0.08f, 6), new(size.X * 0.92f, 4), new(size.X - 4, size.Y - 6), new(4, size.Y));
        canvas.Shadow(mat, 6, 6);
        canvas.Outline(mat, SkinColors.Ink, 8);
        canvas.Fill(mat, Color.Hex(0x6F4529), Color.Hex(0x9A6A42));
        using var rim = Sketch.Polygon(
            new(size.X * 0.12f, 18), new(size.X * 0.88f, 16), new(size.X * 0.94f, size.Y - 20), new(size.X * 0.06f, size.Y - 16));
        canvas.Outline(rim, Color.Hex(0x4E2F1C), 4);
    }
}
