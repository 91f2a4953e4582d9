namespace Gloamvale.Game.Ui.Popups.GenericCoins;

/// <summary>A question in terms, perhaps with a price. The actions run after the popup has closed.</summary>
public sealed record GenericCoinsPopupOpenData
{
    public string GreenButtonKey { get; init; } = "POP_BUT_YES";

    public Action? GreenButtonAction { get; init; }

    public string BlueButtonKey { get; init; } = "POP_BUT_NO";

    public Action? BlueButtonAction { get; init; }

    public bool HasBlueButton { get; init; }

    public string HeaderKey { get; init; } = "ATTENTION_!";

    public string BodyKey { get; init; } = "";

    public int Coins { get; init; }

    public bool PauseGame { get; init; }
}
