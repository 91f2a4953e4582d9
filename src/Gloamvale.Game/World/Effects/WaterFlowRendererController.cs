/*
 * Changes a waterfall between its flows by tweens on the shared flow material, the ripple's speed,
 * scale and height, and the height of the body of water. The three flow setters go through Apply
 * with a preset. Freezing instead swaps the material's shading and blend, and UnFreezeAction puts
 * them back. Update carries the ripple's timer and the flow's fading to the renderers in each
 * frame.
 */
namespace Gloamvale.Game.World.Effects;

public sealed record WaterFlowPreset(float RippleSpeed, float NoiseTexScale, float RippleScale, float RippleHeight);

/// <summary>The look of falling water: strong, weak, off or frozen.</summary>
/// <param name="flowRend">They share one material.</param>
public sealed class WaterFlowRendererController(IReadOnlyList<Drawable> flowRend, Drawable rippleRend, SceneObject effect, SceneObject body)
    : Component, IUpdate
{
    private const float ChangeSeconds = 1.5f;
    private const float HideSeconds = 1.2f;
    private const float BodyBelowRipple = 0.02f;

    private Routine? _hiding;
    private (Shading, Blend)? _liquid;
    private float _rippleTimer;
    private float _startRippleSpeed;

    public WaterFlowPreset High { get; init; } = new(1.5f, 1, 1, 0.3f);

    public WaterFlowPreset Low { get; init; } = new(0.7f, 0.5f, 0.6f, 0.15f);

    public WaterFlowPreset Off { get; init; } = new(0, 0.3f, 0.2f, 0.03f);

    public float RippleSpeed { get; private set; } = 1;

    /// <summary>
    /// The first renderer stands for all, so the list needs at least one.
    /// </summary>
    private Material FlowMat => flowRend[0].Material;

    private Material RippleMat => field ??= rippleRend.OwnMaterial();

    public void Update()
    {
        // The timer runs downward, and the remainder keeps its sign: -1.25 becomes -0.25. Tweening
        // the speed rather than the timer keeps the ripples from jumping.
        _rippleTimer = (_rippleTimer - Clock.Delta * RippleSpeed) % 1;
        RippleMat.Set("_Timer", _rippleTimer);
        FlowMat.Set("_Offset", new Vector4(0, FlowMat.Shading == Shading.Unlit ? _rippleTimer : 0, 0, 0));
        flowRend[0].Tint = Color.White with { A = 1 - FlowMat.GetFloat("_VcolOffset") };
    }

    public void SetHighFlow() => Apply(High, width: 1, flows: true);

    public void SetLowFlow() => Apply(Low, width: 0.4f, flows: true);

    public void SetOffFlow() => Apply(Off, width: 0.25f, flows: false);

    public void FreezeAction()
    {
        // The speed of this very moment, even in the middle of a change, is what UnFreezeAction
        // returns to.
        _startRippleSpeed = RippleSpeed;
        // Set only once, so that freezing again doesn't record the frozen look as the liquid one.
        _liquid ??= (FlowMat.Shading, FlowMat.Blend);
        (FlowMat.Shading, FlowMat.Blend) = (Shading.Frozen, Blend.Opaque);
        EffectsToggler(false);
        FreezeUnfreezeWaterFlow(1, 0);
    }

    public void UnFreezeAction()
    {
        (FlowMat.Shading, FlowMat.Blend) = _liquid ?? (FlowMat.Shading, FlowMat.Blend);
        EffectsToggler(true);
        FreezeUnfreezeWaterFlow(0, _startRippleSpeed);
    }

    public void FreezeUnfreezeWaterFlow(float freeze, float rippleSpeed)
    {
        Fade("_Freeze", freeze, 0.1f);
        ChangeSpeed(rippleSpeed, 0.7f);
    }

    public void EffectsToggler(bool isOn) => effect.IsActive = rippleRend.Object.IsActive = isOn;

    public void RenderersToggler(bool isOn)
    {
        foreach (var renderer in flowRend)
            renderer.Enabled = rippleRend.Object.IsActive = isOn;
    }

    private void Apply(WaterFlowPreset preset, float width, bool flows)
    {
        // Otherwise an earlier SetOffFlow could still hide the water that has just been turned on
        // again.
        _hiding?.Stop();
        // When the flow ends, effect and ripple go at once, while the flow's renderers stay for
        // HideSeconds so that the fading can be seen.
        EffectsToggler(flows);
        if (flows)
            RenderersToggler(true);
        else
            _hiding = Routines.Start(HideSoon());

        var ripple = rippleRend.Object;
        flowRend[0].Object.LocalScale = new Vector3(width, width, 1);
        Fade("_Scale2", preset.NoiseTexScale, ChangeSeconds);
        // Update turns this into the tint's alpha: 0 shows the flow in full, 1 leaves nothing of
        // it.
        Fade("_VcolOffset", flows ? 0 : 1, ChangeSeconds);
        ChangeSpeed(preset.RippleSpeed, ChangeSeconds);
        ripple.ScaleTo(preset.RippleScale, ChangeSeconds);
        ripple.MoveLocalTo(ripple.LocalPosition with { Y = preset.RippleHeight }, ChangeSeconds);
        // The body's surface keeps just below the ripple: at 0.28, 0.13 and 0.01 for the three
        // default presets.
        body.MoveLocalTo(body.LocalPosition with { Y = preset.RippleHeight - BodyBelowRipple }, ChangeSeconds);
    }

    private void Fade(string name, float end, float seconds) =>
        Runtime.Tweens.To(this, () => FlowMat.GetFloat(name), value => FlowMat.Set(name, value), end, seconds);

    private void ChangeSpeed(float end, float seconds) =>
        Runtime.Tweens.To(this, () => RippleSpeed, value => RippleSpeed = value, end, seconds);

    private IEnumerator<Wait> HideSoon()
    {
        yield return Wait.Seconds(HideSeconds);
        RenderersToggler(false);
    }
}
