/*
 * Keeps one Show for each stunned enemy in _shows, from Stun until Stop. Stun ends whatever the
 * enemy still shows, then starts the new pose, sound and effect, and Stop undoes them. Effects are
 * fetched from a pool asynchronously, so one may arrive after its stun is over; the flag in Show
 * tells AddEffect what to do with it then. While the game is paused, the sounds of the shows are
 * paused too.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Ai;

/// <summary>Gives each kind of stun its pose, sound and effect, and keeps those of each enemy apart.</summary>
public sealed class BaseStunVisualization : IDisposable
{
    private const string ShowParticle = "ShowParticle";
    private const string HideParticle = "HideParticle";
    private const string Melee = "event:/InventoryItems/MeleeAttack/";

    private readonly Dictionary<BaseAI, Show> _shows = [];
    private readonly IAudioSystem _audio;
    private readonly ViewPool _pool;
    private readonly TimeManager _time;

    public BaseStunVisualization(IAudioSystem audio, ViewPool pool, TimeManager time)
    {
        (_audio, _pool, _time) = (audio, pool, time);
        time.OnGamePause += OnGamePause;
        time.OnGameResume += OnGameResume;
    }

    /// <param name="stunSound">In place of the kind's own.</param>
    public void Stun(BaseAI enemy, StunType stunType, SceneObject rootEffect, string? stunSound)
    {
        // The entry in _shows is overwritten below, and with it would go the only hold on an
        // earlier sound and effect, which nothing could then end.
        Stop(enemy);
        var (animation, sound) = LookOf(stunType);
        var show = _shows[enemy] = new Show(enemy.CharacterSkin);
        // An empty stunSound counts as none. If the kind has no sound either, as with Freeze, the
        // pattern fails and Sound stays null.
        if ((string.IsNullOrEmpty(stunSound) ? sound : stunSound) is { } path)
            show.Sound = _audio.PlaySound3DAtTransform(path, enemy.Object);
        enemy.Halt(animation ?? enemy.LastAnimationState);
        if (animation is null)
        {
            // A disabled animator holds the pose he was halted in. Stop enables it again, whatever
            // the kind of stun.
            show.Skin?.AnimatorController.Enabled = false;
            show.Skin?.SetFreezeTexture();
        }

        if (stunType == StunType.Minecraft)
        {
            // Here events of the animation, not the start of the stun, decide when the effect
            // comes and goes.
            show.Skin?.AnimationHandler.Subscribe(ShowParticle, () =>
                AddEffect(show, StunEffects.Rainbow, rootEffect).Forget(enemy.Runtime.Log));
            show.Skin?.AnimationHandler.Subscribe(HideParticle, show.EndEffect);
        }
        else if (stunType == StunType.Shocked)
        {
            AddEffect(show, StunEffects.Sparks, enemy.Object).Forget(enemy.Runtime.Log);
        }
    }

    public void Stop(BaseAI enemy)
    {
        // Taking the entry out first makes a second Stop, or one for an enemy who was never
        // stunned, do nothing.
        if (!_shows.Remove(enemy, out var show))
            return;

        show.Sound?.Stop();
        show.EndEffect();
        // Sound and effect don't depend on the skin, so they are ended before this check and stop
        // even for an enemy without one.
        if (show.Skin.IsMissing())
            return;

        show.Skin.AnimationHandler.UnSubscribe(ShowParticle);
        show.Skin.AnimationHandler.UnSubscribe(HideParticle);
        show.Skin.SetBaseTexture();
        show.Skin.AnimatorController.Enabled = true;
    }

    public void Dispose()
    {
        _time.OnGamePause -= OnGamePause;
        _time.OnGameResume -= OnGameResume;
        foreach (var show in _shows.Values)
            show.Sound?.Stop();
    }

    // Without an animation, the enemy stops in his present pose.
    private static (AnimState? Animation, string? Sound) LookOf(StunType type) => type switch
    {
        StunType.Freeze => (null, null),
        StunType.Shocked => (AnimState.Shock, null),
        StunType.BrokenNeck => (AnimState.BrokenNeckStun, Melee + "Pan/PanStunNeighbor"),
        StunType.UnicornHit => (AnimState.UnicornStun, Melee + "UnicornBat/UnicornBatStun"),
        StunType.ChickenHit => (AnimState.ChickenStun, Melee + "ChickenBat/ChickenBatStun"),
        StunType.DuckHit => (AnimState.DuckStun, Melee + "DuckBat/DuckBatStun"),
        StunType.Minecraft => (AnimState.MinecraftStun, Melee + "StunRainbowSpew"),
        _ => (AnimState.Stun, null),
    };

    private async Task AddEffect(Show show, string key, SceneObject root)
    {
        // Not below the model, which a change of costume destroys.
        var effect = await _pool.PopAsync<StunEffect>(key, root.Position, root.Rotation);
        effect!.Follow(root);
        // If the stun ended during the wait, EndEffect had no effect to finish yet, so this one
        // goes straight back to the pool.
        if (show.HasEffectEnded)
            effect.Push();
        else
            show.Effect = effect;
    }

    private void OnGamePause()
    {
        foreach (var show in _shows.Values)
            show.Sound?.Pause();
    }

    private void OnGameResume()
    {
        foreach (var show in _shows.Values)
            show.Sound?.UnPause();
    }

    private sealed class Show(ICharacterSkin? skin)
    {
        public ICharacterSkin? Skin => skin;

        public IClipHolder? Sound { get; set; }

        public StunEffect? Effect { get; set; }

        public bool HasEffectEnded { get; private set; }

        /// <summary>
        /// The flag is set even when there is no effect, because one may still be on its way.
        /// </summary>
        public void EndEffect()
        {
            Effect.OrNull()?.Finish();
            (Effect, HasEffectEnded) = (null, true);
        }
    }
}
