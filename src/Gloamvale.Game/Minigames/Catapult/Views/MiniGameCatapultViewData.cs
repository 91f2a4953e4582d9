/*
 * Hands the duel its scene: the slingshot, the two ends of the aim and one pose for each target of
 * the level's CatapultSite. Popping the view moves it to that site.
 */
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Minigames.Catapult.Views;

/// <summary>Where a level has room for the duel. The slingshot's point has its resting turn.</summary>
public sealed record CatapultSite(SceneObject Slingshot, IReadOnlyList<SceneObject> Targets);

public sealed class MiniGameCatapultViewData(IPlayerSlingshotView slingshot, SceneObject startAimPoint, SceneObject finishAimPoint)
    : View, IViewData
{
    [Inject] private readonly CatapultSite _site = null!;

    public IPlayerSlingshotView PlayerSlingshotView => slingshot;

    public SceneObject StartAimPoint => startAimPoint;

    public SceneObject FinishAimPoint => finishAimPoint;

    public IEnumerable<EnemyViewData> EnemiesViewData => _site.Targets.Select(place => new EnemyViewData(place.Position, place.Rotation));

    public override void OnPop()
    {
        // Only the position goes to the outer root. The turn goes to CatapultRoot, which carries
        // the fork, shield and head.
        Object.Position = _site.Slingshot.Position;
        slingshot.CatapultRoot.Rotation = _site.Slingshot.Rotation;
        // This must follow the two lines above: the start point hangs below the turning part, so
        // its world position depends on both.
        finishAimPoint.Position = startAimPoint.Position;
        base.OnPop();
    }
}
