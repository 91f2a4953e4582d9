namespace Gloamvale.Game.Contracts;

/// <summary>The level's chest. It stands open for as long as its window does.</summary>
public interface IChest
{
    void AnimateOpen();

    void AnimateClose();
}
