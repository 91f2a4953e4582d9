using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>Lead to the player's own apple and to the enemy's, until he carries that.</summary>
public sealed class PvPAppleMarkers : Element, IUpdate
{
    private PvPScreenMarker _own = null!;
    private PvPScreenMarker _theirs = null!;

    public void Update()
    {
        if (Runtime.Network.Of<NetPlayerState>(Runtime.Network.LocalId) is not { } player)
            return;

        PointTo(_own, player.Base, "PvP/YOUR_CONSOLE");
        if (player.HasApple)
            _theirs.PointNowhere();
        else
            PointTo(_theirs, SpawnAssignment.Opposite(player.Base), "PvP/THEIR_CONSOLE");
    }

    protected override void OnAttach()
    {
        this.Filling();
        _own = this.Add<PvPScreenMarker>("OwnApple");
        _theirs = this.Add<PvPScreenMarker>("TheirApple");
    }

    private void PointTo(PvPScreenMarker marker, PvPBase owner, string term) => marker.PointTo(
        AppleNet.OfBase(Runtime.Network, owner)?.Object, Icons.WhiteApple, NetPlayerNameTag.ColorFor(owner), Runtime.Texts.Get(term));
}
