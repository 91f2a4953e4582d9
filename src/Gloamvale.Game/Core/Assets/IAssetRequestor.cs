namespace Gloamvale.Game.Core.Assets;

/// <summary>An owner of loaded assets. All that it has loaded is released when it raises <see cref="Disposed"/>.</summary>
public interface IAssetRequestor
{
    event Action<IAssetRequestor>? Disposed;
}
