using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Ui.Framework.Views;

/// <summary>A view with a record that is handed to it as JSON each time it is taken from the pool.</summary>
public class View<TAdditionalData> : View where TAdditionalData : new()
{
    public TAdditionalData additionalData = new();

    public override string SerializeAdditionalData() => Json.Write(additionalData);

    public override void ParseAdditionalData(string? text) =>
        additionalData = string.IsNullOrEmpty(text) ? new() : Json.Read<TAdditionalData>(text);
}
