using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Interface.Typography;
using Gloamvale.Engine.Texts;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Players;

/// <summary>A player's name in his team's colour, above his head and readable from afar.</summary>
/// <param name="state">The player whose name it is.</param>
/// <param name="figure">The player's figure.</param>
public sealed class NetPlayerNameTag(NetPlayerState state, SceneObject figure) : Component, ILateUpdate
{
    public static readonly Color RedColor = Color.Hex(0xE81010);
    public static readonly Color BlueColor = Color.Hex(0x2F8CFF);

    /// <summary>Of a figure that isn't there yet.</summary>
    public const float DefaultTop = 2.1f;

    private const float FontSize = 0.25f;
    private const float PhraseFontSize = 0.22f;
    public const float ChestHeight = 1.1f;
    private const float GapAboveHead = 0.3f;

    private const float GapAboveApple = 0.15f;
    private const float FullSizeDistance = 10;
    private const float MaxScale = 5;
    private const float PhraseHeight = 0.32f;
    private const float IconHeight = 0.75f;
    private const float IconFontSize = 0.36f;
    private const float PhraseSeconds = 2.5f;

    private static readonly TextStyle Style = new() { Weight = FontWeight.Bold, OutlineWidth = 0.18f, OutlineColor = Color.Black };

    private WorldText _name = null!;
    private WorldText _phrase = null!;
    private WorldText _icon = null!;
    private string _shownName = "";
    private double _phraseUntil;

    /// <summary>The top of his figure above his feet.</summary>
    public float Top { get; set; } = DefaultTop;

    /// <param name="texts">In the reader's language.</param>
    /// <param name="player">Null when he has gone.</param>
    public static string NameFor(TextTables texts, NetPlayerState? player) => player switch
    {
        null => texts.Get("PvP/SOMEBODY"),
        { Nickname: not "" } => player.Nickname,
        _ => texts.Format("PvP/PLAYER_N", player.Number),
    };

    public static Color ColorFor(PvPBase team) => team == PvPBase.A ? RedColor : BlueColor;

    /// <summary>Lighter, to be read on a dark plate.</summary>
    public static Color LettersOf(PvPBase team) => Color.Hex(team == PvPBase.A ? 0xFF7F6Eu : 0x7CC0FFu);

    /// <summary>A phrase above the name, and its sign, for a moment.</summary>
    public void Say(string text, Artwork icon)
    {
        (_phrase.Text, _icon.Style) = (text, Style with { InlinePictures = [icon] });
        _phrase.Enabled = _icon.Enabled = true;
        _phraseUntil = Clock.Time + PhraseSeconds;
    }

    public void LateUpdate()
    {
        if (_name.Text == "" || _shownName != state.Nickname)
        {
            _shownName = state.Nickname;
            _name.Text = NameFor(Runtime.Texts, state);
            _name.Tint = ColorFor(state.Base);
        }
        if (Clock.Time >= _phraseUntil)
            _phrase.Enabled = _icon.Enabled = false;
        if (Runtime.Drawing.MainCamera is not { } camera)
            return;

        // Above the apple that the player carries, if that is higher.
        var height = figure.Position.Y + Top + GapAboveHead;
        if (AppleNet.CarriedBy(Runtime.Network, state.Owner) is { } apple)
            height = MathF.Max(height, apple.TopY + GapAboveApple);
        Object.Position = figure.Position with { Y = height };
        var distance = Vector3.Distance(camera.Object.Position, Object.Position);
        Object.LocalScale = new Vector3(Math.Clamp(distance / FullSizeDistance, 1, MaxScale));

        // Drawn over everything as long as the name or the player's chest is in sight, so that a wall
        // beside him doesn't cut it. A wall before both hides it.
        var eye = camera.Object.Position;
        var isInSight = !Runtime.Physics.IsWallBetween(eye, Object.Position)
            || !Runtime.Physics.IsWallBetween(eye, figure.Position + Vector3.UnitY * ChestHeight);
        _name.Material.IgnoresDepth = _phrase.Material.IgnoresDepth = _icon.Material.IgnoresDepth = isInSight;
    }

    protected override void OnWake()
    {
        _name = Object.Add(new WorldText { ReadsTags = false, FontSize = FontSize, Style = Style });
        _phrase = Object.AddChild("Phrase", Vector3.UnitY * PhraseHeight)
            .Add(new WorldText { FontSize = PhraseFontSize, Style = Style, Enabled = false });
        _icon = Object.AddChild("Icon", Vector3.UnitY * IconHeight)
            .Add(new WorldText { Text = "<sprite=0>", FontSize = IconFontSize, Enabled = false });
    }
}
