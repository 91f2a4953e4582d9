/*
 * Tells players and enemies by their object's layer alone, and changes the opacity of images and
 * labels while leaving the rest of their colour as it was.
 */
namespace Gloamvale.Game.Core.Util;

public static class SceneObjectExtensions
{
    public static bool IsPlayer(this SceneObject sceneObject) => sceneObject.Layer == Const.PlayerLayer;

    public static bool IsEnemy(this SceneObject sceneObject) => sceneObject.Layer == Const.EnemyLayer;

    public static void SetAlpha(this Image image, float alpha) => image.Color = image.Color with { A = alpha };

    public static void SetAlpha(this Label label, float alpha) => label.Color = label.Color with { A = alpha };
}
