using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Pickups;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Skin;
using SkiaSharp;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>
/// What a player sees of a hit. His own is marked where he aims; one that he takes shows what it was and from where it came.
/// </summary>
public sealed class PvPBlowHud : Component, IUpdate, IStruckEvent
{
    private const float MarkSeconds = 0.7f;
    private const float MarkSize = 96;
    private const float CardSize = 130;
    private const float ArrowDistance = 92;

    /// <summary>Beside the middle, in which the player looks back at who it was, and above what is written below.</summary>
    private static readonly Vector2 CardPlace = new(-430, -PvPHud.LowLine - 145);

    private static readonly Artwork Cross = Icons.Painted(
        ("M1 5 5 1 10 8 8 10Z", SkinColors.Amber), ("M23 5 19 1 14 8 16 10Z", SkinColors.Amber),
        ("M1 19 5 23 10 16 8 14Z", SkinColors.Amber), ("M23 19 19 23 14 16 16 14Z", SkinColors.Amber));

    /// <summary>Markers of places are round.</summary>
    private static readonly Artwork Burst = Icons.Painted(
        ("M12.0 0.4 14.8 4.3 18.8 3.9 19.1 7.9 23.4 10.0 20.1 13.4 21.2 17.3 17.3 18.3 16.0 22.9 12.0 20.2 8.4 22.0 6.7 18.3 2.0 17.8 3.9 13.4 1.6 10.2 4.9 7.9 4.5 3.1 9.2 4.3Z", SkinColors.Amber));

    private static readonly Artwork ArrowHead = Icons.Painted(("M4 2 21.5 12 4 22Z", SkinColors.Amber));

    /// <summary>Only at its rim, so that one still sees who it was.</summary>
    private static readonly Artwork Rim = new PictureArtwork(Picture.Paint(64, 64, static canvas =>
    {
        SKColor[] colors = [SKColors.White.WithAlpha(0), SKColors.White.WithAlpha(40), SKColors.White];
        using var shader = SKShader.CreateRadialGradient(new SKPoint(32, 32), 44, colors, [0.35f, 0.6f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawPaint(paint);
    }));

    [Inject] private readonly EventAggregator _events = null!;
    private Image _veil = null!;
    private Image _mark = null!;
    private Image _card = null!;
    private Image _thing = null!;
    private Image _arrow = null!;
    private Vector3 _from;
    private double _hitAt = double.NegativeInfinity;
    private double _struckAt = double.NegativeInfinity;

    public void OnEvent(NetPlayerState target, PvPBlow blow)
    {
        var network = Runtime.Network;
        if (blow.By == network.LocalId)
            _hitAt = Clock.UnscaledTime;
        if (target.Owner != network.LocalId)
            return;

        var by = network.Of<NetPlayerState>(blow.By);
        (_struckAt, _from) = (Clock.UnscaledTime, by?.Object.Position ?? blow.At);
        (_thing.Artwork, _thing.Color) = blow.With == PvPItemId.None
            ? (HudIcons.Snow, SkinColors.Blue)
            : (new PictureArtwork(Runtime.Content.Require<Picture>(SpritesHolder.KeyOf(PvPItemLooks.KindOf(blow.With, by?.Base ?? PvPBase.A)))), Color.White);
        _veil.Color = blow.With switch
        {
            _ when NetPlayerSuffering.IsIce(blow.With) => Color.Hex(0x9FD4FF),
            PvPItemId.Shocker or PvPItemId.ChakraGun => Color.Hex(0xFFF6A0),
            PvPItemId.BubbleGun or PvPItemId.FlowerGun => Color.Hex(0xFF9AD0),
            _ => PvPHudTexts.BadColor,
        };
    }

    public void Update()
    {
        var hit = (float)(Clock.UnscaledTime - _hitAt) / MarkSeconds;
        if (_mark.Shown = hit < 1)
        {
            var size = MarkSize * (1.5f - 0.5f * Ease.OutBack(Math.Min(1, hit * 3)));
            (_mark.Width, _mark.Height, _mark.Opacity) = (size, size, Math.Min(1, 3 * (1 - hit)));
        }

        var struck = Clock.UnscaledTime - _struckAt;
        _veil.Opacity = PvPHudTexts.FlashAlpha(struck);
        var outSeconds = Runtime.Network.Of<NetPlayerState>(Runtime.Network.LocalId)?.OutSeconds ?? 0;
        _card.Shown = struck < SpectatorRules.LookBackSeconds(outSeconds) && Runtime.Drawing.MainCamera is not null;
        if (!_card.Shown)
            return;

        var eye = Runtime.Drawing.MainCamera!.Object;
        var way = _from - eye.Position;
        var side = new Vector2(Vector3.Dot(way, eye.Right), -Vector3.Dot(way.Flat(), eye.Forward.Flat()));
        _arrow.Shown = side.LengthSquared() > 0.01f;
        if (!_arrow.Shown)
            return;

        var place = Vector2.Normalize(side) * ArrowDistance;
        _arrow.At(Anchor.Center, place.X, place.Y).Turned(float.RadiansToDegrees(MathF.Atan2(side.Y, side.X)));
    }

    protected override void OnStart()
    {
        _events.Subscribe<IStruckEvent>(this);
        var canvas = Object.Add(new Canvas { Order = HudLayout.Canvas.OrderRange - 1 });
        _veil = canvas.AddImage("Veil", Rim).Filling();
        _mark = canvas.AddIcon(Cross, MarkSize).At(Anchor.Center).Named("Hit").Hidden();
        _card = canvas.AddIcon(Burst, CardSize).At(Anchor.Bottom, CardPlace.X, CardPlace.Y).Named("Struck").Hidden();

        // So that no marker hides below it.
        _card.CatchesPointer = true;
        _thing = _card.AddImage("Thing").Filling(18).With(image => image.KeepsAspect = true);
        _arrow = _card.AddIcon(ArrowHead, 56).Named("From");
    }
}
