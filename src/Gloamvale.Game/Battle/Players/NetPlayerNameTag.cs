using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Interface.Typography;
using Gloamvale.Engine.Texts;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Players;

/// <summary>A player's name in his team's colour, above his head and readable from afar.</summary>
public sealed class NetPlayerNameTag(NetPlayerState state) : Component, ILateUpdate
{
    public static readonly Color RedColor = Color.Hex(0xE81010);
    public static readonly Color BlueColor = Color.Hex(0x2F8CFF);

    /// <summary>Of a figure that isn't there yet.</summary>
    public const float DefaultTop = 2.1f;

    private const float FontSize = 0.25f;
    private const float GapAboveHead = 0.3f;
    private const float GapAboveApple = 0.15f;
    private const float FullSizeDistance = 10;
    private const float MaxScale = 5;
    private const float PhraseHeight = 0.32f;
    private const float IconHeight = 0.75f;
    private const float IconFontSize = 0.36f;
    private const float PhraseSeconds = 2.5f;

    private static readonly TextStyle Style = new() { Weight = FontWeight.Bold, OutlineWidth = 0.12f, OutlineColor = Color.Black };

    private WorldText _name = null!;
    private WorldText _phrase = null!;
    private WorldText _icon = null!;
    private (string Name, PvPBase Team) _shown = ("", PvPBase.A);
    private double _phraseUntil;

    /// <summary>The top of his figure above his feet.</summary>
    public float Top { get; set; } = DefaultTop;

    public static string NameFor(TextTables texts, string nickname, ulong client) =>
        nickname != "" ? nickname : texts.Format("PvP/PLAYER_N", client + 1);

    public static Color ColorFor(PvPBase team) => team == PvPBase.A ? RedColor : BlueColor;

    /// <summary>A phrase above the name, and its sign, for a moment.</summary>
    public void Say(string text, Artwork icon)
    {
        (_phrase.Text, _icon.Style) = (text, Style with { InlinePictures = [icon] });
        _phrase.Enabled = _icon.Enabled = true;
        _phraseUntil = Clock.Time + PhraseSeconds;
    }

    public void LateUpdate()
    {
        if (_name.Text == "" || _shown != (state.Nickname, state.Base))
        {
            _shown = (state.Nickname, state.Base);
            (_name.Text, _name.Tint) = (NameFor(Runtime.Texts, state.Nickname, state.Owner), ColorFor(state.Base));
        }
        if (_phrase.Enabled && Clock.Time >= _phraseUntil)
            _phrase.Enabled = _icon.Enabled = false;
        if (Runtime.Drawing.MainCamera is not { } camera)
            return;

        // Above the apple that he carries, if that is higher.
        var height = state.Object.Position.Y + Top + GapAboveHead;
        if (AppleNet.CarriedBy(Runtime.Network, state.Owner) is { } apple)
            height = MathF.Max(height, apple.TopY + GapAboveApple);
        Object.Position = state.Object.Position with { Y = height };
        Object.LocalScale = new Vector3(
            Math.Clamp(Vector3.Distance(camera.Object.Position, Object.Position) / FullSizeDistance, 1, MaxScale));

        // A wall beside him would cut his name. One before him hides it.
        var isInSight = !Runtime.Physics.IsWallBetween(camera.Object.Position, Object.Position);
        _name.Material.IgnoresDepth = _phrase.Material.IgnoresDepth = _icon.Material.IgnoresDepth = isInSight;
    }

    protected override void OnWake()
    {
        _name = Object.Add(new WorldText { ReadsTags = false, FontSize = FontSize, Style = Style });
        _phrase = Object.AddChild("Phrase", Vector3.UnitY * PhraseHeight)
            .Add(new WorldText { FontSize = FontSize, Style = Style, Enabled = false });
        _icon = Object.AddChild("Icon", Vector3.UnitY * IconHeight)
            .Add(new WorldText { Text = "<sprite=0>", FontSize = IconFontSize, Enabled = false });
    }
}
