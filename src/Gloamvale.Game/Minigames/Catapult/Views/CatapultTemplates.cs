/*
 * Registers the duel's templates and sprays in the content catalog under the keys by which they
 * are asked for later, as PlayerViewController does with IViewData.Key. Both kinds of stone come
 * from BuildStone and differ in model part and radius.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Minigames.Catapult.Views;

public sealed class CatapultTemplates : ITemplateSet
{
    public const string Catapult = "NeighborCatapultView";
    public const string EnemyStone = "MiniGameCatapultBullet";
    public const string PlayerStone = "MiniGameCatapultCatBullet";

    public static readonly PartsModel Parts = new("Models/Minigames/Catapult");

    public void AddTo(ContentCatalog content)
    {
        content.AddTemplate(IViewData.Key, PlayerSlingshotView.Build);
        content.AddTemplate(Catapult, NeighborCatapultView.Build);
        content.AddTemplate(EnemyStone, root => BuildStone(root, "Boulder", 0.3f));
        content.AddTemplate(PlayerStone, root => BuildStone(root, "CatStone", 0.2f));
        content.AddSpray(DuelEffects.Hit, (Sprays.Bits, 0xCF9F62), (Sprays.Cloud, 0xB8AAA2));

        // It is seen from across the lawn.
        content.AddSpray(
            DuelEffects.Explosion,
            (Sprays.Bits with { Burst = 26, Size = (0.2f, 0.5f), Speed = (4, 9) }, 0xFFB347),
            (Sprays.Cloud with { Size = (1, 1.8f), Speed = (2, 6) }, 0xF6E7C4));
    }

    private static void BuildStone(SceneObject root, string part, float radius)
    {
        root.Layer = Layers.Bullet;
        root.Add(new SphereCollider { Radius = radius });
        // Kinematic, because BaseBulletView moves the body along the arc itself and physics must
        // not pull it off. Continuous detection helps a fast stone to meet what lies between two
        // steps. The body is added first, as the view takes it in its constructor.
        root.Add(new BaseBulletView(root.Add(new Body { IsKinematic = true, IsContinuous = true }), Parts.AddTo(root, part)));
    }
}
