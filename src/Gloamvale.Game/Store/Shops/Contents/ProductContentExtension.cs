using Gloamvale.Game.Configs;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Store.Shops.Contents;

public static class ProductContentExtension
{
    /// <summary>Takes the view that a record names, and puts it where the record says. In records, Y runs up.</summary>
    public static async Task<TView> CreateView<TView>(this ProductContent content, ViewPool pool, Element parent, CancellationToken token)
        where TView : View
    {
        var view = await pool.Place<TView>(content.view, parent, token);
        view.Object.LocalPosition = new Vector3(content.offsetX, -content.offsetY, 0);
        view.Object.LocalScale = new Vector3(content.scale == 0 ? 1 : content.scale);
        return view;
    }
}
