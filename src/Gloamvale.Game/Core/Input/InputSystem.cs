namespace Gloamvale.Game.Core.Input;

/// <summary>
/// Where the controls meet the game: buttons and keys invoke, the player and the world listen and say what the buttons offer.
/// </summary>
public sealed class InputSystem(InputState input, Log log)
{
    private readonly Dictionary<SceneObject, Action> _shopInteractSubscribers = [];

    public event Action? OnInteract;
    public event Action? OnUseWeapon;
    public event Action? OnFire;
    public event Action? OnReloadGun;
    public event Action? OnReloadTrap;
    public event Action? OnThrowStart;
    public event Action? OnThrowEnd;
    public event Action? OnJump;
    public event Action? OnSit;
    public event Action? OnSecretQuest;
    public event Action? OnHomeDoor;
    public event Action? OnViewInfo;
    public event Action? ChangeGunRegimeEvent;

    public event Action<SpecialButtonStates>? OnSpecialButtonStateChange;
    public event Action<string>? OnSpecialButtonTermChange;
    public event Action<ThrowButtonStates>? OnThrowButtonStateChange;
    public event Action<ChangeGunRegimeButtonStates>? ChangeGunRegimeButtonStateChange;

    public float JoystickX => input.Actions.Axis(Axes.Horizontal);

    public float JoystickY => input.Actions.Axis(Axes.Vertical);

    public SpecialButtonStates SpecialButtonState
    {
        set => OnSpecialButtonStateChange?.Invoke(value);
    }

    /// <summary>A word that says it better than the state's own, set after the state and until the next one.</summary>
    public string SpecialButtonTerm
    {
        set => OnSpecialButtonTermChange?.Invoke(value);
    }

    public ThrowButtonStates ThrowButtonState
    {
        get;
        set
        {
            field = value;
            OnThrowButtonStateChange?.Invoke(value);
        }
    }

    public ChangeGunRegimeButtonStates ChangeGunRegimeButtonState
    {
        set => ChangeGunRegimeButtonStateChange?.Invoke(value);
    }

    public void OnInteractInvoke() => OnInteract?.Invoke();

    public void OnUseWeaponInvoke() => OnUseWeapon?.Invoke();

    public void OnFireInvoke() => OnFire?.Invoke();

    public void OnReloadGunInvoke() => OnReloadGun?.Invoke();

    public void OnReloadTrapInvoke() => OnReloadTrap?.Invoke();

    public void OnThrowStartInvoke() => OnThrowStart?.Invoke();

    public void OnThrowEndInvoke() => OnThrowEnd?.Invoke();

    public void OnJumpInvoke() => OnJump?.Invoke();

    public void OnSitInvoke() => OnSit?.Invoke();

    public void OnSecretQuestInvoke() => OnSecretQuest?.Invoke();

    public void OnHomeDoorInvoke() => OnHomeDoor?.Invoke();

    public void OnViewInfoInvoke() => OnViewInfo?.Invoke();

    public void ChangeGunRegimeInvoke() => ChangeGunRegimeEvent?.Invoke();

    /// <summary>A shop has one action; a second is refused.</summary>
    public void SubscribeShopInteract(SceneObject shop, Action action) => _shopInteractSubscribers.Add(shop, action);

    public void UnsubscribeShopInteract(SceneObject shop) => _shopInteractSubscribers.Remove(shop);

    public void InvokeShopInteract(SceneObject shop)
    {
        if (_shopInteractSubscribers.TryGetValue(shop, out var action))
            action();
        else
            log.Error($"{shop} is no shop.");
    }
}
