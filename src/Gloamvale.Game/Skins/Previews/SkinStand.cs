using Gloamvale.Engine.Animation;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Skins.Previews;

/// <summary>
/// A place for one character from the <see cref="SkinsPool"/>, seen only by a stage's camera. The latest request wins, and the
/// model goes back exactly once: when it is replaced, by <see cref="PushSkin"/>, or with the view.
/// </summary>
public class SkinStand : View, IAssetRequestor
{
    private const float SecondsForATurn = 7;

    [Inject] private readonly SkinsPool _pool = null!;
    [Inject] private readonly AssetProvider _assets = null!;

    private Lifetime _request;

    public event Action<IAssetRequestor>? Disposed;

    /// <summary>The model's parent.</summary>
    public SceneObject Root { get; private set; } = null!;

    public ICharacterSkin? CurrentCharacterSkin { get; private set; }

    public Skin? CurrentSkin => CurrentCharacterSkin?.CurrSkin;

    /// <summary>It moves also while the game is paused. Cancelled when it is overtaken by another request or by a push.</summary>
    public async Task Show(Skin skin, string controllerKey)
    {
        if (CurrentSkin == skin)
            return;

        PushSkin();
        var token = _request.Token;
        var model = CurrentCharacterSkin = await _pool.Pop(skin, token);
        var body = model.SkinComponent.Object;
        body.SetParent(Root, keepWorldPose: false);
        (body.LocalPosition, body.LocalRotation, body.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        model.SetLayer(Layers.MiniMapRender);

        // Asked for last: by now the pool has read its clips in the background, which would otherwise stall this frame.
        var controller = await _assets.Get<AnimatorController>(this, controllerKey);
        token.ThrowIfCancellationRequested();
        model.SetAnimator(controller);
        model.AnimatorController.Time = TimeKind.Unscaled;
    }

    /// <summary>A still figure of scan lines.</summary>
    public async Task ShowHologram(Skin skin, Color rim)
    {
        await Show(skin, skin.ShopAnimControllerName);
        CurrentCharacterSkin!.AnimatorController.Speed = 0;
        foreach (var material in CurrentCharacterSkin.SetShader([Const.AlphatestHologramShader]))
        {
            material.Set(Const.ScanScale, 18);
            material.Set(Const.RimColor, rim);
        }
    }

    /// <summary>0 shows its colours, 1 none.</summary>
    public void SetDesaturatedShader(float amount) => SetGrey(CurrentCharacterSkin?.SetShader(Const.DesaturatedShaders) ?? [], amount);

    /// <summary>Turns without end, against the clock for a negative direction, until the model goes back.</summary>
    public void RotateLoop(int direction = 1) =>
        Root.RotateBy(new Vector3(0, 360 * direction, 0), SecondsForATurn).Eased(Ease.Linear).Looped().Unscaled();

    public void PushSkin()
    {
        _request.End(Log);
        _request.Begin();
        Runtime.Tweens.StopFor(Root);
        _pool.Push(CurrentCharacterSkin);
        CurrentCharacterSkin = null;
    }

    public override void OnPush()
    {
        PushSkin();
        base.OnPush();
        Disposed?.Invoke(this);
    }

    protected static void SetGrey(Material[] materials, float amount)
    {
        foreach (var material in materials)
            material.Set("_EffectAmount", amount);
    }

    protected override void OnAttach() => Root = Object.AddChild("Root");
}
