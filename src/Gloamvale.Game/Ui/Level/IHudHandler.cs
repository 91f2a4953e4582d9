/*
 * Lets callers read and switch whether the HUD is active.
 */
namespace Gloamvale.Game.Ui.Level;

public interface IHudHandler
{
    bool IsHudActive { get; }

    void SetHudActive(bool active);
}
