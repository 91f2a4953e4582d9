namespace Gloamvale.Game.Core.Util;

public static class SceneObjectExtensions
{
    public static bool IsPlayer(this SceneObject sceneObject) => sceneObject.Layer == Const.PlayerLayer;

    public static bool IsEnemy(this SceneObject sceneObject) => sceneObject.Layer == Const.EnemyLayer;
}
