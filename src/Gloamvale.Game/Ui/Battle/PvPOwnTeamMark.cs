using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>Beside a team's number.</summary>
public static class PvPOwnTeamMark
{
    public static Label AddOwnTeamMark(this Element plate) =>
        plate.AddStyled("OwnTeam", "PvP/YOUR_TEAM", SkinText.Strong, 30, SkinColors.Amber).With(mark => mark.Wraps = false).Hidden();
}
