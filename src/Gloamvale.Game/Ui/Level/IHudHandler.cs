namespace Gloamvale.Game.Ui.Level;

public interface IHudHandler
{
    void SetHudActive(bool active);
}
