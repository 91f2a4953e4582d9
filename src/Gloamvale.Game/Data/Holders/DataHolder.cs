using System.Runtime.CompilerServices;
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Data.Holders;

/// <summary>Owns one saved record.</summary>
public class DataHolder<T>(ILocalDataProvider localDataProvider, IHoldersRegistry registryHolder, string? folder = null)
    : RecordHolder(typeof(T), localDataProvider, registryHolder, folder)
    where T : struct
{
    private readonly List<IDataObserver<T>> _observers = [];

    /// <summary>The record, to be changed in place. Whatever has changed is saved as the frame ends, so don't keep the reference.</summary>
    public ref T Data
    {
        get
        {
            ScheduleSave();
            return ref Unsafe.Unbox<T>(Record);
        }
    }

    /// <summary>The observer hears of the record now and whenever it is written.</summary>
    public void Attach(IDataObserver<T> observer)
    {
        _observers.Add(observer);
        observer.Update(Data);
    }

    public void Detach(IDataObserver<T> observer)
    {
        _observers.Remove(observer);
        observer.Update(Data);
    }

    public override void Clear() => Data = CreateDefault();

    public override void Dispose()
    {
        _observers.Clear();
        base.Dispose();
    }

    /// <summary>Called by the constructor, before that of the subclass has run.</summary>
    protected virtual T CreateDefault() => default;

    private protected override object MakeDefault() => CreateDefault();

    private protected override void TellObservers()
    {
        foreach (var observer in _observers.ToArray())
            observer.Update((T)Record);
    }
}
