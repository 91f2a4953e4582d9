/*
 * Dresses one quarter from a side panel with a slot for each of its categories. For as long as it
 * is open the game is paused, the HUD is hidden and the view camera is off; OnClose undoes all
 * three. A click on a slot opens the window with that category's looks, and the panel is hidden
 * while this one is blocked. The choice comes back through the town's SkinChangedEvent, which
 * changes the slot's picture.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Player;
using Gloamvale.Game.Skins.City;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Town;

/// <summary>What one quarter of the town wears.</summary>
public sealed class CitySkinQuarterEquipController(
    CitySkinQuarterEquipView view, IWindowHandler windows, CitySkinDataHolder town, CitySkinSlotViewSpawner spawner, TimeManager time,
    IHudHandler hud, PlayerControllerNew? player = null)
    : Controller<CitySkinQuarterEquipView>(view, windows), CitySkinQuarterEquipView.ICloseBtnEvent
{
    /// <summary>
    /// Keyed by category, so that a change in the town finds its slot.
    /// </summary>
    private readonly Dictionary<CategoryId, QuarterEquipSlotView> _slotViews = [];
    private QuarterId _quarterId;
    private bool _hidesHud;

    public override void Open(object? openData)
    {
        time.PauseGame(this);
        // Remembers whether the HUD was up. If something else had hidden it already, OnClose
        // leaves it hidden.
        if (_hidesHud = hud.IsHudActive)
            hud.SetHudActive(false);

        // The thing in the player's hand would hide the house that he dresses.
        player?.ViewCamera.Enabled = false;
        // Has to be set before SpawnSlots and OnSkinChanged, which both read it.
        _quarterId = (QuarterId)openData!;
        ConcreteView.Panel.Title.Term = IdParser.QuarterEquipTerm(_quarterId);
        town.Data.SkinChangedEvent += OnSkinChanged;
        SpawnSlots(town.Data.Get(_quarterId).categories ?? []).Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        // The event is let go first, so that no change reaches a slot that has gone back to the
        // pool.
        town.Data.SkinChangedEvent -= OnSkinChanged;
        foreach (var slot in _slotViews.Values)
            slot.Push();
        _slotViews.Clear();
        if (_hidesHud)
            hud.SetHudActive(true);
        player.OrNull()?.ViewCamera.Enabled = true;
        // Pausing and resuming name the same object, this controller, so the two calls belong
        // together.
        time.ResumeGame(this);
    }

    /// <summary>
    /// Just the panel goes. The slots and the subscription stay, so a look chosen meanwhile is
    /// there when the panel returns.
    /// </summary>
    public override void Block() => ConcreteView.Panel.Shown = false;

    public override void Unblock() => ConcreteView.Panel.Shown = true;

    public void OnEvent() => Close();

    private void OnSkinChanged(BundleId bundle, QuarterId quarter, CategoryId category)
    {
        // The event speaks for the whole town. Changes in other quarters, and in categories that
        // have no slot yet, are passed over.
        if (quarter == _quarterId && _slotViews.TryGetValue(category, out var slot))
            slot.SetSprite(new ElementData(quarter, category, bundle).SpriteName);
    }

    private async Task SpawnSlots(CitySkinMap.Category[] categories)
    {
        var opening = Token;
        foreach (var category in categories)
        {
            var slot = await spawner.Spawn(
                new ElementData(_quarterId, category.categoryId, category.bundleId), ConcreteView.Panel.Body, opening);
            // The other window casts this to a pair of quarter and category, in that order.
            slot.SubscribeClick(() => WindowHandler.OpenWindow(WindowType.CitySkinSelectElement, (_quarterId, category.categoryId)));
            _slotViews[category.categoryId] = slot;
        }
    }
}

[WindowTemplate(WindowType.CitySkinQuarterEquip, WindowAttribute.Modal)]
public sealed class CitySkinQuarterEquipView : ViewUi<CitySkinQuarterEquipController, CitySkinQuarterEquipView.ICloseBtnEvent>
{
    public interface ICloseBtnEvent : IEvent<ICloseBtnEvent>;

    public SidePanel Panel { get; private set; } = null!;

    public override Task OnPop()
    {
        // A window that was closed while blocked has left its panel hidden, and the view is used
        // again.
        Panel.Shown = true;
        Panel.SlideIn();
        return Task.CompletedTask;
    }

    protected override void Build(Element root)
    {
        Panel = root.Add<SidePanel>("Panel");
        OnClick(Panel.AddWayOut(Icons.Close), this.Event1);
    }
}
