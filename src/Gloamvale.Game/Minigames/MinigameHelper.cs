using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.World;

namespace Gloamvale.Game.Minigames;

/// <summary>Takes the player and the story's people out of a mini-game, and puts them back. Asking twice does no harm.</summary>
public sealed class MinigameHelper(
    PlayerControllerNew player, PlayerInteractSystem hands, PlayerStateHolder state, LevelObjects objects)
{
    public static readonly IReadOnlyList<string> Npcs = ["Peter", "Agatha"];

    private readonly List<SceneObject> _hiddenNpcs = [];
    private bool _wasSafe;
    private bool _wasLooking;

    public bool IsPlayerDisabled { get; private set; }

    /// <summary>Also makes the player safe, as he can't run away.</summary>
    public void DisablePlayer()
    {
        if (IsPlayerDisabled)
            return;

        (IsPlayerDisabled, _wasSafe, _wasLooking) = (true, state.HasState(PlayerState.IsPlayerInSafeZone), hands.PlayerRaycaster.IsEnabled);
        hands.HideItemInHands();

        // An effect that ends during the game would give the player his control back.
        player.StopAllEffects();
        player.RigidBody.Velocity = Vector3.Zero;
        player.StopPlayer();
        state.SetState(PlayerState.IsPlayerInSafeZone, true);
        hands.PlayerRaycaster.IsEnabled = false;
        ShowPlayer(false);
    }

    /// <summary>The item that was in his hands is not taken out again.</summary>
    public void EnablePlayer()
    {
        if (!IsPlayerDisabled)
            return;

        IsPlayerDisabled = false;
        ShowPlayer(true);
        hands.PlayerRaycaster.IsEnabled = _wasLooking;
        state.SetState(PlayerState.IsPlayerInSafeZone, _wasSafe);
        player.UnStopPlayer();
    }

    /// <summary>A game from the menu has no story, and so perhaps no people.</summary>
    public void DisableNpcs()
    {
        foreach (var name in Npcs)
        {
            if (objects.Find(name) is not { IsActive: true } npc)
                continue;

            npc.IsActive = false;
            _hiddenNpcs.Add(npc);
        }
    }

    public void EnableNpcs()
    {
        _hiddenNpcs.ForEach(npc => npc.OrNull()?.IsActive = true);
        _hiddenNpcs.Clear();
    }

    private void ShowPlayer(bool isShown) =>
        player.MainCamera.Object.IsActive = player.ViewCamera.Object.IsActive = player.Body.IsActive = isShown;
}
