using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Battle.Mode;
using Gloamvale.Game.Battle.Progress;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Ui.Popups.Payouts;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>The end of a match: who has won and by what, what the player did best, and the golden apples that he has earned.</summary>
public sealed class PvPResultScreen : Component, IUpdate
{
    private const float DialogWidth = 1080;
    private const float SecondsBeforeApples = 0.9f;

    /// <summary>The apples spring up beside the dialog, where they cover none of its text.</summary>
    private const float ApplesBesideDialog = 180;

    /// <summary>The last shots and jumps of the match aren't meant for it.</summary>
    private const float DeafSeconds = 1;

    private const string WinSound = "event:/MiniGames/Catapult/CatapultWin";
    private const string LossSound = "event:/MiniGames/Catapult/CatapultLose";
    private const string DrawSound = "event:/Battle/Draw";

    [Inject] private readonly PvPModeController _mode = null!;
    [Inject] private readonly IApplesHolder _apples = null!;
    [Inject] private readonly UiCoinsUpdater _coins = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly Container _container = null!;
    private PvPHudTexts _texts = null!;
    private Canvas _canvas = null!;

    public void Update()
    {
        if (_canvas.Object.IsActive || _mode is not { Phase: PvPModePhase.Results, Summary: { } summary })
            return;

        Build(summary);
        _canvas.Object.IsActive = true;
    }

    protected override void OnStart()
    {
        _texts = new PvPHudTexts(Runtime.Texts);
        _canvas = Object.AddChild("Result").Add(new Canvas
        {
            Order = 860,
            NeedsPointer = true,
            DeafTime = DeafSeconds,
        });
        _canvas.Object.IsActive = false;
    }

    private void Build(PvPMatchSummary summary)
    {
        var dialog = _canvas.AddDialog(PvPHudTexts.TitleTerm(summary.Outcome), DialogWidth);
        dialog.CloseButton.Hidden();
        if (summary.Outcome == PvPLocalOutcome.Win)
            dialog.Body.AddIcon(HudIcons.Trophy, 150, SkinColors.Amber).Named("Trophy");
        dialog.Body.AddText().Text = _texts.Reason(summary);

        var board = dialog.Body.AddRow(40);
        AddTeam(board, PvPBase.B, summary);
        if (summary.SiegeGoal is null)
            board.AddStyled("Colon", null, SkinText.Title, 80, SkinColors.Lilac).Text = ":";
        AddTeam(board, PvPBase.A, summary);

        var best = dialog.Body.AddWell("Best").LaidOut(new Column(6));
        foreach (var text in _texts.BestDeeds(summary.Stats))
        {
            var deed = best.AddRow(18);
            deed.AddIcon(Icons.GoldStar, 48);
            deed.AddText().Text = text;
        }
        ShowReward(dialog, summary.Grant);
        dialog.Buttons.AddButton("BackToMenu", "PvP/BACK_TO_MENU").Clicked += _mode.BackToMenu;
        _audio.PlaySound(summary.Outcome switch
        {
            PvPLocalOutcome.Win => WinSound,
            PvPLocalOutcome.Loss => LossSound,
            _ => DrawSound,
        });
    }

    private void AddTeam(Element board, PvPBase team, PvPMatchSummary summary)
    {
        var (term, color, score) = team == PvPBase.B
            ? ("PvP/GREEN_TEAM", PvPHudTexts.BlueTeam, summary.Green)
            : ("PvP/RED_TEAM", PvPHudTexts.RedTeam, summary.Red);
        var column = board.AddColumn(0).With(each => each.MinSize = new Vector2(300, 0));

        // In a siege the attackers' score shows how many apples they needed, and the guards, who can't score, have a shield.
        if (summary.SiegeGoal is not { } goal)
            AddScore($"{score}");
        else if (team == PvPBase.B)
            AddScore($"{score}/{goal}");
        else
            column.AddIcon(PvPScoreBoard.Shield, 130, color).Named("Guards");
        column.AddStyled("Team", term, SkinText.Strong, 32, team == summary.Team ? SkinColors.Cream : SkinColors.Lilac);

        void AddScore(string text) => column.AddStyled("Score", null, SkinText.Title, 110, color).Text = text;
    }

    private void ShowReward(Dialog dialog, PvPRewardGrant grant)
    {
        if (_texts.Reward(grant) is not { Length: > 0 } text)
            return;

        var line = dialog.Body.AddText().Named("Reward");
        line.Text = text;
        if (grant.Amount < 1)
            return;

        var purse = _container.Inject(_canvas.AddHudPlate("Purse").At(Anchor.TopRight, -36, 36).AddPurse(awaitsGains: true));
        purse.Show(_apples.GetGoldenApplesCount() - grant.Amount);
        FlyIn().Forget(Log);

        async Task FlyIn()
        {
            await Runtime.Scheduler.Delay(SecondsBeforeApples, TimeKind.Unscaled, Token);
            var beside = dialog.ScreenRect.End.X + ApplesBesideDialog * _canvas.ScreenRect.Size.Y / _canvas.Size.Y;
            purse.FlyIn(_coins, _canvas, line.ScreenRect.Center with { X = beside }, grant.Amount);
        }
    }
}
