/*
 * Estimates how long two players look for each other in each arena. A real battle supplies the
 * walls, the starting places and the running speed, but its players never move: two Searchers run
 * over the walk map in steps of simulated time until one sees the other or the time is up. The
 * sorted search times must then be neither too short nor too long. The random numbers are seeded
 * with the match number, so a run can be repeated.
 */
using Gloamvale.Engine.Physics;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Player.Movement;
using Gloamvale.Scripting.Piloting;

namespace Gloamvale.Tests.Game.Battle;

public sealed class SearchTests
{
    private const int Matches = 60;
    private const float LongestSearch = 20;

    /// <summary>Half of the searches last longer than this, so that the players have time to look about.</summary>
    private const float UsualSearch = 3.5f;
    /// <summary>
    /// The simulated seconds between two looks.
    /// </summary>
    private const float Glance = 0.1f;

    /// <summary>A team fight has no apples that lead the players together. Both start at once, the way they look.</summary>
    [Theory]
    [InlineData(PvPMapId.City)]
    [InlineData(PvPMapId.Basement)]
    [InlineData(PvPMapId.MarsBase)]
    [InlineData(PvPMapId.MarsCity)]
    public void InNineOfTenMatchesTwoWhoSearchForEachOtherMeetSoonButNotAtOnce(PvPMapId arena)
    {
        using var battle = new TestBattle(settings: new(1, PvPModeId.TeamFight, arena));
        battle.Net.Until(() => battle.Match(0).State == MatchState.Playing);
        SceneObject[] players = [battle.Player(0, seenBy: 0).Object, battle.Player(1, seenBy: 0).Object];
        var map = new WalkMap(new Terrain(players[0], PlayerMovementSettings.Ground, []));
        map.Refresh();
        // Holds only places that can be reached on foot from the first player's start.
        Vector3[] places = [.. map.Spread(map.PlaceNear(players[0].Position)!).Select(reached => reached.Place.Feet)];

        List<float> searches = [];
        for (var match = 0; match < Matches; match++)
        {
            var chance = new Random(match);
            // Both draw from the same Random, so a change in the order of their calls changes the
            // whole course of a match.
            var (red, blue) =
                (new Searcher(players[0], players[1], map, places, chance), new Searcher(players[1], players[0], map, places, chance));
            var seconds = 0f;
            for (; seconds < LongestSearch && !red.Sees(blue) && !blue.Sees(red); seconds += Glance)
            {
                red.Run(battle.Match(0).Config.MoveSpeed * Glance);
                blue.Run(battle.Match(0).Config.MoveSpeed * Glance);
            }
            searches.Add(seconds);
        }

        searches.Sort();
        // With 60 matches this is index 53, so six searches may take longer. A search without
        // success ends at about 20, which the upper bound shuts out.
        Assert.InRange(searches[^(Matches / 10 + 1)], UsualSearch, LongestSearch - Glance);
        Assert.InRange(searches[Matches / 2], UsualSearch, LongestSearch);
    }

    /// <summary>Runs to the other end of the arena and back, a stretch at a time, and rather ahead than to the side.</summary>
    private sealed class Searcher(SceneObject player, SceneObject other, WalkMap map, Vector3[] places, Random chance)
    {
        private const int Stretches = 5;
        private const int Ideas = 6;

        /// <summary>The detour, in metres, that a player would rather make than turn round.</summary>
        private const float HalfTurn = 60;

        private const float HalfView = 45;
        private const float Sight = 26;
        private const int LongestCut = 8;

        private readonly PhysicsWorld _physics = player.Runtime.Physics;
        private readonly Vector3 _home = player.Position;
        /// <summary>
        /// Stays fixed from the start on, so that the stretches do not shift while the players run.
        /// </summary>
        private readonly Vector3 _across = other.Position - player.Position;
        private readonly Queue<Vector3> _way = [];
        private Vector3 _feet = player.Position;
        private Vector3 _view = player.Forward;
        private int _stretch;
        private int _onwards = 1;

        private Vector3 Eye => _feet + Vector3.UnitY * 1.6f;

        /// <summary>
        /// Sight needs all three: less than 26 metres, at most 45 degrees to either side of the
        /// view, and no wall between the eyes.
        /// </summary>
        public bool Sees(Searcher enemy) =>
            Vector3.Distance(enemy._feet, _feet) < Sight && Rotations.Between(_view, (enemy._feet - _feet).Flat()) < HalfView
            && !_physics.IsWallBetween(Eye, enemy.Eye);

        public void Run(float length)
        {
            if (_way.Count == 0)
                Decide();
            // No way was found, so the player stands still for this step; the next one decides
            // anew.
            if (!_way.TryPeek(out var next))
                return;

            // Players cut the corners of the map's grid.
            foreach (var place in _way.Take(LongestCut))
                next = _physics.IsWallBetween(_feet + Vector3.UnitY, place + Vector3.UnitY) ? next : place;
            // The target is now the last of the next eight places with no wall in between, or the
            // first if all are hidden. The places before it are skipped.
            while (_way.Peek() != next)
                _way.Dequeue();

            var leg = next - _feet;
            // A very short leg says little about the direction, so the view stays as it was.
            if (leg.Flat().Length() > Glance)
                _view = leg.Flat();
            // A leg shorter than the step ends on its place, and the rest of the step is lost.
            _feet = leg.Length() > length ? _feet + leg.Normalized() * length : _way.Dequeue();
        }

        private void Decide()
        {
            // Runs through 1, 2, 3, 4, then 3, 2, 1, 0 and up again; the direction changes at
            // either end.
            _stretch += _onwards;
            if (_stretch is 0 or Stretches - 1)
                _onwards = -_onwards;

            Vector3[] there = [.. places.Where(place => StretchOf(place) == _stretch)];
            // The least effort of six random places wins, which keeps some chance in the choice.
            var goal = Enumerable.Range(0, Ideas).Select(_ => chance.Pick(there)).MinBy(Effort);
            var way = map.WayTo(new Goal(goal, feet => Vector3.Distance(feet, goal) < 1), map.PlaceNear(_feet)!);
            foreach (var move in way ?? [])
                _way.Enqueue(move.To.Feet);
        }

        /// <summary>
        /// Projects the place on the line between both starts. Halfway gives 2.5 and so stretch 2;
        /// the other's start gives 5, which is held at 4, and places behind the own start count as
        /// 0.
        /// </summary>
        private int StretchOf(Vector3 place) =>
            Math.Clamp((int)(Vector3.Dot(place - _home, _across) / _across.LengthSquared() * Stretches), 0, Stretches - 1);

        /// <summary>
        /// Turning round costs 60 metres, a quarter turn 30. A place 10 metres behind therefore
        /// costs 70 and loses to one 40 metres ahead.
        /// </summary>
        private float Effort(Vector3 place) =>
            Vector3.Distance(place, _feet) + Rotations.Between(_view, (place - _feet).Flat()) / 180 * HalfTurn;
    }
}
