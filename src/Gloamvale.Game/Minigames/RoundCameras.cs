using Gloamvale.Game.Core;
using Gloamvale.Game.Player.Hands;

namespace Gloamvale.Game.Minigames;

public static class RoundCameras
{
    private static readonly Color HitColor = Color.Hex(0xFF3020, 0.95f);
    private static readonly Color DeadColor = Color.Hex(0x8A0A14, 0.8f);

    /// <summary>A camera that shows what the player's would, while his is off.</summary>
    public static Camera AddRoundCamera(this SceneObject eye, float fieldOfView)
    {
        var seen = ~(HandsRig.OwnLayers | LayerMask.Of(Layers.MiniMapRender));
        var camera = eye.Add(new Camera { IsMain = true, FieldOfView = fieldOfView, Layers = seen });
        Layers.LimitDistances(camera);
        return camera;
    }

    /// <summary>The picture's edges flash; they stay the redder, the less health is left.</summary>
    public static void ShowDamage(this Camera camera, int health, int fullHealth)
    {
        var (tweens, lasting) = (camera.Runtime.Tweens, Color.Lerp(DeadColor, Color.Clear, Maths.Clamp01((float)health / fullHealth)));
        tweens.StopFor(camera);
        tweens.Sequence(camera).Then(Fade(HitColor, 0.08f).Eased(Ease.OutCirc)).Then(Fade(lasting, 0.7f)).Unscaled();

        Tween Fade(Color to, float seconds) => tweens.To(camera, () => camera.Vignette, now => camera.Vignette = now, to, seconds);
    }
}
