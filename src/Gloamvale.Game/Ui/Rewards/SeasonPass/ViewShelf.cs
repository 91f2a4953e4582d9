using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Ui.Rewards.SeasonPass;

/// <summary>Borrows as many views from the pool as are wanted. A later call takes over from one that still waits for its views.</summary>
internal sealed class ViewShelf<TView>(ViewPool pool) where TView : View
{
    private readonly List<TView> _views = [];
    private int _call;

    public IReadOnlyList<TView> Views => _views;

    /// <summary>False when another call has taken over.</summary>
    public async Task<bool> Fill(int count, Element parent, CancellationToken token)
    {
        var call = ++_call;
        Shrink(count);
        while (_views.Count < count)
        {
            var view = await pool.Place<TView>(typeof(TView).Name, parent, token);
            if (call != _call)
            {
                view.Push();
                return false;
            }

            _views.Add(view);
        }

        return true;
    }

    public void Clear()
    {
        _call++;
        Shrink(0);
    }

    private void Shrink(int count)
    {
        while (_views.Count > count)
        {
            var last = _views[^1];
            _views.RemoveAt(_views.Count - 1);
            last.Push();
        }
    }
}
