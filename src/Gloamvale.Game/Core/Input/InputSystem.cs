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
    public event Action<int>? OnSpecialButtonCountChange;
    public event Action<ThrowButtonStates>? OnThrowButtonStateChange;
    public event Action<string>? OnThrowButtonTermChange;
    public event Action<ChangeGunRegimeButtonStates>? ChangeGunRegimeButtonStateChange;

    public float JoystickX => input.Actions.Axis(Axes.Horizontal);

    public float JoystickY => input.Actions.Axis(Axes.Vertical);

    public SpecialButtonStates SpecialButtonState
    {
        set => log.Raise(OnSpecialButtonStateChange, value);
    }

    /// <summary>A word that says it better than the state's own, set after the state and until the next one.</summary>
    public string SpecialButtonTerm
    {
        set => log.Raise(OnSpecialButtonTermChange, value);
    }

    /// <summary>How often it can be pressed for that, set after the state and until the next one.</summary>
    public int SpecialButtonCount
    {
        set => log.Raise(OnSpecialButtonCountChange, value);
    }

    public ThrowButtonStates ThrowButtonState
    {
        get;
        set
        {
            field = value;
            log.Raise(OnThrowButtonStateChange, value);
        }
    }

    /// <inheritdoc cref="SpecialButtonTerm"/>
    public string ThrowButtonTerm
    {
        set => log.Raise(OnThrowButtonTermChange, value);
    }

    public ChangeGunRegimeButtonStates ChangeGunRegimeButtonState
    {
        set => log.Raise(ChangeGunRegimeButtonStateChange, value);
    }

    public void OnInteractInvoke() => log.Raise(OnInteract);

    public void OnUseWeaponInvoke() => log.Raise(OnUseWeapon);

    public void OnFireInvoke() => log.Raise(OnFire);

    public void OnReloadGunInvoke() => log.Raise(OnReloadGun);

    public void OnReloadTrapInvoke() => log.Raise(OnReloadTrap);

    public void OnThrowStartInvoke() => log.Raise(OnThrowStart);

    public void OnThrowEndInvoke() => log.Raise(OnThrowEnd);

    public void OnJumpInvoke() => log.Raise(OnJump);

    public void OnSitInvoke() => log.Raise(OnSit);

    public void OnSecretQuestInvoke() => log.Raise(OnSecretQuest);

    public void OnHomeDoorInvoke() => log.Raise(OnHomeDoor);

    public void OnViewInfoInvoke() => log.Raise(OnViewInfo);

    public void ChangeGunRegimeInvoke() => log.Raise(ChangeGunRegimeEvent);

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
