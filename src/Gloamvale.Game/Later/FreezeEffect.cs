namespace Gloamvale.Game.Player;

/// <summary>Stands in for the ice on the picture with a blue tint. It comes in a second and is gone just before the freeze ends.</summary>
public sealed class FreezeEffect : Component
{
    private const float FadeIn = 1;
    private const float FadeOut = 0.95f;
    private static readonly Color Frost = Color.Hex(0xD4F0FF);
    private static readonly Color Ice = Color.Hex(0x5AAEFF);

    public void StartFreezingEffect(float seconds)
    {
        DisableFreezeEffect();
        var tweens = Runtime.Tweens;
        tweens.Sequence(this)
            .Then(tweens.Number(this, 0, 1, FadeIn, Show))
            .Pause(MathF.Max(0, seconds - 2))
            .Then(tweens.Number(this, 1, 0, FadeOut, Show));
    }

    public void DisableFreezeEffect()
    {
        Runtime.Tweens.StopFor(this);
        Show(0);
    }

    private void Show(float strength)
    {
        var camera = Object.Require<Camera>();
        camera.Tint = Ice with { A = 0.35f * strength };
        camera.Vignette = Frost with { A = 0.8f * strength };
    }
}
