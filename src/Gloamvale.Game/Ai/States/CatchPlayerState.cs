using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Ai.States;

/// <summary>Holds the player and turns him to the face of the man who caught him. However this state ends, the player is freed.</summary>
public abstract class CatchPlayerState<TMan>(TMan enemy) : State<TMan>(enemy) where TMan : Man
{
    private const float PlayerRotationTimePerDegree = 0.02f;
    private const float GloatSeconds = 0.6f;
    private const float ArmsLength = 1;

    private Quaternion _pitch;

    public override StateAiType StateType => StateAiType.CatchPlayer;

    protected bool IsHolding { get; set; }

    private PlayerControllerNew Player => Enemy.PlayerController;

    public override IEnumerator<Wait> Start()
    {
        if (Enemy.PlayerStateHolder.HasState(PlayerState.IsCaught))
        {
            Enemy.Idle();
            yield break;
        }

        Enemy.Halt(AnimState.Catch);
        Player.Catch();
        (IsHolding, _pitch) = (true, Player.MainCameraContainer.LocalRotation);
        Enemy.Publish<IEnemyCaughtEvent, BaseAI>(Enemy);

        var from = Player.MainCameraContainer.Rotation;
        var turn = Rotations.Between(from, TowardsFace()) * PlayerRotationTimePerDegree;
        for (var time = 0f; time < turn + GloatSeconds; time += Clock.Delta)
        {
            // Most of the turn comes early, so that a player who is caught from behind soon sees who it is.
            Look(from, 1 - MathF.Pow(1 - Maths.Fraction(0, Math.Max(turn, 0.2f), time), 4));
            yield return Wait.NextFrame;
        }

        OnHeld();
        while (true)
        {
            Look(Player.MainCameraContainer.Rotation, Maths.Clamp01(4 * Clock.Delta));
            yield return Wait.NextFrame;
        }
    }

    public override void Dispose()
    {
        if (!IsHolding)
            return;

        Player.MainCameraContainer.LocalRotation = _pitch;
        Player.UnCatch();
    }

    protected abstract void OnHeld();

    private Quaternion TowardsFace() => Rotations.Looking(Enemy.RootSpewEffect.Position - Player.MainCameraContainer.Position);

    // The body stays upright: pitch belongs to the camera alone.
    private void Look(Quaternion from, float share)
    {
        // The man keeps his distance: on a slope or in a corner the camera would be inside his head.
        Enemy.StepBack(ArmsLength);
        Enemy.TurnTo(Enemy.PlayerPosition);
        if (!Enemy.PlayerStateHolder.HasState(PlayerState.IsCaught))
            return;

        var (start, end) = (Rotations.ToAngles(from), Rotations.ToAngles(TowardsFace()));
        Player.Object.Rotation = Rotations.FromAngles(0, start.Y + Rotations.Signed(end.Y - start.Y) * share);
        Player.MainCameraContainer.LocalRotation = Rotations.FromAngles(start.X + Rotations.Signed(end.X - start.X) * share, 0);
    }
}
