using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Battle.Players;

/// <summary>
/// What a hit does to a player's figure. Whoever is taken out is at home at once, but his figure stays where he was hit until one has seen
/// it go: bowled over, shocked, or broken as ice.
/// </summary>
public sealed class NetPlayerSuffering(SceneObject figure) : Component, IUpdate
{
    private const string Tumble = "tumble";
    private const float TumbleSeconds = 0.6f;
    private const float TumbleLength = 1.8f;
    private const float HipHeight = 1;
    private const float DeepestFall = 12;
    private const float SecondsToGo = 1.6f;
    private const float SecondsToBreak = 1;

    /// <summary>From further away he would seem to have been hit elsewhere: he has been put home already.</summary>
    private const float LargestLag = 3;

    private static readonly LayerMask Ground = LayerMask.Of(Layers.Default);

    private readonly Reeling _reeling = new(figure.Parent!);
    [Inject] private readonly ViewPool _pool = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    private SceneObject? _home;
    private (Vector3 From, Vector3 To) _way;
    private double _struckAt;
    private bool _isIce;
    private bool _hasLanded;
    private StunEffect? _effect;
    private int _turn;

    /// <summary>He is not there any more, but at home.</summary>
    public event Action? Gone;

    public static bool IsIce(PvPItemId with) => with == PvPItemId.None || EffectOfGun(with) == HitEffect.Freeze;

    /// <summary>He stays in play, and can do nothing.</summary>
    public void Hold(PlayerNetState state, PvPBlow? blow, ICharacterSkin skin)
    {
        if (blow is { } struck && Runtime.Network.Of<NetPlayerState>(struck.By) is { } by)
            _reeling.Begin(by.Object.Position);
        var effect = state switch
        {
            PlayerNetState.Frozen => StunEffects.Frost,
            PlayerNetState.Shocked => StunEffects.Sparks,
            _ => StunEffects.Stars,
        };
        AddEffect(effect, skin).Forget(Log);
    }

    /// <summary>He is taken out.</summary>
    public void Go(PvPBlow blow, ICharacterSkin skin)
    {
        (_home, _struckAt, _isIce, _hasLanded) = (figure.Parent, Clock.Time, IsIce(blow.With), false);
        figure.SetParent(null);
        if (Vector3.Distance(figure.Position, blow.At) > LargestLag)
            figure.Position = blow.At;
        _way = (figure.Position, figure.Position);
        if (EffectOfGun(blow.With) == HitEffect.Shock)
            skin.SetAnimation(AnimState.Shock);
        else if (!_isIce)
            BowlOver(blow, skin);
        AddEffect(EffectOf(blow.With), skin).Forget(Log);
    }

    /// <summary>His figure is again where he is, and nothing ails it. From where he was hit it goes in a cloud, also when he is back sooner.</summary>
    public void Recover()
    {
        _turn++;
        _effect.OrNull()?.Finish();
        _effect = null;
        if (_home is null)
            return;

        var middle = figure.Position + Vector3.UnitY * HipHeight;
        _pool.PopAsync<View>(_isIce ? WorldEffects.Shards : BattleEffects.Vanishing, middle, Quaternion.Identity).Forget(Log);
        _audio.PlaySound3DAtPosition(_isIce ? "event:/InventoryItems/Impacts/Ice" : "event:/Battle/Vanish", middle);
        figure.SetParent(_home);
        (figure.LocalPosition, figure.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        _home = null;
    }

    public void Update()
    {
        if (_home is null)
        {
            (figure.LocalPosition, figure.LocalRotation) = _reeling.Now;
            return;
        }

        var seconds = (float)(Clock.Time - _struckAt);
        var share = Maths.Clamp01(seconds / TumbleSeconds);
        figure.Position = Vector3.Lerp(_way.From, _way.To, Ease.OutQuad(share));
        if (share >= 1 && !_hasLanded)
        {
            _hasLanded = true;
            if (!_isIce)
                _audio.PlaySound3DAtPosition(BumpSounds.Hard, figure.Position);
        }
        if (seconds < (_isIce ? SecondsToBreak : SecondsToGo))
            return;

        Recover();
        Gone?.Invoke();
    }

    /// <summary>As the menu promises. All else hits hard, and bowls him over.</summary>
    private static HitEffect EffectOfGun(PvPItemId with) =>
        PvPInventoryRules.TryWeapon(with, out var weapon) && !PvPWeapons.IsMelee(weapon) ? PvPWeapons.EffectOf(weapon) : HitEffect.Stun;

    private static string EffectOf(PvPItemId with) => with switch
    {
        PvPItemId.EggGun => StunEffects.Feathers,
        PvPItemId.FlowerGun => StunEffects.Glitter,
        _ when IsIce(with) => StunEffects.Frost,
        _ when EffectOfGun(with) == HitEffect.Shock => StunEffects.Sparks,
        _ => StunEffects.Stars,
    };

    /// <summary>Head over heels away from whoever has hit him, down to the ground and up to the next wall.</summary>
    private void BowlOver(PvPBlow blow, ICharacterSkin skin)
    {
        var from = figure.Position;
        var away = Runtime.Network.Of<NetPlayerState>(blow.By) is { } shooter ? (from - shooter.Object.Position).Flat() : default;
        away = away == Vector3.Zero ? -figure.Forward : away.Normalized();
        var to = from + away * TumbleLength;
        if (Runtime.Physics.IsWallBetween(from + Vector3.UnitY * HipHeight, to + Vector3.UnitY * HipHeight))
            to = from;
        if (Runtime.Physics.Raycast(new Ray(to + Vector3.UnitY * HipHeight, -Vector3.UnitY), DeepestFall, Ground, out var ground))
            to = ground.Point;
        _way = (from, to);
        figure.Rotation = Rotations.Looking(away);

        skin.SetAnimation(AnimState.Stun);
        if (Runtime.Content.Require<Model>(skin.CurrSkin.ClipsModel).Clips.FirstOrDefault(static clip => clip.Name == Tumble) is { } tumble)
        {
            skin.ResetAllTriggers();
            skin.AnimatorController.Play(tumble);
        }
    }

    private async Task AddEffect(string key, ICharacterSkin skin)
    {
        // Stars turn above the head; all else is about the whole man.
        var carrier = key == StunEffects.Stars ? skin.SkinComponent.Object.Find("Mouth") ?? figure : figure;
        var turn = ++_turn;
        var effect = await _pool.PopAsync<StunEffect>(key, carrier.Position, Quaternion.Identity);
        effect!.Follow(carrier);
        if (turn == _turn)
            _effect = effect;
        else
            effect.Push();
    }
}
