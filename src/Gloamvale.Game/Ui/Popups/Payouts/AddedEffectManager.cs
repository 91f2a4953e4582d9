using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Ui.Popups.Payouts;

public sealed class AddedEffectManager(ViewPool pool)
{
    /// <summary>Lets "+amount" rise from the middle of the root.</summary>
    public async Task<AddedEffectView> ShowEffect(int amount, Artwork sprite, Element root)
    {
        var view = (await pool.PopAsync<AddedEffectView>(nameof(AddedEffectView), root.Object))!;
        view.Init(amount, sprite);
        view.Move();
        return view;
    }
}
