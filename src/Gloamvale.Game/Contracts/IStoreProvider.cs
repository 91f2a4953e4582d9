namespace Gloamvale.Game.Contracts;

public interface IStoreProvider
{
    bool IsInit { get; }
}
