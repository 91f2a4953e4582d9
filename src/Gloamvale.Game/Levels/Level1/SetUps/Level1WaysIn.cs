/*
 * Marks on the minimap the outside doors and windows by which the player has entered the house.
 * When he enters a zone tagged House, the nearest opening is taken as his way in, stored as a
 * story property, announced in a popup and given a sign. On start the stored properties bring the
 * signs of earlier entries back. The signs are sprites high above the level on the minimap's
 * layer, painted once for each floor and then reused.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Level.Hud.Minimap;
using Gloamvale.Game.Ui.Skin;
using Gloamvale.Game.World.Triggers;
using SkiaSharp;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>
/// The map shows by which doors and windows the player has come into the neighbour's house, with an arrow for those that are not on the
/// ground floor: another may lie right above or below them.
/// </summary>
internal sealed class Level1WaysIn : ILevelSetUp
{
    public void SetUp(LevelBuilder level)
    {
        // Portals between rooms are left out: just those whose "b" side is Outside can be a way
        // in.
        var openings = level.Model.All("Portal_").Where(portal => portal.Extras.Text("b") == "Outside").Select(portal => portal.Object);
        level.Scene.Add("WaysIn").Add(new WaysIn(level.Player, [.. openings]));
    }

    private sealed class WaysIn(SceneObject player, IReadOnlyList<SceneObject> openings) : Component, IMultiTriggerZoneEnterEvent
    {
        /// <summary>
        /// The opening must be this near at the moment of entry; a player who gets into the zone
        /// elsewhere, say by being placed there, earns no sign.
        /// </summary>
        private const float DoorstepReach = 1.5f;
        private const float AboveAllPlates = 50;
        /// <summary>
        /// Heights are compared strictly: an opening at 3.2 counts as upstairs, one at exactly 3 or
        /// -1 as the ground floor.
        /// </summary>
        private const float Upstairs = 3;
        private const float Downstairs = -1;
        private const int SignWidth = 64;
        /// <summary>
        /// Turns the picture's size into the sprite's: 64 by 176 pixels become about 3.4 by 9.3
        /// metres.
        /// </summary>
        private const float MetresPerPixel = 0.053f;
        private const int SignHeight = 176;

        [Inject] private readonly EventAggregator _events = null!;
        [Inject] private readonly QuestPropertyDataHolder _story = null!;
        [Inject] private readonly MinimapCameraController _map = null!;
        [Inject] private readonly IWindowHandler _windows = null!;
        /// <summary>
        /// Keyed by floor, -1, 0 or 1, so at most three pictures are painted however many openings
        /// are marked.
        /// </summary>
        private readonly Dictionary<int, Picture> _signs = [];

        public void OnEvent(MultiTriggerZone zone, SceneObject thing)
        {
            if (zone.Object.Tag != "House" || thing != player)
                return;

            // There must be at least one opening, as MinBy gives null for an empty list of
            // objects.
            var opening = openings.MinBy(DistanceTo)!;
            if (DistanceTo(opening) > DoorstepReach || _story.HasProperty(FlagOf(opening)))
                return;

            // Stored before the sign is made, so that a second entry by the same opening stops at
            // the check above and adds no second sign.
            _story.SetProperty(FlagOf(opening), true);
            // The upstairs text is for floors above the ground; an opening below it gets the plain
            // text, though its sign has an arrow.
            _windows.OpenWindow(WindowType.PopupText, Runtime.Texts.Get(FloorOf(opening) > 0 ? "HOUSE_WAY_IN_UP" : "HOUSE_WAY_IN"));
            Mark(opening);
        }

        protected override void OnStart()
        {
            foreach (var opening in openings.Where(opening => _story.HasProperty(FlagOf(opening))))
                Mark(opening);
        }

        protected override void OnEnable() => _events.Subscribe<IMultiTriggerZoneEnterEvent>(this);

        protected override void OnDisable() => _events.UnSubscribe<IMultiTriggerZoneEnterEvent>(this);

        /// <summary>
        /// The stored key is built from the node's name. Two openings of one name would share a
        /// flag, and a renamed one would lose its mark in games already saved.
        /// </summary>
        private static string FlagOf(SceneObject opening) => $"WayIn_{opening.Name}";

        /// <summary>1 above the ground floor, -1 below it.</summary>
        private static int FloorOf(SceneObject opening) => opening.Position.Y > Upstairs ? 1 : opening.Position.Y < Downstairs ? -1 : 0;

        private static void Paint(SKCanvas canvas, int floor)
        {
            // Puts the origin in the middle of the picture, at 32 and 88, so that the arrow can be
            // mirrored by its sign alone.
            canvas.Translate(SignWidth / 2, SignHeight / 2);
            using var paint = new SKPaint { IsAntialias = true, Color = SkinColors.Ink.ToSkia() };
            canvas.DrawRoundRect(-24, -32, 48, 64, 8, 8, paint);
            paint.Color = SkinColors.Amber.ToSkia();
            canvas.DrawRoundRect(-18, -26, 36, 52, 4, 4, paint);
            paint.Color = SkinColors.Ink.ToSkia();
            canvas.DrawCircle(9, 2, 5, paint);
            if (floor == 0)
                return;

            // Y grows downwards on the canvas, so floor 1 puts the tip at -86, above the door, and
            // floor -1 at +86, below it. Either way it stays within the 88 pixels of half the
            // height.
            using var arrow = Sketch.Polygon([new(-32, -36 * floor), new(0, -86 * floor), new(32, -36 * floor)]);
            canvas.DrawPath(arrow, paint);
            // Shrinks about a point inside the arrow, so the second, lighter one leaves a dark
            // rim: the tip moves from 86 to about 75 and the base from 36 to about 41.
            canvas.Scale(0.68f, 0.68f, 0, -52 * floor);
            paint.Color = SkinColors.Cream.ToSkia();
            canvas.DrawPath(arrow, paint);
        }

        /// <summary>
        /// Measured from one metre above the player's position rather than from his feet.
        /// </summary>
        private float DistanceTo(SceneObject opening) => Vector3.Distance(opening.Position, player.Position + Vector3.UnitY);

        private void Mark(SceneObject opening)
        {
            // Keeps the opening's place on the plan and replaces just its height.
            var mark = Object.AddChild(opening.Name, opening.Position with { Y = AboveAllPlates });
            mark.Layer = Layers.MiniMapRender;
            mark.Add(new SpriteRenderer(SignFor(FloorOf(opening)))
            {
                Size = new Vector2(SignWidth, SignHeight) * MetresPerPixel,
                IgnoresRooms = true
            });
            // Asked for after the sign is in place, so that the new picture of the map includes
            // it.
            _map.Redraw();
        }

        private Picture SignFor(int floor)
        {
            if (!_signs.TryGetValue(floor, out var sign))
                _signs[floor] = sign = Picture.Paint(SignWidth, SignHeight, canvas => Paint(canvas, floor));
            return sign;
        }
    }
}
