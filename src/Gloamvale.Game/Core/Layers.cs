/*
 * Numbers the layers, names them in the same order and combines them into masks for ray and hit
 * tests. LayerRules uses the numbers to decide what passes through what, and LimitDistances uses
 * two of them to shorten a camera's view of interiors. The masks are static fields, filled from
 * top to bottom, so one that builds on another must stand below it.
 */
namespace Gloamvale.Game.Core;

/// <summary>The game's layers, by which physics and cameras tell objects apart.</summary>
public static class Layers
{
    /// <summary>
    /// Each number is also the index of its entry in Names, 0 to 22, so a new layer needs both, in
    /// the same place.
    /// </summary>
    public const int Default = 0;
    public const int TransparentFX = 1;
    public const int IgnoreRaycast = 2;
    public const int Water = 3;
    public const int UI = 4;
    public const int Gui = 5;
    public const int Player = 6;
    public const int Enemy = 7;
    public const int Bullet = 8;
    public const int Npc = 9;
    public const int Hand = 10;
    public const int ItemInHands = 11;
    public const int ThrownItem = 12;
    public const int StickyBullet = 13;
    public const int Puzzle = 14;
    public const int Glass = 15;
    public const int InteriorStuff = 16;
    public const int InteriorCull = 17;
    public const int RaycastOnly = 18;
    public const int BillboardText = 19;
    public const int MiniMapRender = 20;
    public const int DoorProcessingInteracting = 21;
    public const int EnemyBullet = 22;

    /// <summary>The names that level models use, indexed by layer.</summary>
    public static readonly IReadOnlyList<string> Names =
    [
        "Default", "TransparentFX", "Ignore Raycast", "Water", "UI", "GUILayer", "PlayerLayer", "EnemyLayer", "Bullet", "NPC", "HandLayer",
        "ItemInHands", "ThrownItem", "StickyBullet", "PuzzleLayer", "Glass", "InteriorStuff", "InteriorCull", "RaycastOnly",
        "BillboardText", "MiniMapRenderLayer", "DoorProcessingInteractingLayer", "EnemyBullet",
    ];

    /// <summary>
    /// Leaves out characters, doors in motion, items held or thrown, and bullets except sticky
    /// ones.
    /// </summary>
    public static readonly LayerMask StaticObstacleLayerMask = ToMask(
        Default, TransparentFX, IgnoreRaycast, Water, UI, Gui, Hand, Puzzle, Glass, StickyBullet, InteriorStuff, InteriorCull, RaycastOnly);

    /// <summary>
    /// Adds enemies and NPCs to the obstacles, so a ray with this mask can stop at either.
    /// </summary>
    public static readonly LayerMask PlayerRaycasterDefaultLayerMask = StaticObstacleLayerMask | ToMask(Enemy, Npc);
    /// <summary>
    /// Default and the interior layers are missing, so a test with this mask alone doesn't notice a
    /// wall on them.
    /// </summary>
    public static readonly LayerMask MeleeWeaponHitMask = ToMask(Glass, Enemy, Npc);

    public static LayerMask ToMask(params ReadOnlySpan<int> layers) => LayerMask.Of(layers);

    /// <summary>Small things indoors end at 12 m, walls and furniture at 25 m.</summary>
    public static void LimitDistances(Camera camera)
    {
        camera.LayerDistances[Layers.InteriorStuff] = 12;
        camera.LayerDistances[Layers.InteriorCull] = 25;
    }
}
