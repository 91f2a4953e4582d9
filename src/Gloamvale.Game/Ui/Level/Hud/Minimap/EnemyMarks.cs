using Gloamvale.Game.Ai;
using Gloamvale.Game.Player;

namespace Gloamvale.Game.Ui.Level.Hud.Minimap;

/// <param name="Place">In metres, as the player sees it.</param>
public readonly record struct EnemyMark(Vector3 Place, Color Color);

/// <summary>The enemies on the map: those who are near, and from any distance those who have noticed the player.</summary>
public sealed class EnemyMarks(PlayerControllerNew player, NpcLevelSpawner? characters, ScorpionPack? scorpions)
{
    private const float Near = 13;

    private static readonly Color Calm = Color.Hex(0xFFF3DC);
    private static readonly Color CalmPoliceman = Color.Hex(0x5CB4FF);

    private readonly EnemyMark[] _marks = new EnemyMark[HudMinimapBarView.MostMarks];
    private int _count;

    public ReadOnlySpan<EnemyMark> All => _marks.AsSpan(0, _count);

    public void Update()
    {
        _count = 0;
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
        if (mood is not null || enemy.DistanceToPlayer < Near)
            _marks[_count++] =
                new EnemyMark(player.Object.ToLocal(enemy.Object.Position), mood ?? (enemy is Policeman ? CalmPoliceman : Calm));
    }
}
