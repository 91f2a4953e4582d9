using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Minigames.Shooting;

public static class LateDeliveries
{
    /// <summary>A view that arrives after the token was cancelled goes straight back, and the task is cancelled.</summary>
    public static async Task<T> PopFor<T>(this ViewPool pool, string name, Vector3 position, Quaternion rotation, CancellationToken token)
        where T : View
    {
        var view = (await pool.PopAsync<T>(name, position, rotation))!;
        if (token.IsCancellationRequested)
            view.Push();
        token.ThrowIfCancellationRequested();
        return view;
    }
}
