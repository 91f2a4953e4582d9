namespace Gloamvale.Game.Ai.Perception;

public static class PursuitPredictor
{
    private const float MinVelocity = 0.1f;
    private const float CloseRange = 2;

    /// <summary>Where the target will be after the lead time. One who is close or hardly moves is aimed at where he is.</summary>
    public static Vector3 Predict(Vector3 chaser, Vector3 target, Vector3 targetVelocity, float leadTime, float maxDistance)
    {
        var velocity = targetVelocity.Flat();
        return leadTime <= 0 || maxDistance <= 0 || (target - chaser).Flat().Length() < CloseRange || velocity.Length() < MinVelocity
            ? target
            : Maths.MoveTowards(target, target + velocity * leadTime, maxDistance);
    }
}
