namespace Gloamvale.Game.Data.Holders;

public static class DataHolderInstallerExtensions
{
    /// <summary>Binds a holder that loads when the container starts and saves what is left when it ends.</summary>
    public static Binding BindDataHolder<THolder, T>(this Container container, string? folder = null)
        where THolder : DataHolder<T>
        where T : struct
    {
        var binding = container.Bind<THolder>().As<DataHolder<T>>().As<IDataHolder>().As<IDisposable>().Eager();
        return folder is null ? binding : binding.WithArguments(folder);
    }

    /// <summary>The same for a record that needs no holder class of its own.</summary>
    public static Binding BindDataHolder<T>(this Container container, string? folder = null)
        where T : struct => container.BindDataHolder<DataHolder<T>, T>(folder);
}
