namespace Gloamvale.Game.Ai.Perception;

/// <summary>Fills from 0 to 1 while the player is seen, and drains while he isn't.</summary>
public sealed class SuspicionMeter(float gainPerSecond, float decayPerSecond)
{
    public float Value { get; private set; }

    public bool IsTriggered => Value >= 1;

    public void Update(float visibility, float seconds) =>
        Value = Maths.Clamp01(Value + (visibility > 0 ? gainPerSecond * visibility : -decayPerSecond) * seconds);

    public void Add(float amount)
    {
        if (gainPerSecond > 0)
            Value = Maths.Clamp01(Value + amount);
    }

    public void Reset() => Value = 0;
}
