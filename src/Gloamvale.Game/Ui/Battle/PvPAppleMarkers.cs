using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>Lead to the player's own apple and to the enemy's, until he carries that, and home where no apple of his own stands.</summary>
public sealed class PvPAppleMarkers(PvPSceneRefs arena) : Element, IUpdate
{
    private PvPScreenMarker _own = null!;
    private PvPScreenMarker _theirs = null!;

    public void Update()
    {
        if (Runtime.Network.Of<NetPlayerState>(Runtime.Network.LocalId) is not { } player)
            return;

        PointTo(_own, player.Base, "PvP/YOUR_CONSOLE");
        if (!player.HasApple)
            PointTo(_theirs, SpawnAssignment.Opposite(player.Base), "PvP/THEIR_CONSOLE");
        else if (AppleNet.OfBase(Runtime.Network, player.Base) is null)
            PointTo(_theirs, arena.ApplePoint(player.Base), player.Base, "PvP/CARRY_BRING_HOME");
        else
            _theirs.PointNowhere();
    }

    protected override void OnAttach()
    {
        this.Filling();
        _own = this.Add<PvPScreenMarker>("OwnApple");
        _theirs = this.Add<PvPScreenMarker>("TheirApple");
    }

    private void PointTo(PvPScreenMarker marker, PvPBase owner, string term) =>
        PointTo(marker, AppleNet.OfBase(Runtime.Network, owner)?.Object, owner, term);

    private void PointTo(PvPScreenMarker marker, SceneObject? target, PvPBase team, string term) =>
        marker.PointTo(target, Icons.WhiteApple, NetPlayerNameTag.ColorFor(team), Runtime.Texts.Get(term));
}
