/*
 * Holds two stages for opening a skin box, each with its own camera. On the first, OnAttach builds
 * the box, the beam and the stand; ProceedOpening drops the shut box, ShowVisual opens it on the
 * hologram, and BringToLife gives the figure its real texture and motion. They are meant to be
 * called in that order, as the stand is filled by the first of them. The second stage has no box:
 * Show fills its two stands and turns them in opposite directions.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Skins.Previews;

/// <summary>The stage on which a box falls, rattles, and opens like a flower around a hologram.</summary>
[Template(Key)]
public sealed class OpeningSkinBoxPoolable : View
{
    public const string Key = "OpeningSkinBox";

    public static readonly Color HologramColor = new(0, 0.8f, 1);

    private const float StartHeight = 11;
    private const float RestingHeight = 0.62f;
    private const float SecondsToFall = 1.2f;
    private const float SecondsToShake = 1.5f;
    private const float OpenAngle = 88;

    [Inject] private readonly SkinsController _skins = null!;

    /// <summary>
    /// Lids and sides of both looks are kept together, so SetOpen treats the hidden look like the
    /// visible one.
    /// </summary>
    private readonly List<SceneObject> _lids = [];
    private readonly List<(SceneObject Side, Quaternion Shut)> _sides = [];
    private SceneObject _box = null!;
    private SceneObject _neighborsLook = null!;
    private SceneObject _policemansLook = null!;
    private SceneObject _beam = null!;

    public Camera Camera { get; private set; } = null!;

    public SkinStand Stand { get; private set; } = null!;

    /// <summary>Ends when the box is about to burst; cancelled when the view goes back.</summary>
    public async Task ProceedOpening(Skin skin, Action onFalling)
    {
        // Taken before the first wait, so that the check at the end is about this showing,
        // whatever Token returns by then.
        var token = Token;
        // A skin without controller data counts as the neighbour's.
        var isPolicemans = _skins.GetSkinsControllerDataBySkin(skin.Id)?.NpcType == NpcType.Policeman;
        (_neighborsLook.IsActive, _policemansLook.IsActive) = (!isPolicemans, isPolicemans);
        // Shutting the box also hides the stand, so the hologram is prepared out of sight. The
        // fall waits until it is ready.
        SetOpen(false);
        _box.LocalPosition = Vector3.UnitY * StartHeight;
        await Stand.ShowHologram(skin, HologramColor);

        onFalling();
        // Falling and shaking take 1.2 + 1.5 = 2.7 s, in unscaled time, so a slowed or paused game
        // doesn't hold them up.
        await Runtime.Tweens.Sequence(_box)
            .Then(_box.MoveLocalTo(Vector3.UnitY * RestingHeight, SecondsToFall).Eased(Ease.OutBounce))
            .Then(_box.Shake(0.1f, SecondsToShake, swings: 20))
            .Unscaled();
        // Keeps the caller from going on to the burst when the view has gone back during the
        // animation.
        token.ThrowIfCancellationRequested();
    }

    public void ShowVisual()
    {
        SetOpen(true);
        Stand.Root.LocalAngles = new Vector3(0, -100, 0);
        Stand.RotateLoop();
    }

    /// <summary>The hologram becomes the man himself.</summary>
    public void BringToLife()
    {
        Stand.CurrentCharacterSkin?.SetBaseTexture();
        Stand.CurrentCharacterSkin?.AnimatorController.Speed = 1;
    }

    public override void OnPush()
    {
        Stand.OnPush();
        base.OnPush();
    }

    protected override void OnAttach()
    {
        // Comes first, as AddLook hangs both models under it.
        _box = Object.AddChild("Box");
        (_neighborsLook, _policemansLook) = (AddLook("Models/SkinBoxes/Neighbor"), AddLook("Models/SkinBoxes/Policeman"));
        _beam = SkinStage.AddBeam(Object, HologramColor);
        Stand = Object.AddChild("Stand", Vector3.UnitY * 0.1f).Add<SkinStand>();
        Camera = SkinStage.AddCamera(Object, height: 4.5f, pitch: 11);
        Camera.Object.LocalPosition -= Vector3.UnitY * 0.7f;
    }

    private SceneObject AddLook(string model)
    {
        var look = _box.AddChild("Look");
        foreach (var part in Runtime.Content.Require<Model>(model).Instantiate(look).Nodes)
        {
            // The rotation is noted while the model is fresh and shut, and SetOpen counts from it.
            if (part.Name == "Vis_Lid")
                _lids.Add(part);
            else if (part.Name.StartsWith("Vis_Side", StringComparison.Ordinal))
                _sides.Add((part, part.LocalRotation));
        }

        // After the model is in place, so that its parts are in the tree and get the layer too.
        look.SetLayerOfTree(Layers.MiniMapRender);
        return look;
    }

    private void SetOpen(bool isOpen)
    {
        _beam.IsActive = Stand.Root.IsActive = isOpen;
        _lids.ForEach(lid => lid.IsActive = !isOpen);
        // Turned from the shut rotation and not from the present one, so opening twice still ends
        // at 88 degrees.
        foreach (var (side, shut) in _sides)
            side.LocalRotation = shut * Rotations.FromAngles(isOpen ? OpenAngle : 0, 0);
    }
}

/// <summary>The stage on which two holograms of one skin turn against each other.</summary>
[Template(Key)]
public sealed class OhNoOpenedSkinBoxPoolable : View
{
    public const string Key = "OhNoOpenedSkinBox";

    /// <summary>
    /// The order counts: the index of a colour is that of its stand, and decides its side and its
    /// turn.
    /// </summary>
    private static readonly Color[] Colors = [OpeningSkinBoxPoolable.HologramColor, new(1, 0, 0)];

    private readonly List<SkinStand> _stands = [];

    public Camera Camera { get; private set; } = null!;

    public async Task Show(Skin skin)
    {
        // One after the other: the second hologram is begun when the first is ready and already
        // turning. Both start from the same rotation, the first with 1 and the second with -1.
        foreach (var (index, stand) in _stands.Index())
        {
            await stand.ShowHologram(skin, Colors[index]);
            stand.Root.LocalRotation = Quaternion.Identity;
            stand.RotateLoop(index == 0 ? 1 : -1);
        }
    }

    public override void OnPush()
    {
        _stands.ForEach(stand => stand.OnPush());
        base.OnPush();
    }

    protected override void OnAttach()
    {
        // The camera looks along -Z, so +X is on its left.
        foreach (var (color, x) in Colors.Zip([1.5f, -1.5f]))
        {
            // Stands are added in the order of Colors, so the beam here and the hologram in Show
            // match: the first colour at +1.5, the red one at -1.5.
            var place = Object.AddChild("Stand", Vector3.UnitX * x);
            _stands.Add(place.Add<SkinStand>());
            SkinStage.AddBeam(place, color);
        }
        Camera = SkinStage.AddCamera(Object, height: 4.8f);
        Camera.Object.LocalPosition -= Vector3.UnitY * 0.95f;
    }
}
