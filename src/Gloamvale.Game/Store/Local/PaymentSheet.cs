/*
 * Puts a dialog for one product on a canvas of its own, keeps the game paused, and hands the
 * player's choice back as a bool. The buttons only write to one shared local answer; Ask waits on
 * the scheduler until it is set, then resumes the game and destroys the canvas.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Store.Local;

/// <summary>Takes the place of a payment. Like a platform's own sheet it lies above all windows and outlasts a scene change.</summary>
public static class PaymentSheet
{
    /// <summary>True when the player takes the product.</summary>
    public static async Task<bool> Ask(Runtime runtime, TimeManager time, StoreProduct product)
    {
        var canvas = runtime.Survivors.AddChild(nameof(PaymentSheet)).Add(new Canvas { Order = short.MaxValue - 1, NeedsPointer = true });
        var dialog = canvas.AddDialog("PAYMENT_TITLE");

        var bill = dialog.Body.AddWell("Bill").LaidOut(new Row(24)).Padded(new Insets(36, 24));
        var name = runtime.Texts.Has(product.Id) ? runtime.Texts.Get(product.Id) : product.Title;
        bill.AddText().Aligned(Anchor.Left).Growing().With(label => (label.ReadsTags, label.Text) = (false, name));
        bill.AddNote().With(price => price.Text = product.PriceText).StruckOut();
        bill.AddHeading("PAYMENT_FREE");
        dialog.Body.AddText("PAYMENT_TEXT");

        // Null means not answered yet. With ??= the first click counts: Pay, and then Cancel
        // before the wait ends, still gives true.
        bool? answer = null;
        var cancel = dialog.Buttons.AddButton("CancelPayment", "PAYMENT_CANCEL", ButtonKind.Secondary);
        cancel.Keys = [Key.Escape, Key.PadEast, Key.PadStart];
        cancel.Clicked += () => answer ??= false;
        dialog.CloseButton.Clicked += () => answer ??= false;
        dialog.Buttons.AddButton("Pay", "PAYMENT_ACCEPT").Clicked += () => answer ??= true;

        // The canvas is the key of this pause, so ResumeGame must get the same object.
        time.PauseGame(canvas);
        await runtime.Scheduler.Until(() => answer is not null);
        time.ResumeGame(canvas);
        canvas.Object.Destroy();
        return answer == true;
    }
}
