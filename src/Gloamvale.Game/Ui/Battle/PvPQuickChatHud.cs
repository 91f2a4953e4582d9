using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Mode;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Popups.ExitApp;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>Eight things that players can say to each other, and the last few that were said or done.</summary>
public sealed class PvPQuickChatHud : Component, IUpdate, IQuickChatEvent, ITakenOutEvent
{
    /// <summary>The stored setting that keeps the others silent.</summary>
    public const string MutedKey = "pvp_quick_chat_muted";

    private const double WheelSeconds = 3;
    private const double FeedSeconds = 5;
    private const float CoolingAlpha = 0.4f;
    private const int FeedLines = 4;
    private const string Sound = "event:/UI/Button";

    private static readonly (PvPQuickPhrase Phrase, string Term, Artwork Icon)[] Phrases =
    [
        (PvPQuickPhrase.Here, "PvP/QC_HERE", HudIcons.Aim), (PvPQuickPhrase.Help, "PvP/QC_HELP", Icons.Warning),
        (PvPQuickPhrase.Attack, "PvP/QC_ATTACK", HudIcons.Swing), (PvPQuickPhrase.Defend, "PvP/QC_DEFEND", Icons.Home),
        (PvPQuickPhrase.Hi, "PvP/QC_HI", HudIcons.Hand), (PvPQuickPhrase.GoodGame, "PvP/QC_GG", Icons.GoldStar),
        (PvPQuickPhrase.Haha, "PvP/QC_HAHA", Icons.Chat), (PvPQuickPhrase.Oops, "PvP/QC_OOPS", Icons.Question),
    ];

    private static readonly Key[] OpenKeys = [Key.T, Key.PadBack];
    private static readonly Key[] CloseKeys = [.. OpenKeys, .. AndroidBackButtonHandler.BackKeys, Key.PadEast];

    /// <summary>The sticks stay free for walking and aiming.</summary>
    private static readonly Key[] PadKeys =
        [Key.PadUp, Key.PadRight, Key.PadDown, Key.PadLeft, Key.PadNorth, Key.PadWest, Key.PadSouth, Key.PadRightShoulder];

    private readonly List<(string Text, Color Color, double Until)> _feed = [];
    private readonly List<Label> _lines = [];
    private readonly List<Button> _phrases = [];
    [Inject] private readonly PvPControls _controls = null!;
    [Inject] private readonly StoredSettings _settings = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly EventAggregator _events = null!;
    [Inject] private readonly PvPModeController _mode = null!;
    private Element _news = null!;
    private Button _open = null!;
    private Element _wheel = null!;
    private Label _muting = null!;
    private double _wheelUntil;
    private double _nextAt;

    public bool IsMuted
    {
        get => _settings.GetInt(MutedKey, 0) == 1;
        set => _settings.SetInt(MutedKey, value ? 1 : 0);
    }

    private PvPMatch? Match => Runtime.Network.Only<PvPMatch>();

    public void Update()
    {
        var canTalk = Runtime.Network.IsListening && Match is { Config.QuickChatOff: false }
            && Runtime.Network.Of<NetPlayerState>(Runtime.Network.LocalId) is not null;
        _open.Shown = canTalk;
        _open.Opacity = Clock.UnscaledTime < _nextAt ? CoolingAlpha : 1;
        if (_wheel.Shown && (!canTalk || Clock.UnscaledTime >= _wheelUntil))
            ShowWheel(false);
        if (_feed is [var oldest, ..] && Clock.UnscaledTime >= oldest.Until)
        {
            _feed.RemoveAt(0);
            ShowFeed();
        }
    }

    public void OnEvent(ulong sender, PvPQuickPhrase phrase)
    {
        var isOwn = sender == Runtime.Network.LocalId;
        if ((IsMuted && !isOwn) || Runtime.Network.Of<NetPlayerState>(sender) is not { } player)
            return;

        var (_, term, icon) = Phrases[(int)phrase];
        var text = Runtime.Texts.Get(term);
        Add($"{NetPlayerNameTag.NameFor(Runtime.Texts, player)}: {text}", player.Base);
        player.Object.Get<NetPlayerVisual>()?.NameTag?.Say(text, icon);
        if (!isOwn)
            _audio.PlaySound(Sound);
    }

    public void OnEvent(NetPlayerState target, ulong shooter)
    {
        var (texts, by) = (Runtime.Texts, Runtime.Network.Of<NetPlayerState>(shooter));
        Add(
            texts.Format("PvP/TOOK_OUT", NetPlayerNameTag.NameFor(texts, by), NetPlayerNameTag.NameFor(texts, target)),
            by?.Base ?? SpawnAssignment.Opposite(target.Base));
    }

    protected override void OnStart()
    {
        _events.Subscribe<IQuickChatEvent>(this);
        _events.Subscribe<ITakenOutEvent>(this);

        // Above the button that leads out of the battle, which has Escape as well.
        var canvas = Object.Add(new Canvas { Order = HudLayout.Canvas.OrderRange + 1 });
        var column = canvas.Add("Talk").At(Anchor.BottomLeft, HudLayout.Margin, -HudLayout.Margin)
            .LaidOut(new Column(10, Stretches: false) { Alignment = Anchor.BottomLeft });
        _news = column.AddHudPlate("News").LaidOut(new Column(4)).Hidden();
        for (var line = 0; line < FeedLines; line++)
        {
            _lines.Add(_news.AddStyled("Line", null, SkinText.Outlined, 28, SkinColors.Cream).Aligned(Anchor.Left)
                .With(label => (label.ReadsTags, label.Wraps) = (false, false)));
        }

        _wheel = column.Add("Wheel").LaidOut(new Column(8)).Hidden();
        foreach (var (phrase, term, icon) in Phrases)
        {
            var button = _wheel.AddHudButton($"Say{phrase}", Key.Digit1 + (int)phrase, PadKeys[(int)phrase])
                .With(added => added.MinSize = new Vector2(330, 0));
            button.AddIcon(icon, 34);
            button.AddStyled("Word", term, SkinText.Strong, 28, SkinColors.Cream).Wraps = false;
            button.Pressed += () => Choose(phrase);
            _phrases.Add(button);
        }

        var mute = _wheel.AddHudButton("Mute", Key.Digit9, Key.PadLeftShoulder);
        _muting = mute.AddStyled("Word", null, SkinText.Strong, 28, SkinColors.Amber).With(word => word.Wraps = false);
        mute.Pressed += () =>
        {
            IsMuted = !IsMuted;
            ShowMuting();
        };

        _open = column.AddHudButton("QuickChat", OpenKeys);
        _open.AddStyled("Word", "PvP/QUICK_CHAT", SkinText.Strong, 28, SkinColors.Cream).Wraps = false;
        _open.Pressed += () => ShowWheel(!_wheel.Shown);
    }

    private void Choose(PvPQuickPhrase phrase)
    {
        ShowWheel(false);
        if (Match is not { } match || Clock.UnscaledTime < _nextAt)
            return;

        _nextAt = Clock.UnscaledTime + match.Config.QuickChatCooldown;
        match.SendQuickChat(phrase);
        _audio.PlaySound(Sound);
        _mode.NoteQuickChat(phrase);
    }

    private void ShowWheel(bool isShown)
    {
        isShown &= Match is not null && Clock.UnscaledTime >= _nextAt;
        (_wheel.Shown, _controls.IsTalking, _wheelUntil) = (isShown, isShown, Clock.UnscaledTime + WheelSeconds);
        _open.Keys = isShown ? CloseKeys : OpenKeys;
        if (!isShown)
            return;

        ShowMuting();
        var offered = QuickChatRules.PhrasesFor(Match!.Settings.TeamSize);
        foreach (var (button, (phrase, _, _)) in _phrases.Zip(Phrases))
            button.Shown = offered.Contains(phrase);
    }

    private void ShowMuting() => _muting.Term = IsMuted ? "PvP/QC_UNMUTE" : "PvP/QC_MUTE";

    /// <param name="text">What was said or done.</param>
    /// <param name="team">Whose colour it has.</param>
    private void Add(string text, PvPBase team)
    {
        _feed.Add((text, NetPlayerNameTag.ColorFor(team), Clock.UnscaledTime + FeedSeconds));
        if (_feed.Count > FeedLines)
            _feed.RemoveAt(0);
        ShowFeed();
    }

    /// <summary>The newest is at the bottom.</summary>
    private void ShowFeed()
    {
        _news.Shown = _feed.Count > 0;
        for (var line = 0; line < FeedLines; line++)
        {
            var index = _feed.Count - FeedLines + line;
            _lines[line].Shown = index >= 0;
            if (index >= 0)
                (_lines[line].Text, _lines[line].Color) = (_feed[index].Text, _feed[index].Color);
        }
    }
}
