using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>Everybody plays the neighbour, so his hat beside a team's number says "you".</summary>
public static class PvPOwnTeamMark
{
    public static Image AddOwnTeamMark(this Element plate) => plate.AddIcon(HudIcons.Hat, 44).Hidden();
}
