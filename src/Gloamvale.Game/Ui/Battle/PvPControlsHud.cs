using System.Globalization;
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Catapults;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Level.Hud.Buttons;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>The buttons of a player in a match, which the keys press. Hidden while he is out.</summary>
public sealed class PvPControlsHud : Component, IUpdate, ILateUpdate
{
    private const float ChargeSeconds = 0.5f;
    private const float MaxHoldSeconds = 0.6f;
    private const float UselessAlpha = 0.25f;
    private const float NothingToThrowAlpha = 0.5f;
    private const float NoteSeconds = 3;
    private const float AimSize = 20;
    private const float AimOnEnemySize = 35;

    private static readonly Color ReloadingColor = new(0.45f, 0.45f, 0.45f);
    private static readonly Key[] ThrowKeys = [Key.MouseRight, Key.PadLeftTrigger];

    [Inject] private readonly PvPControls _controls = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    private Element _buttons = null!;
    private Image _aim = null!;
    private Button _fire = null!;
    private Label _fireWord = null!;
    private Label _reload = null!;
    private Label _shots = null!;
    private Label _emptyNote = null!;
    private Element _throwNote = null!;
    private Label _throwWord = null!;
    private double _throwNoteUntil;
    private Button _throw = null!;
    private Button _shield = null!;
    private Button _catapult = null!;
    private Label _catapultWord = null!;
    private Element _theirCatapult = null!;
    private CatapultNet? _near;
    private CatapultNet? _ridden;
    private int _reloadShown;
    private int? _shotsShown;
    private SitJumpButtonController _sitJump = null!;
    private float? _heldFor;

    /// <summary>From 0 to 1.2, which is a little more than full.</summary>
    public static float PowerFor(float seconds) => Math.Clamp(seconds, 0, MaxHoldSeconds) / ChargeSeconds;

    public void Update()
    {
        var player = Runtime.Network.IsListening ? Runtime.Network.Of<NetPlayerState>(Runtime.Network.LocalId) : null;
        _buttons.Shown = _aim.Shown = player is { State: not PlayerNetState.Out };
        _ridden = player?.Object.Require<NetPlayerController>().Mount;
        ShowReload((int)MathF.Ceiling(_ridden?.ReloadLeft ?? player?.Object.Require<GunLoading>().SecondsLeft ?? 0));
        _emptyNote.Shown &= _buttons.Shown;
        _throwNote.Shown &= _buttons.Shown;
        if (player is null)
            return;

        _near = _ridden ?? (player.State == PlayerNetState.Normal
            ? CatapultNet.NearestFree(Runtime.Network, player.Object.Position, player.Base) : null);
        _catapult.Shown = _near is not null;
        _theirCatapult.Shown = _near is null && CatapultNet.IsTheirsNear(Runtime.Network, player.Object.Position, player.Base);
        _shield.Shown = _ridden is not null;
        _throw.Shown = _sitJump.Shown = _ridden is null;
        Say(_catapultWord, _ridden is null ? "PvP/CATAPULT" : "PvP/CATAPULT_LEAVE");
        var isGun = _ridden is null && player.Held != PvPItemId.Lightsaber && PvPInventoryRules.IsWeapon(player.Held);
        var isEmpty = isGun && player.Config.Weapon(player.Weapon).ReloadSeconds > 0
            && PvPInventoryRules.CanReload(player.Inventory, player.Weapon);
        Say(_fireWord, _reloadShown > 0 ? "PvP/LOADING"
            : isEmpty ? "HUD_RELOAD"
            : _ridden is null && player.Held == PvPItemId.Lightsaber ? "HUD_SWING"
            : "HUD_FIRE");
        ShowShots(isGun && _reloadShown == 0 ? PvPInventoryRules.LoadedShots(player.Inventory, player.Weapon) : null);
        _sitJump.ShowSitting(player.Object.Require<NetPlayerController>().IsCrouched);
        var canAct = !PlayerStates.IsDisabled(player.State) && Runtime.Network.Only<PvPMatch>() is not { CanShoot: false };
        var canFire = player.State == PlayerNetState.Normal && PvPInventoryRules.IsWeapon(player.Held)
            && (!player.HasApple || player.Config.CarrierCanShoot);
        _fire.Opacity = canAct && (canFire || _ridden is not null) ? 1 : UselessAlpha;
        _emptyNote.Shown = isEmpty && canAct && canFire && _reloadShown == 0;
        _throw.Interactable = canAct && PvPInventoryRules.IsThrowable(player.Held);
        _throw.Opacity = _throw.Interactable ? 1 : NothingToThrowAlpha;
        _throwNote.Shown = _throw.Interactable && _ridden is null && Clock.UnscaledTime < _throwNoteUntil;
        _sitJump.Opacity = canAct ? 1 : UselessAlpha;
        if (_heldFor is { } held && (_heldFor = held + Clock.UnscaledDelta) >= MaxHoldSeconds)
            Throw();
    }

    /// <summary>A rider's aim is where the stone comes down, and not the middle of the screen.</summary>
    public void LateUpdate()
    {
        if (_ridden is not { Target: var (point, isOnEnemy) } || Runtime.Drawing.MainCamera is not { } camera)
        {
            _aim.Sized(AimSize, AimSize).At(Anchor.Center).Color = SkinColors.Cream;
            return;
        }

        var (size, pixel) = (isOnEnemy ? AimOnEnemySize : AimSize, camera.WorldToScreen(point));
        var spot = _aim.Parent!.FromScreen(pixel.AsVector2()) - new Vector2(size / 2);
        _aim.Shown &= pixel.Z > 0;
        _aim.Sized(size, size).At(Anchor.TopLeft, spot.X, spot.Y).Color = isOnEnemy ? CatapultNet.OnEnemyColor : SkinColors.Cream;
    }

    protected override void OnStart()
    {
        var canvas = Object.Add(new Canvas { Order = HudLayout.Canvas.OrderRange });
        _buttons = canvas.Add("Controls").LaidOut(new Column(10)).At(Anchor.BottomRight, -HudLayout.Margin, -HudLayout.Margin);
        _aim = canvas.AddIcon(HudIcons.Ring, AimSize, SkinColors.Cream).At(Anchor.Center);

        // Announced in the middle, above the pockets: in a fight nobody looks at the buttons.
        _emptyNote = canvas.AddStyled("Empty", "PvP/GUN_EMPTY", SkinText.Outlined, 36, SkinColors.Amber)
            .At(Anchor.Bottom, 0, -PvPHud.LowLine);
        _emptyNote.Wraps = false;
        _throwNote = canvas.AddHudPlate("ThrowNote").At(Anchor.Bottom, 0, -PvPHud.LowLine).Hidden();
        _throwNote.AddKeyCap(ThrowKeys);
        _throwWord = _throwNote.AddStyled("Word", null, SkinText.Strong, 32, SkinColors.Amber).With(word => word.Wraps = false);
        _fire = AddAction("Fire", HudIcons.Aim, "HUD_FIRE", Key.MouseLeft, Key.PadRightTrigger);
        _fireWord = WordOf(_fire);
        _fire.Pressed += Fire;
        _reload = _fire.AddStyled("Reload", null, SkinText.Strong, 34, SkinColors.Amber);
        _shots = _fire.AddStyled("Shots", null, SkinText.Outlined, 30, SkinColors.Cream).Hidden();
        _throw = AddAction("Throw", HudIcons.Throw, "PvP/THROW", ThrowKeys);
        _throw.Pressed += WindUp;
        _throw.Released += Throw;
        _shield = AddAction("Shield", HudIcons.Up, "HUD_SHIELD", Key.F, Key.PadWest);
        _shield.Pressed += () => SetShield(true);
        _shield.Released += () => SetShield(false);
        _catapult = AddAction("Catapult", HudIcons.Press, "PvP/CATAPULT", Key.E, Key.PadNorth);
        _catapultWord = WordOf(_catapult);
        _catapult.Pressed += () => _near?.RequestMountOrLeave();
        _theirCatapult = _buttons.AddHudPlate("TheirCatapult").Hidden();
        _theirCatapult.AddStyled("Word", "PvP/CATAPULT_THEIRS", SkinText.Strong, 28, SkinColors.Amber).Wraps = false;
        _sitJump = _buttons.Add<SitJumpButtonController>("SitJump");
        _sitJump.OnJumpPressed += _controls.Jump;
        _sitJump.OnSitPressed += _controls.Crouch;
    }

    private static Label WordOf(Button action) => action.Object.Find("Word")!.Require<Label>();

    private static void Say(Label word, string term)
    {
        if (word.Term != term)
            word.Term = term;
    }

    private Button AddAction(string name, Artwork icon, string term, params Key[] keys)
    {
        var button = _buttons.AddHudButton(name, keys).With(added => added.MinSize = new Vector2(290, 0));
        button.AddIcon(icon, 40, SkinColors.Cream);
        button.AddStyled("Word", term, SkinText.Strong, 28, SkinColors.Cream).Wraps = false;
        return button;
    }

    /// <param name="seconds">Until the catapult throws again, or the gun is loaded.</param>
    private void ShowReload(int seconds)
    {
        if (seconds == _reloadShown)
            return;

        (_reloadShown, _reload.Text) = (seconds, seconds > 0 ? seconds.ToString(CultureInfo.InvariantCulture) : "");
        _fire.Colors = _fire.Colors with { Normal = seconds > 0 ? ReloadingColor : Color.White };
    }

    /// <param name="shots">Left in the gun; null for what needs none.</param>
    private void ShowShots(int? shots)
    {
        if (shots == _shotsShown)
            return;

        (_shotsShown, _shots.Shown) = (shots, shots is not null);
        _shots.Text = shots?.ToString(CultureInfo.InvariantCulture) ?? "";
    }

    /// <summary>Fires the weapon. With a thing that is thrown instead, the press shows how that is done.</summary>
    private void Fire()
    {
        _controls.Fire();
        if (_throw is not { Interactable: true, Shown: true })
            return;

        // Only a player with a gun may have wanted to fire it.
        var player = Runtime.Network.Of<NetPlayerState>(Runtime.Network.LocalId)!;
        Say(_throwWord, (player.Inventory.Weapons & ~PvPWeapons.Bit(PvPWeaponId.Lightsaber)) != 0 ? "PvP/THROW_IT" : "PvP/THROW");
        _throwNoteUntil = Clock.UnscaledTime + NoteSeconds;
        _audio.PlaySound(HandSounds.Refused);
    }

    private void SetShield(bool up)
    {
        if (_near?.Rider == Runtime.Network.LocalId)
            _near.RaiseShield(up);
    }

    private void WindUp()
    {
        (_heldFor, _controls.IsCharging) = (0, true);
        _audio.PlaySound(HandSounds.WindUp);
    }

    /// <summary>Nothing is thrown if the player has got on a catapult meanwhile: it would fly from above the sling.</summary>
    private void Throw()
    {
        if (_heldFor is { } held && _ridden is null)
            _controls.Throw(PowerFor(held));
        (_heldFor, _controls.IsCharging) = (null, false);
    }
}
