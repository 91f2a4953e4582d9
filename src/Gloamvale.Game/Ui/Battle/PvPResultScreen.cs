using Gloamvale.Game.Battle.Mode;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>The end of a match: who has won, the score, and the golden apples that the player has earned.</summary>
public sealed class PvPResultScreen : Component, IUpdate
{
    private const float DialogWidth = 1080;

    /// <summary>The last shots and jumps of the match aren't meant for it.</summary>
    private const float DeafSeconds = 1;

    private const string WinSound = "event:/MiniGames/Catapult/CatapultWin";
    private const string LossSound = "event:/MiniGames/Catapult/CatapultLose";
    private const string DrawSound = "event:/Battle/Draw";

    [Inject] private readonly PvPModeController _mode = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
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

        var board = dialog.Body.AddRow(40);
        AddTeam("PvP/GREEN_TEAM", PvPHudTexts.BlueTeam, summary.Green);
        board.AddStyled("Colon", null, SkinText.Title, 80, SkinColors.Lilac).Text = ":";
        AddTeam("PvP/RED_TEAM", PvPHudTexts.RedTeam, summary.Red);

        if (_texts.Reward(summary.Grant) is { Length: > 0 } reward)
            dialog.Body.AddText().Named("Reward").Text = reward;
        dialog.Buttons.AddButton("BackToMenu", "PvP/BACK_TO_MENU").Clicked += _mode.BackToMenu;
        _audio.PlaySound(summary.Outcome switch
        {
            PvPLocalOutcome.Win => WinSound,
            PvPLocalOutcome.Loss => LossSound,
            _ => DrawSound,
        });

        void AddTeam(string term, Color color, int score)
        {
            var column = board.AddColumn(0).With(each => each.MinSize = new Vector2(300, 0));
            column.AddStyled("Score", null, SkinText.Title, 110, color).Text = $"{score}";
            column.AddStyled("Team", term, SkinText.Strong, 32, SkinColors.Cream);
        }
    }
}
