using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Minigames;

public static class ViewLoans
{
    /// <summary>Takes a view for one round. It goes back when the round's token is cancelled, also if it arrives only after that.</summary>
    public static async Task<T> Borrow<T>(
        this ViewPool pool, string name, Vector3 position, Quaternion rotation, CancellationToken round, string? additionalData = null)
        where T : class
    {
        round.ThrowIfCancellationRequested();
        var view = (await pool.PopAsync<View>(name, position, rotation, additionalData: additionalData))!;
        var loan = round.Register(view.Push);
        view.Pushed += _ => loan.Unregister();
        round.ThrowIfCancellationRequested();
        return view as T ?? throw new InvalidDataException($"\"{name}\" is no {typeof(T).Name}.");
    }
}
