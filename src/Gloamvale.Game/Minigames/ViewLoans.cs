using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Minigames;

/// <summary>Views for a round that may be over before they arrive. A late one goes straight back, and its task is cancelled.</summary>
public static class ViewLoans
{
    /// <summary>Once it has come in time, it is the caller's to give back.</summary>
    public static async Task<T> PopFor<T>(
        this ViewPool pool, string name, Vector3 position, Quaternion rotation, CancellationToken round, string? additionalData = null)
        where T : class
    {
        round.ThrowIfCancellationRequested();
        var view = (await pool.PopAsync<View>(name, position, rotation, additionalData: additionalData))!;
        if (round.IsCancellationRequested)
            view.Push();
        round.ThrowIfCancellationRequested();
        return view as T ?? throw new InvalidDataException($"\"{name}\" is no {typeof(T).Name}.");
    }

    /// <summary>It goes back by itself, at the latest when the round's token is cancelled.</summary>
    public static async Task<T> Borrow<T>(
        this ViewPool pool, string name, Vector3 position, Quaternion rotation, CancellationToken round, string? additionalData = null)
        where T : class
    {
        var borrowed = await pool.PopFor<T>(name, position, rotation, round, additionalData);
        var view = (View)(object)borrowed;
        var loan = round.Register(view.Push);
        view.Pushed += _ => loan.Unregister();
        return borrowed;
    }
}
