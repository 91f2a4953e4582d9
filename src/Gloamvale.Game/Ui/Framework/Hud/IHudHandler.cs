namespace Gloamvale.Game.Ui.Framework.Hud;

public interface IHudHandler
{
    bool IsHudActive { get; }

    void SetHudActive(bool active);
}
