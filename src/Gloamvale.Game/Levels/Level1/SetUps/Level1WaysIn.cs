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

/// <summary>The map shows by which doors and windows the player has come into the neighbour's house.</summary>
internal sealed class Level1WaysIn : ILevelSetUp
{
    public void SetUp(LevelBuilder level)
    {
        var openings = level.Model.All("Portal_").Where(portal => portal.Extras.Text("b") == "Outside").Select(portal => portal.Object);
        level.Scene.Add("WaysIn").Add(new WaysIn(level.Player, [.. openings]));
    }

    private sealed class WaysIn(SceneObject player, IReadOnlyList<SceneObject> openings) : Component, IMultiTriggerZoneEnterEvent
    {
        private const float DoorstepReach = 1.5f;
        private const float AboveAllPlates = 50;

        [Inject] private readonly EventAggregator _events = null!;
        [Inject] private readonly QuestPropertyDataHolder _story = null!;
        [Inject] private readonly MinimapCameraController _map = null!;
        [Inject] private readonly IWindowHandler _windows = null!;
        private Picture _sign = null!;

        public void OnEvent(MultiTriggerZone zone, SceneObject thing)
        {
            if (zone.Object.Tag != "House" || thing != player)
                return;

            var opening = openings.MinBy(DistanceTo)!;
            if (DistanceTo(opening) > DoorstepReach || _story.HasProperty(FlagOf(opening)))
                return;

            _story.SetProperty(FlagOf(opening), true);
            _windows.OpenWindow(WindowType.PopupText, Runtime.Texts.Get("HOUSE_WAY_IN"));
            Mark(opening);
        }

        protected override void OnStart()
        {
            _sign = Picture.Paint(64, 64, Paint);
            foreach (var opening in openings.Where(opening => _story.HasProperty(FlagOf(opening))))
                Mark(opening);
        }

        protected override void OnEnable() => _events.Subscribe<IMultiTriggerZoneEnterEvent>(this);

        protected override void OnDisable() => _events.UnSubscribe<IMultiTriggerZoneEnterEvent>(this);

        private static string FlagOf(SceneObject opening) => $"WayIn_{opening.Name}";

        private static void Paint(SKCanvas canvas)
        {
            using var paint = new SKPaint { IsAntialias = true, Color = SkinColors.Ink.ToSkia() };
            canvas.DrawRoundRect(8, 0, 48, 64, 8, 8, paint);
            paint.Color = SkinColors.Amber.ToSkia();
            canvas.DrawRoundRect(14, 6, 36, 52, 4, 4, paint);
            paint.Color = SkinColors.Ink.ToSkia();
            canvas.DrawCircle(41, 34, 5, paint);
        }

        private float DistanceTo(SceneObject opening) => Vector3.Distance(opening.Position, player.Position + Vector3.UnitY);

        private void Mark(SceneObject opening)
        {
            var mark = Object.AddChild(opening.Name, opening.Position with { Y = AboveAllPlates });
            mark.Layer = Layers.MiniMapRender;
            mark.Add(new SpriteRenderer(_sign) { Size = new Vector2(3.4f), IgnoresRooms = true });
            _map.Redraw();
        }
    }
}
