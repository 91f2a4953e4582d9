namespace Gloamvale.Game.Data.Cloud;

/// <summary>The player's cloud account. A refusal is an answer; any other failure is thrown.</summary>
public interface ICloudSession
{
    bool IsSignedIn { get; }

    string? PlayerId { get; }

    Task<bool> SignInAsync();

    Task DeleteAccountAsync();

    Task SignOutAsync();

    /// <summary>A code that a signed-in device can confirm, to let this one into its account.</summary>
    Task<string> GenerateTransferCodeAsync(string deviceName);

    /// <summary>Waits for the generated code to be confirmed.</summary>
    Task<bool> SignInWithTransferCodeAsync(CancellationToken token);

    Task ConfirmTransferCodeAsync(string code);

    Task<bool> LinkPlatformAccountAsync();
}
