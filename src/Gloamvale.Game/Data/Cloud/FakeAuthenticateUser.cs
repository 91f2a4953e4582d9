namespace Gloamvale.Game.Data.Cloud;

/// <summary>The desktop has no platform account, so the player counts as signed in from the start.</summary>
public sealed class FakeAuthenticateUser : IAuthenticateUser
{
    public event Action? OnAuthSuccess
    {
        add { }
        remove { }
    }

    public bool IsAuthenticated => true;

    public AuthenticationStatus AuthenticationStatus => AuthenticationStatus.Success;

    public void Authenticate()
    {
    }
}
