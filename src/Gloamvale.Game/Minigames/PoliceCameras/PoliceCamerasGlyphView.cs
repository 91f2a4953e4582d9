/*
 * Shows one glyph of the camera game, with the alpha of its sprite's tint as its visibility. OnPop
 * starts it unseen with the sparkles running, FadeIn and FadeOut move the alpha either way, and
 * Collect ends with a burst, a last fade and Push. The fades share one tween and one held sound,
 * so each new fade stops what the former one left running.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Minigames.PoliceCameras;

public struct PoliceCamerasGlyphAdditionalData
{
    public string uid;
    public Vector3 scale;
    public PoliceCamerasRoom room;
    public BlockPos[]? blockPositions;
}

/// <summary>Where in the world the neighbour stands to hide a glyph, and his angles there.</summary>
public struct BlockPos
{
    public Vector3 position;
    public Vector3 rotation;
}

/// <summary>Only sparkles show it, until the scanner has rested on it.</summary>
public sealed class PoliceCamerasGlyphView(SpriteRenderer sprite, ParticleEmitter hintEffect, ParticleEmitter collectEffect)
    : View<PoliceCamerasGlyphAdditionalData>
{
    private const float FadeTime = 2;

    [Inject] private readonly IAudioSystem _audio = null!;
    private Tween? _tween;
    private IClipHolder? _sound;

    public event Action<PoliceCamerasGlyphView>? OnFadeInCompleted;

    public List<SceneObject> BlockPositions { get; } = [];

    private float Alpha
    {
        get => sprite.Tint.A;
        set => sprite.Tint = sprite.Tint with { A = value };
    }

    public void SetPicture(Picture picture) => sprite.OwnMaterial().Picture = picture;

    public void FadeIn()
    {
        // The time shrinks with the alpha still to cover, which keeps the speed even: from 0.25 it
        // takes 2 * 0.75 = 1.5 seconds. FadeTo stops the held sound, so the new one has to start
        // after it.
        FadeTo(1, FadeTime * (1 - Alpha)).OnComplete(() => OnFadeInCompleted?.Invoke(this));
        _sound = _audio.PlaySound(PoliceCamerasSounds.GlyphAppear);
    }

    public void FadeOut() => FadeTo(0, FadeTime * Alpha);

    public void Collect()
    {
        // Not kept in _sound, as the FadeTo below would cut it off at once.
        _audio.PlaySound(PoliceCamerasSounds.GlyphDisappear);
        hintEffect.Stop();
        collectEffect.Play();
        FadeTo(0, FadeTime / 2).OnComplete(Push);
    }

    public override void ParseAdditionalData(string? text)
    {
        base.ParseAdditionalData(text);
        Object.LocalScale = text is null ? Vector3.One : additionalData.scale;
        // The view can be parsed again with other data. The list must be empty before the loop,
        // which finds each new point by its index.
        BlockPositions.ForEach(point => point.Destroy());
        BlockPositions.Clear();
        foreach (var (index, block) in (additionalData.blockPositions ?? []).Index())
        {
            BlockPositions.Add(Object.AddChild($"BlackPosition{index}"));
            BlockPositions[index].SetPose(block.position, Rotations.FromAngles(block.rotation));
        }
    }

    public override void OnPop()
    {
        base.OnPop();
        Alpha = 0;
        hintEffect.Play();
    }

    public override void OnPush()
    {
        base.OnPush();
        // Subscribers are dropped with the sound, so the next user of this view doesn't call the
        // last one's handlers.
        _sound?.Stop();
        (OnFadeInCompleted, _sound) = (null, null);
    }

    private Tween FadeTo(float alpha, float seconds)
    {
        _tween?.Stop();
        _sound?.Stop();
        return _tween = Runtime.Tweens.Number(Object, Alpha, alpha, seconds, value => Alpha = value).Eased(Ease.Linear);
    }
}
