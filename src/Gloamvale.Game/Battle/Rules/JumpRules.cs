namespace Gloamvale.Game.Battle.Rules;

/// <summary>How high a player can be who has jumped off an edge.</summary>
public static class JumpRules
{
    private const float Gravity = 9.81f;
    private const float Slack = 0.4f;

    /// <summary>Above the place of the jump, so many metres away from it. Negative where the player must be below it.</summary>
    public static float HighestAfter(float distance, PvPMatchConfig config)
    {
        var falling = distance / (config.MaxSpeed * 1.2f) - MathF.Sqrt(2 * config.JumpHeight / Gravity);
        return config.JumpHeight + Slack - (falling > 0 ? Gravity * falling * falling / 2 : 0);
    }
}
