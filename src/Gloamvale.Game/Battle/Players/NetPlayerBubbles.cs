/*
 * Shows as many bubbles on the player as the state counts, comparing the two each frame and acting
 * only on a change. Bubbles are made when first needed and afterwards only hidden or shown, so the
 * list grows to the highest count seen.
 */
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Battle.Weapons;

namespace Gloamvale.Game.Battle.Players;

/// <summary>The bubbles that cling to a player and slow him.</summary>
public sealed class NetPlayerBubbles(NetPlayerState state) : Component, IUpdate
{
    private const float Distance = 0.42f;
    private const float Lowest = 0.5f;
    private const float Rise = 0.13f;
    private const float TurnDegrees = 137;
    private const float Size = 1.3f;

    private readonly List<SceneObject> _bubbles = [];
    private int _shown;

    public void Update()
    {
        if (state.Bubbles == _shown)
            return;

        _shown = state.Bubbles;
        while (_bubbles.Count < _shown)
            _bubbles.Add(Add(_bubbles.Count));
        for (var i = 0; i < _bubbles.Count; i++)
            _bubbles[i].IsActive = i < _shown;
    }

    /// <summary>Around him and upwards, so that no two are in the same place.</summary>
    private SceneObject Add(int number)
    {
        // Bubble 3, for example, is turned by 411 degrees, the same as 51, and sits 0.5 + 3 * 0.13
        // = 0.89 up.
        var place = Vector3.Transform(Vector3.UnitZ * Distance, Rotations.FromAngles(0, number * TurnDegrees))
            + Vector3.UnitY * (Lowest + number * Rise);
        var bubble = Object.AddChild("Bubble", place);
        bubble.LocalScale = new Vector3(Size);
        Runtime.Content.Require<Model>(PvPShot.Of(PvPWeaponId.BubbleGun)!.Bullet!).InstantiateShadowless(bubble);
        return bubble;
    }
}
