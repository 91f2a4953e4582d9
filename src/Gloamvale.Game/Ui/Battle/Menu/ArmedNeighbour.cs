/*
 * Keeps the figure on the stage armed with the chosen weapon. Others set Weapon at any time, and
 * LateUpdate compares it and the stage's current skin with what was last applied, so the costly
 * steps run just on a change.
 */
using Gloamvale.Game.Battle.Pickups;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Previews;

namespace Gloamvale.Game.Ui.Battle.Menu;

/// <summary>Puts a weapon into the hand of the figure on the stage.</summary>
public sealed class ArmedNeighbour(SkinStand stage) : Component, ILateUpdate
{
    private readonly HeldItem _held = new(stage.Root);
    /// <summary>
    /// Null before the first LateUpdate, as is _taken, so the initial Weapon counts as a change and
    /// is taken then.
    /// </summary>
    private ICharacterSkin? _dressed;
    private PvPWeaponId? _taken;

    public PvPWeaponId Weapon { get; set; } = PvPWeaponId.Lightsaber;

    public void LateUpdate()
    {
        if (_dressed != stage.CurrentCharacterSkin)
        {
            _dressed = stage.CurrentCharacterSkin;
            _held.Wear(_dressed?.SkinComponent.Object);
        }
        if (_taken != Weapon)
        {
            _taken = Weapon;
            _held.Take(Object, PvPItemLooks.KindOf(Weapon))?.SetLayerOfTree(Layers.MiniMapRender);
        }
        // Runs every frame, after any change of skin or weapon has been applied above.
        _held.Hold();
    }
}
