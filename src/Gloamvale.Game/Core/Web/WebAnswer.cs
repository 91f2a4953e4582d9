/*
 * Carries the outcome of a web request and reads its body in steps: TryGetJson relies on
 * TryGetText, which relies on HasCompletedWithSuccess.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Core.Web;

/// <summary>How a request ended. <paramref name="Code"/> is 0 when no answer came at all.</summary>
public sealed record WebAnswer(int Code, string Text = "", string? Error = null)
{
    public bool HasCompletedWithError => Error is not null;

    /// <summary>
    /// Stricter than having no error: a 204 has neither an error nor success.
    /// </summary>
    public bool HasCompletedWithSuccess => Error is null && Code == 200;

    public bool TryGetText([NotNullWhen(true)] out string? text)
    {
        text = HasCompletedWithSuccess && Text.Length > 0 ? Text : null;
        return text is not null;
    }

    public bool TryGetJson<T>(out T value) where T : struct
    {
        value = default;
        if (!TryGetText(out var text))
            return false;

        try
        {
            value = Json.Read<T>(text);
            return true;
        }
        catch (JsonException)
        {
            // Malformed JSON counts as no value, like an empty body; other exceptions from the
            // reader pass through.
            return false;
        }
    }
}
