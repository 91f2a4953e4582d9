namespace Gloamvale.Game.World.Props;

/// <summary>Something whose work a quest switches on and off.</summary>
public interface IViewWorker
{
    void StartWork();

    void StopWork();
}
