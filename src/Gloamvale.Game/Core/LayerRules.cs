namespace Gloamvale.Game.Core;

public static class LayerRules
{
    /// <summary>Says which of the game's layers pass through each other.</summary>
    public static void Apply(LayerTable table)
    {
        // The player's own things start inside him, so they don't touch him; a swinging door must not sweep anybody away.
        table.SetMeet(Layers.Player, LayerMask.Of(Layers.ThrownItem, Layers.Bullet, Layers.StickyBullet), false);
        table.SetMeet(Layers.DoorProcessingInteracting, LayerMask.Of(Layers.Player, Layers.Enemy, Layers.Npc), false);
        table.SetMeet(Layers.Bullet, LayerMask.Of(Layers.Bullet), false);
        table.SetMeet(Layers.EnemyBullet, LayerMask.Of(Layers.EnemyBullet, Layers.Enemy), false);

        // Railings and bars: one box for people and things, but shots find the gaps.
        table.SetMeet(Layers.IgnoreRaycast, LayerMask.Of(Layers.Bullet, Layers.EnemyBullet, Layers.StickyBullet), false);
        foreach (var bodiless in new[] { Layers.ItemInHands, Layers.RaycastOnly, Layers.BillboardText, Layers.MiniMapRender })
            table.SetMeet(bodiless, LayerMask.All, false);

        // A name shows when the player comes into its zone.
        table.SetMeet(Layers.BillboardText, LayerMask.Of(Layers.Player), true);
    }
}
