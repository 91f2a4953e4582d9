using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Players;

/// <summary>What the controls ask of the player. Each request is taken once; a second one before that replaces it.</summary>
public sealed class PvPControls
{
    private bool _jump;
    private bool _crouch;
    private bool _fire;
    private float? _throw;
    private PvPItemId? _item;

    /// <summary>The player is drawing his arm for a throw.</summary>
    public bool IsCharging { get; set; }

    /// <summary>The phrases are open, so that digits choose a phrase and not a pocket.</summary>
    public bool IsTalking { get; set; }

    public void Jump() => _jump = true;

    public void Crouch() => _crouch = true;

    public void Fire() => _fire = true;

    /// <param name="power">How long it was held, from 0 to 1.2.</param>
    public void Throw(float power) => _throw = power;

    public void Choose(PvPItemId item) => _item = item;

    public bool ConsumeJump() => Take(ref _jump);

    public bool ConsumeCrouch() => Take(ref _crouch);

    public bool ConsumeFire() => Take(ref _fire);

    public float? ConsumeThrow() => Take(ref _throw);

    public PvPItemId? ConsumeItem() => Take(ref _item);

    private static T? Take<T>(ref T? request)
    {
        var taken = request;
        request = default;
        return taken;
    }
}
