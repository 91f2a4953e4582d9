using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Ui.Framework.Windows;

/// <summary>The scene's services that every view gets.</summary>
public sealed record WindowInfrastructure(IAudioSystem AudioSystem, ViewPool ViewPool, DrawingWorld Drawing)
{
    /// <summary>The camera that shows the scene at this moment, if it has one.</summary>
    public Camera? Camera => Drawing.MainCamera ?? Drawing.ScreenCamera;
}
