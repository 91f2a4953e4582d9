using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Ai.States;

namespace Gloamvale.Game.Ai;

/// <summary>A light on a man's costume that shows his mood from all sides and round corners, as his voice does.</summary>
public sealed class TellTale(Man man) : Component, IUpdate
{
    public static readonly Color Wonders = Color.Hex(0xFFB020);
    public static readonly Color Hunts = Color.Hex(0xFF1E2A);

    private SceneObject _glow = null!;
    private SpriteRenderer _halo = null!;
    private Lamp _lamp = null!;

    /// <summary>None while the enemy suspects nothing. A jump through a window keeps the mood.</summary>
    public static Color? MoodOf(BaseAI enemy) =>
        enemy.CurrentState.StateType is StateAiType.ChasePlayer or StateAiType.CatchPlayer
            || enemy is { State: EnemyState.Jumping, PreviousEnemyState: EnemyState.ChasePlayer } ? Hunts
        : BaseAI.IsChaseState(enemy.CurrentState) || enemy.IsDoubtful || enemy is { State: EnemyState.Jumping, IsChasing: true } ? Wonders
        : null;

    public void Update()
    {
        // Off while he holds the player, whose view it would fill with red.
        var color = man.CurrentState.StateType == StateAiType.CatchPlayer ? null : MoodOf(man);
        _glow.IsActive = color is not null;
        if (color is { } shown)
            (_halo.Tint, _lamp.Color) = (shown, shown);
    }

    protected override void OnAttach()
    {
        _glow = Object.AddChild("Glow");
        _halo = _glow.Add(new SpriteRenderer(Spots.Shine()) { Size = new Vector2(1.5f), Lead = 0.5f });
        _lamp = _glow.Add(new Lamp { Reach = 9, Power = 1.8f });
        _glow.IsActive = false;
    }
}
