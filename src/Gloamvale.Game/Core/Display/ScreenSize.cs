namespace Gloamvale.Game.Core.Display;

/// <summary>Tells when the window changes its size, for as long as a container ticks it.</summary>
public sealed class ScreenSize(IDesktop desktop) : ITickable
{
    public event Action<float, float>? ChangeSizeEvent;

    public Vector2 Size { get; set; } = desktop.ScreenSize;

    public void Tick()
    {
        if (Size != desktop.ScreenSize)
            NewSize();
    }

    public void NewSize()
    {
        Size = desktop.ScreenSize;
        ChangeSizeEvent?.Invoke(Size.X, Size.Y);
    }
}
