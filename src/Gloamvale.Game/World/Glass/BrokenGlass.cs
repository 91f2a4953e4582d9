/*
 * A glass pane that breaks once: by a bullet that can break windows, by a world item, or by the
 * player's body where that is allowed. Each way ends in Break, which hides the pane and its
 * boards, makes the noise, sends the watchman to the noise point and tells the listeners. A grate
 * in front passes its hits on to the pane. The backpack item that broke the pane is remembered and
 * handed back when OnPlayerLoose is raised.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.World.Glass;

/// <summary>
/// Published without naming the pane; a listener that needs a certain one can subscribe to its
/// OnGlassBroken.
/// </summary>
public interface IGlassBrokenEvent : IEvent<IGlassBrokenEvent>;

/// <summary>A pane. Breaking it is loud, and calls the neighbour to the noise point.</summary>
public sealed class BrokenGlass(SceneObject noisePoint) : Component, IBulletDamageable, IWorldItemDamageable, IContactListener
{
    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject] private readonly IWatchman _watchman = null!;
    [Inject] private readonly ViewPool _pool = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly EventAggregator _events = null!;
    [Inject] private readonly RebornHandler _reborn = null!;
    [Inject] private readonly IInventoryProvider _inventory = null!;
    private Item? _brokenBy;

    public event Action? OnGlassBroken;

    public string BreakEffectTemplateName { get; init; } = WorldEffects.Shards;

    public string? BrokenClip { get; init; } = "event:/General/GlassBreak";

    /// <summary>The player's body breaks it.</summary>
    public bool IsCanCrashFromJump { get; init; }

    public bool IsBroken { get; private set; }

    public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    public void HandleBulletHit(BulletAttribute attributes)
    {
        if (attributes.HasAttribute(BulletAttribute.BreakWindows))
            Break();
    }

    public void HandleWorldItemHit(WorldItem item)
    {
        // Only the item that does the breaking is remembered, so one that hits an already broken
        // pane must not replace it. An object without a BackpackItem breaks the pane too, but
        // leaves nothing to give back.
        if (!IsBroken && item.Object.Get<BackpackItem>() is { } thrown)
            _brokenBy = _player.ItemsReferencesMediator.GetItem(thrown);
        Break();
    }

    public void OnContactBegan(Contact contact)
    {
        if (IsCanCrashFromJump && contact.Other.Object.IsPlayer())
            Break();
    }

    public void Break()
    {
        if (IsBroken)
            return;

        // Set before the effects and events, so that a handler which leads back here returns at
        // once and the noise and the events come only once.
        IsBroken = true;
        // Only the drawing and the colliders are switched off. The component stays subscribed, so
        // that GiveBack can still run after the break.
        Object.Get<Drawable>()?.Enabled = false;
        Object.SetCollidersEnabled(false);
        Object.Get<WindowWoods>()?.Deactivate();
        _pool.PopAsync<View>(BreakEffectTemplateName, Object.Position, Object.Rotation).Forget(Log);
        _audio.PlaySound3DAtPosition(BrokenClip, Object.Position);
        _player.SetNoise(NoiseLevel.Alarm);
        _watchman.StartWalkToNoise(noisePoint.Position, NoiseLevel.Alarm);
        OnGlassBroken?.Invoke();
        _events.Publish<IGlassBrokenEvent>();
    }

    protected override void OnEnable() => _reborn.OnPlayerLoose += GiveBack;

    protected override void OnDisable() => _reborn.OnPlayerLoose -= GiveBack;

    // A restart of the level mends the pane, so that the player gets the thing back with which he broke it.
    private void GiveBack()
    {
        // A false result means that the inventory didn't take the item, and then it goes to the
        // chest. An item destroyed in the meantime is skipped.
        if (_brokenBy is { IsDestroyed: false } thrown && !_inventory.PlaceInInventory(thrown))
            _inventory.PlaceInInventory(thrown, InventoryType.Chest);
    }
}

/// <summary>Passes what hits it on to the pane behind it.</summary>
public sealed class WindowGrate(BrokenGlass glass) : Component, IBulletDamageable, IWorldItemDamageable
{
    public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    /// <summary>
    /// The pane applies its own check, so a bullet that can't break windows does nothing through
    /// the grate either.
    /// </summary>
    public void HandleBulletHit(BulletAttribute attributes) => glass.HandleBulletHit(attributes);

    public void HandleWorldItemHit(WorldItem item) => glass.HandleWorldItemHit(item);
}

/// <summary>On a pane's object: the boards that come down with it.</summary>
public sealed class WindowWoods(IReadOnlyList<SceneObject> boards) : Component
{
    public void Deactivate()
    {
        foreach (var board in boards)
            board.IsActive = false;
    }
}
