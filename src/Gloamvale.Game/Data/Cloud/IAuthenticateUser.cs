namespace Gloamvale.Game.Data.Cloud;

public enum AuthenticationStatus
{
    None = 0,
    Autenticating = 1,
    Success = 2,
    InternalError = 3,
    Canceled = 4,
    Unknown = 5,
}

/// <summary>The platform's sign-in, before the cloud's. Every outcome must leave <c>Autenticating</c>: the start waits.</summary>
public interface IAuthenticateUser
{
    event Action? OnAuthSuccess;

    bool IsAuthenticated { get; }

    AuthenticationStatus AuthenticationStatus { get; }

    void Authenticate();
}
