/*
 * Places a working control panel on a board in the world, and a live picture of the world in a
 * corner of the screen. The controls on the board act on objects made earlier in Build, the crate,
 * the hint and the camera's DrunkEffect, so those have to come first. A second camera, the
 * lookout, draws into a picture that the preview canvas shows.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Gallery.Interface;

/// <summary>The interface in the world, and the world in the interface.</summary>
public sealed class WorldInterfaceGallery : SceneDefinition
{
    public override string Name => "Gallery/WorldInterface";

    public override void Build(Scene scene)
    {
        scene.AddLawn();
        var hint = scene.AddHint("Use the board, or click the crate");
        var eye = FreeCamera.AddTo(scene, new Vector3(0, 1.6f, -3), new Vector3(0, 1.3f, 0)).Object;
        eye.Layer = Layers.Player;
        eye.Add(new SphereCollider { Radius = 0.3f });
        // Kinematic, so the camera has a body and a collider for physics to notice, but forces do
        // not push it about.
        eye.Add(new Body { IsKinematic = true });
        var dizzy = eye.Add(new DrunkEffect { TimeToDrunkIn = 1.5f });

        var crate = scene.Root.AddBlock(new Vector3(1.6f, 0.4f, 0.6f), new Vector3(0.8f), 0xB07A45);
        crate.Add<OnClickInvoker>().OnClick = () => hint.Text = "The crate is nailed shut";
        scene.Add("Sign", new Vector3(1.6f, 1.15f, 0.6f)).Add<BillboardTextView>().SetText("A crate");

        // The scale turns the canvas's units into world units: 900 by 700 at 0.002 makes a board
        // 1.8 wide and 1.4 high.
        var board = scene.Add("Board", new Vector3(-1, 1.4f, 0));
        (board.Angles, board.LocalScale) = (new Vector3(0, -30, 0), new Vector3(0.002f));
        var panel = board.Add(new WorldCanvas { ReferenceSize = new Vector2(900, 700), Sharpness = 1 }).AddPanel().Filling(50);
        panel.AddTitle("On the board");
        // The value is multiplied into degrees about the upright axis, so 0.5 turns the crate by
        // 90.
        panel.AddCaptionedRow("Turn the crate").AddSlider("Turn", 340).Changed += value => crate.Angles = new Vector3(0, value * 180, 0);
        panel.AddCaptionedRow("Dizzy").AddToggle("Dizzy").Changed += isOn =>
        {
            dizzy.IsDrunk = true;
            (isOn ? (Action)dizzy.StartDrunkIn : dizzy.StartDrunkOut)();
        };
        panel.AddRow().AddButton("Knock", "Knock").Clicked += () => hint.Text = "Nobody answers";

        var lookout = scene.Add("Lookout", new Vector3(3, 1.6f, -0.8f));
        lookout.LookAt(crate.Position);
        // The camera draws 256 by 192 and the preview shows it at 384 by 288, one and a half times
        // as large in the same 4:3 shape. Change one without the other and the view is stretched.
        var picture = lookout.Add(new Camera { Target = Picture.ForCamera(256, 192) }).Target!;
        scene.Add("Preview").Add<Canvas>().AddWell().At(Anchor.TopRight, -24, 24).Padded(14).AddImage("View", new PictureArtwork(picture))
            .Sized(384, 288);
    }
}
