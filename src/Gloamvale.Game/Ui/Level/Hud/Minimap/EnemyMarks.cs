using Gloamvale.Game.Ai;
using Gloamvale.Game.Player;

namespace Gloamvale.Game.Ui.Level.Hud.Minimap;

/// <param name="Place">In metres, as the player sees it.</param>
public readonly record struct EnemyMark(Vector3 Place, Color Color);

/// <summary>Who is on the map: whoever is near, and from any distance whoever is after the player.</summary>
public sealed class EnemyMarks(PlayerControllerNew player, NpcLevelSpawner? characters, ScorpionPack? scorpions)
{
    private const float Near = 8;
    private const float Far = 13;

    private static readonly Color Calm = Color.Hex(0xFFF3DC);
    private static readonly Color CalmPoliceman = Color.Hex(0x5CB4FF);

    private readonly EnemyMark[] _marks = new EnemyMark[HudMinimapBarView.MostMarks];
    private int _count;

    public ReadOnlySpan<EnemyMark> All => _marks.AsSpan(0, _count);

    /// <summary>One of them runs after the player, or takes aim at him.</summary>
    public bool IsHunted { get; private set; }

    /// <inheritdoc cref="BaseAI.IsDoubtful"/>
    public bool IsGlimpsed { get; private set; }

    /// <summary>The paler, the further off is the nearest of those who would mind the player if they turned round.</summary>
    public Color Nearness { get; private set; }

    public void Update()
    {
        (_count, IsHunted, IsGlimpsed, Nearness) = (0, false, false, Calm with { A = 0 });
        Note(characters?.Neighbor);
        Note(characters?.Policeman);
        for (var i = 0; i < scorpions?.ActiveDrones.Count; i++)
            Note(scorpions.ActiveDrones[i]);
    }

    private void Note(BaseAI? enemy)
    {
        if (enemy is not { IsLive: true } || _count == _marks.Length)
            return;

        var mood = TellTale.MoodOf(enemy);
        var nearness = Calm with { A = Maths.Clamp01((Far - enemy.DistanceToPlayer) / (Far - Near)) };
        IsHunted |= mood == TellTale.Hunts;
        IsGlimpsed |= enemy.IsDoubtful;
        if (enemy.MindsPlayer && nearness.A > Nearness.A)
            Nearness = nearness;
        if (mood is not null || nearness.A > 0)
            _marks[_count++] = new EnemyMark(player.Object.ToLocal(enemy.Object.Position), mood ?? (enemy is Policeman ? CalmPoliceman : Calm));
    }
}
